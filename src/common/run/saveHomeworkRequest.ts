import type { JsonMap } from '@/platform/json.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { UserData } from '@/publicModel/UserData.ts'

interface Item {
  itemId: string | null
  courseTask: CourseTaskDetailsItem | null
}

interface Answer extends JsonMap {
  /** From 0 to 100; as a text where a document of its own comes with it. */
  score: number | string
  /** In seconds. */
  wasteTime?: number
}

/** Hands in one way of practising an item of a homework or of a course task. The flag is the type of the item. */
export function saveHomeworkRequest(
  { itemId, courseTask }: Item,
  flag: number | null,
  answer: Answer,
): VLDioRequestTask {
  const { id: userId = null, clazzId = null } = UserData.loggedUserData ?? {}
  if (!courseTask) {
    const t = { clazzId, itemId, userId, totalScore: 100, ...answer }
    return new VLDioRequestTask({
      path: '/apiv2/student/answer/saveHomeworkAnswer',
      data: { homeworkFlag: flag, userId, t },
    })
  }
  const { appCourseId, appCourseTaskId, id: appCourseTaskItemId } = courseTask
  const totalScore = courseTask.totalScore ?? 100
  const t = { appCourseId, appCourseTaskId, appCourseTaskItemId, userId, totalScore, ...answer }
  return new VLDioRequestTask({
    path: '/apiv2/student/appCourseAnswer/saveAnswer',
    data: { flag, userId, t },
  })
}
