import { itemAnswerRequest, itemMaterialRequest } from '@/common/run/itemRequests.ts'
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

/** Hands in the answers: the document with its points. The keys are sent in this order. */
export function saveRequest(
  { writtenExamId, homeworkItem, courseTask }: PaperSource,
  answers: JsonMap,
): VLDioRequestTask {
  const userId = pupilId()
  if (homeworkItem) {
    const { flag: homeworkFlag, id: itemId } = homeworkItem
    const clazzId = UserData.loggedUserData?.clazzId ?? null
    return new VLDioRequestTask({
      path: '/apiv2/student/answer/saveHomeworkAnswer',
      data: { userId, homeworkFlag, t: { itemId, userId, clazzId, ...answers, category: 1 } },
    })
  }
  if (courseTask) {
    const { flag, appCourseId, appCourseTaskId, id: appCourseTaskItemId } = courseTask
    return new VLDioRequestTask({
      path: '/apiv2/student/appCourseAnswer/saveAnswer',
      data: { userId, flag, t: { appCourseId, appCourseTaskId, appCourseTaskItemId, userId, ...answers } },
    })
  }
  return new VLDioRequestTask({
    path: '/apiv2/student/answer/saveAnswer',
    data: { materialTypeId, userId, t: { userId, ...answers, writtenExamId } },
  })
}
