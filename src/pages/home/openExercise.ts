import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { CourseTaskDetailsItem } from './CourseTaskDetailsItem.ts'
import { type Exercise, exercises } from './exercises.ts'
import { handOver } from './handOver.ts'
import type { TaskBadDetailsData } from './TaskBadDetailsData.ts'

/** A host that does not answer keeps the pupil from other taps for so long. */
const patience = 3000

/** Opens the screen that the line of the item's type gives, or hands the item to the host. */
export async function openExercise(
  context: BuildContext,
  item: TaskBadDetailsData | CourseTaskDetailsItem,
  screenOf: (exercise: Exercise) => Promise<BaseWidget | null> | undefined,
): Promise<void> {
  const release = GlobalLoading.show()
  const timer = setTimeout(release, patience)
  try {
    const exercise = exercises.get(HomeworkType.fromValue(item.flag))
    const screen = exercise && (await screenOf(exercise))
    if (!context.route?.isActive) return
    if (screen) void screen.beingPush(context)
    else await handOver(context, VLMethodChannel.shared.taskPracticeGroup(item), '作业')
  } catch (error) {
    VLLog.e('openExercise', String(error))
    FlutterVLBaseMCPlugin.shared.toast('加载失败，请稍后重试').catch(() => {})
  } finally {
    clearTimeout(timer)
    release()
  }
}
