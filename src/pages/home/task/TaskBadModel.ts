import { lenientText, records, serverRecord } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { TaskBagList } from './TaskBagList.ts'

/** The homework bags of a pupil. */
export class TaskBadModel extends serverRecord({
  /** "1": the pupil was removed from the class. */
  isRemove: lenientText,
  bagList: records(TaskBagList),
}) {}
