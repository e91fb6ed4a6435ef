import { lenientText, serverRecord } from '@/plugins/base_kit/base/utils/serverRecord.ts'

/** A homework bag as the lists show it. */
export class TaskBagList extends serverRecord({
  id: lenientText,
  name: lenientText,
  dateStart: lenientText,
  dateEnd: lenientText,
  status: lenientText,
}) {}
