import { lenientText, records, serverRecord } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { ExamOnlineData } from './ExamOnlineData.ts'

/** The online mock exams of a pupil. */
export class ExamOnlineModel extends serverRecord({
  /** "1": the pupil was removed from the class. */
  isRemove: lenientText,
  itemList: records(ExamOnlineData),
}) {}
