import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { type Exercise, exercises, type LoadScreen } from './exercises.ts'
import { handOver } from './handOver.ts'

/** Opens the screen that the line of the item's type gives, or hands the item to the host. */
export function openExercise(
  context: BuildContext,
  item: TaskBadDetailsData | CourseTaskDetailsItem,
  screenOf: (exercise: Exercise) => LoadScreen | null | undefined,
): void {
  const exercise = exercises.get(HomeworkType.fromValue(item.flag))
  const load = exercise && screenOf(exercise)
  if (load) void openScreen(context, load)
  else void handOver(context, VLMethodChannel.shared.taskPracticeGroup(item), '作业')
}
