import { noteKnown } from '@/common/run/receipts.ts'
import { lenientText, records, serverRecord } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { isFinished } from '@/publicModel/itemStatus.ts'
import { ExamOnlineData } from './ExamOnlineData.ts'

/** The online mock exams of a pupil. */
export class ExamOnlineModel extends serverRecord({
  /** "1": the pupil was removed from the class. */
  isRemove: lenientText,
  itemList: records(ExamOnlineData),
}) {
  /** What the server says now. */
  static ofReply(data: unknown): ExamOnlineModel {
    const model = ExamOnlineModel.fromJson(data)
    for (const { id, status } of model.itemList) if (isFinished(status)) noteKnown(id)
    return model
  }
}
