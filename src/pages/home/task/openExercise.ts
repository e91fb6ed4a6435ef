import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { type Exercise, exercises, type Opening } from './exercises.ts'
import { handOver } from './handOver.ts'

/** Does what the line of the item's type answers. */
export function openExercise(
  context: BuildContext,
  item: TaskBadDetailsData | CourseTaskDetailsItem,
  openingOf: (exercise: Exercise) => Opening | undefined,
): void {
  const exercise = exercises.get(HomeworkType.fromValue(item.flag))
  const opening = (exercise && openingOf(exercise)) ?? 'host'
  if (opening === 'host') void handOver(context, VLMethodChannel.shared.taskPracticeGroup(item), '作业')
  else if (opening !== 'told') void openScreen(context, opening)
}
