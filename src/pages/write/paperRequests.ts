import { saveHomeworkRequest } from '@/common/run/saveHomeworkRequest.ts'
import { itemAnswerRequest, itemMaterialRequest } from '@/pages/text/homework/itemRequests.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** Where a paper comes from: an item of a homework or of a course task, else the paper stands for itself. */
export interface PaperSource {
  writtenExamId: string | null
  homeworkItem: TaskBadDetailsData | null
  courseTask: CourseTaskDetailsItem | null
}

const materialTypeId = 'content.material.writtenGroup'

const pupilId = () => UserData.loggedUserData?.id ?? null

/** Empty for a paper without an item. */
export const itemIdOf = ({ homeworkItem, courseTask }: PaperSource): string =>
  (homeworkItem ?? courseTask)?.id ?? ''

export function paperRequest({ writtenExamId, homeworkItem, courseTask }: PaperSource): VLDioRequestTask {
  if (homeworkItem || courseTask)
    return itemMaterialRequest({ taskId: homeworkItem?.id ?? null, courseTask }, 1)
  const data = { materialTypeId, t: writtenExamId }
  return new VLDioRequestTask({ path: '/apiv2/common/material/detailDeep', data })
}

/** What the pupil has handed in last. */
export function lastAnswerRequest({
  writtenExamId,
  homeworkItem,
  courseTask,
}: PaperSource): VLDioRequestTask {
  const item = homeworkItem ?? courseTask
  if (item) return itemAnswerRequest({ taskId: item.id, courseTask }, item.flag)
  const userId = pupilId()
  return new VLDioRequestTask({
    path: '/apiv2/student/answer/getAnswer',
    data: { materialTypeId, userId, t: { writtenExamId, userId } },
  })
}

/** Hands in the answers: the document with its points. */
export function saveRequest(
  { writtenExamId, homeworkItem, courseTask }: PaperSource,
  answers: JsonMap & { score: number },
): VLDioRequestTask {
  if (homeworkItem) {
    const item = { itemId: homeworkItem.id, courseTask: null }
    return saveHomeworkRequest(item, homeworkItem.flag, { ...answers, category: 1 })
  }
  if (courseTask) return saveHomeworkRequest({ itemId: null, courseTask }, courseTask.flag, answers)
  const userId = pupilId()
  return new VLDioRequestTask({
    path: '/apiv2/student/answer/saveAnswer',
    data: { materialTypeId, userId, t: { userId, ...answers, writtenExamId } },
  })
}
