import {
  lenientInteger,
  lenientText,
  records,
  serverRecord,
} from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'

/** An opened homework bag. */
export class HomeworkBag extends serverRecord({
  name: lenientText,
  /** 1: the module has the screens for its word homework. */
  wordHomeworkVersion: lenientInteger,
  itemList: records(TaskBadDetailsData),
}) {}
