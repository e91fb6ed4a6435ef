import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { type HomeworkItem, itemScoreRequest } from '@/pages/text/homework/itemRequests.ts'
import { PracticeTypes } from '@/pages/text/model/PracticeTypes.ts'
import { TextQuestionInfoModel } from '@/pages/text/model/TextQuestionInfoModel.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { practiceTypesRequest } from './wordHomeworkRequests.ts'

/** The ways of practising the words of a homework, with the scores that the server has. */
export async function loadPracticeTypes(
  item: HomeworkItem,
  /** A plain word homework, not a group. */
  isPlain: boolean,
  send: (task: VLDioRequestTask) => Promise<{ data: unknown }>,
): Promise<readonly PracticeTypes[]> {
  if (isPlain) return PracticeTypes.fromJsonList((await send(practiceTypesRequest(item.taskId))).data)
  const { data } = await send(itemScoreRequest(item, HomeworkType.wordGroup))
  return TextQuestionInfoModel.fromJson(data).practiceTypes ?? []
}
