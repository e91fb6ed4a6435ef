import { H5URL } from '@/common/config/H5URL.ts'
import { reportAddress, reportReader } from '@/common/config/reportAddress.ts'
import { withoutSession } from '@/common/config/withoutSession.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { withReceipt } from '@/common/run/receipts.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { ReportWebViewPage } from '@/pages/public/ReportWebViewPage.tsx'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

interface Practice {
  item: TaskBadDetailsData | null
  courseTask: CourseTaskDetailsItem | null
}

interface PracticePage extends Practice {
  /** The practice once more, to be done again or to be looked at. */
  again(practice: Practice & { isReport: boolean }): BaseWidget
}

const moduleKey = ModuleKey.phoneticSymbolPlan

/** The report of a practice that was just handed in; null without a session. */
export function phoneticReport(practice: PracticePage): BaseWidget | null {
  const known = reportReader()
  if (!known) return null
  const { item, courseTask } = practice
  // What the server sends back at once stays open.
  const done = { item: item && withReceipt(item), courseTask: courseTask && withReceipt(courseTask) }
  const title = item?.name ?? courseTask?.name ?? ''
  const ofCourse = { appCourseTaskItemId: courseTask?.id ?? '', flag: courseTask?.flag ?? '' }
  const address = reportAddress(H5URL.phoneticPlanURL, {
    itemId: (item ?? courseTask)?.id ?? '',
    ...(!item && ofCourse),
    userId: known.user.id,
    clazzId: known.user.clazzId ?? '',
    title,
    ...known.headers,
  })
  const link = withoutSession(address)
  VLLog.i('phoneticPlanReportURL', link)

  const name = item ? '作业报告' : '任务报告'
  const share = (context: BuildContext) =>
    ShareUtil.share(context, `分享${name}`, `《${title}》${name}`, link)
  const open = (context: BuildContext, isReport: boolean) =>
    void practice.again({ ...done, isReport }).beingPush(context)
  const canRedo = (done.item ?? done.courseTask)?.canRedo ?? false
  return new ReportWebViewPage(moduleKey, share, name, item ? link : address, {
    canRedo,
    item: { taskId: item?.id ?? null, courseTask },
    showParseAndAgain: true,
    onTapCheckAnswer: context => open(context, true),
    onTapRedo: context => open(context, false),
  })
}
