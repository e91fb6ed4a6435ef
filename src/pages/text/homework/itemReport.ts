import { reportAddress, reportReader } from '@/common/config/reportAddress.ts'
import { withoutSession } from '@/common/config/withoutSession.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { ReportWebViewPage } from '@/pages/public/ReportWebViewPage.tsx'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

interface ReportedItem {
  itemId: string
  courseTask: CourseTaskDetailsItem | null
  title: string
  /** Null for the report of all ways of practising. */
  practiceType: string | null
}

/** The report of an item that is practised in several ways, or that of one of them; null without a session. */
export function itemReport(
  moduleKey: ModuleKey,
  page: string,
  { itemId, courseTask, title, practiceType }: ReportedItem,
  { linkOf = url => url }: { linkOf?: (url: string) => string } = {},
): BaseWidget | null {
  const known = reportReader()
  if (!known) return null
  const { user, headers } = known
  const address = reportAddress(practiceType === null ? page : `${page}-detail`, {
    itemId,
    userId: user.id,
    ...(courseTask ? { appCourseTaskItemId: courseTask.id ?? '' } : { clazzId: user.clazzId ?? '' }),
    title,
    ...(practiceType !== null && { practiceType }),
    ...headers,
  })
  const link = withoutSession(address)
  VLLog.i('reportURL', link)

  const reportTitle = courseTask ? '任务报告' : '作业报告'
  const share = (context: BuildContext) =>
    ShareUtil.share(context, `分享${reportTitle}`, `《${title}》${reportTitle}`, linkOf(link))
  const showVipDialog = !courseTask && user.isExpired
  const url = courseTask ? address : link
  return new ReportWebViewPage(moduleKey, share, reportTitle, url, { showVipDialog })
}
