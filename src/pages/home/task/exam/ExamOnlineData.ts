import { lenientText, serverRecord } from '@/plugins/base_kit/base/utils/serverRecord.ts'

/** An online mock exam. The host, which runs it, gets it as the server has sent it. */
export class ExamOnlineData extends serverRecord({
  id: lenientText,
  name: lenientText,
  /** The homework bag that the exam stands in. */
  bagId: lenientText,
  status: lenientText,
  dateEnd: lenientText,
}) {}
