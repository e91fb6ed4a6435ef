import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { asMap } from '@/platform/json.ts'
import { type HostMode, VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { isJustHandedIn } from './receipts.ts'

/** What names an item to the server: that of a homework bag, or that of a course task. */
export interface HomeworkItem {
  taskId: string | null
  courseTask: CourseTaskDetailsItem | null
}

/** The ways of practising an item, with their scores. */
export function itemScoreRequest(
  { taskId, courseTask }: HomeworkItem,
  { value: flag }: HomeworkType,
): VLDioRequestTask {
  const userId = UserData.loggedUserData?.id ?? ''
  const common = { hostMode: 2, showLoading: false } as const
  return courseTask
    ? new VLDioRequestTask({
        path: '/apiv2/common/appCourseAnswer/getAnswerScore',
        data: { userId, flag, t: { appCourseTaskItemId: courseTask.id, userId } },
        ...common,
      })
    : new VLDioRequestTask({
        path: '/apiv2/common/answer/getHomeworkAnswerScore',
        data: { userId, homeworkFlag: flag, t: { itemId: taskId, studentId: userId } },
        ...common,
      })
}

/** What was handed in last. The flag is the type of the item. */
export function itemAnswerRequest(
  { taskId: itemId, courseTask }: HomeworkItem,
  flag: number | null,
): VLDioRequestTask {
  const userId = UserData.loggedUserData?.id ?? null
  return courseTask
    ? new VLDioRequestTask({
        path: '/apiv2/common/appCourseAnswer/getAnswer',
        data: { flag, userId, t: { appCourseTaskItemId: courseTask.id, userId } },
      })
    : new VLDioRequestTask({
        path: '/apiv2/common/answer/getHomeworkAnswer',
        data: { homeworkFlag: flag, userId, t: { itemId, userId } },
      })
}

/** What an item is about. */
export const itemMaterialRequest = ({ taskId, courseTask }: HomeworkItem, hostMode: HostMode) =>
  new VLDioRequestTask({
    path: `/apiv2/common/material/${courseTask ? 'getMaterialByTaskItemId' : 'getMaterialByItemId'}`,
    hostMode,
    data: { id: courseTask ? courseTask.id : taskId },
  })

/** The item as it is now. */
export const itemRequest = ({ taskId, courseTask }: HomeworkItem) =>
  courseTask
    ? new VLDioRequestTask({
        path: '/apiv2/common/appCourseTask/getAppCourseItemByItemId',
        data: { id: courseTask.id },
      })
    : homeworkItemRequest(taskId)

const homeworkItemRequest = (id: string | null) =>
  new VLDioRequestTask({ path: '/apiv2/student/homework/getSimpleHomeworkItem', data: { id } })

/** Whether an item that was done is open again: the teacher may have sent it back since the pupil opened it. */
export async function isOpenNow(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  { taskId, courseTask }: HomeworkItem,
): Promise<boolean> {
  const { data } = await screen.postTask(itemRequest({ taskId, courseTask }), { returnSuccessOnly: true })
  const item = courseTask ? CourseTaskDetailsItem.fromJson(data) : TaskBadDetailsData.fromJson(data)
  return item.status !== null && !item.finished && item.canRedo && !isJustHandedIn(item.id)
}

/** An item of a homework bag as it is now. What the server leaves out stays. */
export async function latestItem(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  item: TaskBadDetailsData,
  { showLoading = true } = {},
): Promise<TaskBadDetailsData> {
  const request = Object.assign(homeworkItemRequest(item.id), { showLoading })
  const { data } = await screen.postTask(request, { returnSuccessOnly: true })
  return TaskBadDetailsData.fromJson({ ...item.toJson(), ...asMap(data) })
}
