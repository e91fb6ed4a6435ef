import { H5URL } from '@/common/config/H5URL.ts'
import { reportAddress, reportReader } from '@/common/config/reportAddress.ts'
import { withoutSession } from '@/common/config/withoutSession.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { ReportWebViewPage } from '@/pages/public/ReportWebViewPage.tsx'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { MaterialInfo } from '../model/MaterialInfo.ts'

interface ReportOptions {
  title: string
  canRedo: boolean
  /** Until its last practice is done, an open item does not say that one was sent back. */
  isItemDone: boolean
  /** Runs after "再做一次" has closed the report. */
  onTapAgain: () => void
}

/** The report of a practice; null without a session. */
export function practiceReport(
  task: TaskBadDetailsData,
  { materialId, materialCategory, materialName }: MaterialInfo,
  { title, canRedo, isItemDone, onTapAgain }: ReportOptions,
): BaseWidget | null {
  const known = reportReader()
  if (!known) return null
  const { user, headers } = known
  const url = withoutSession(
    reportAddress(H5URL.walkManTextHomeworkReportURL, {
      itemId: task.id ?? '',
      userId: user.id,
      clazzId: user.clazzId ?? '',
      materialId: materialId ?? '',
      materialCategory: materialCategory ?? '',
      title: materialName ?? '',
      thirdTypeId: '1',
      ...headers,
    }),
  )
  VLLog.i('textHomeworkReportURL', url)
  const share = (context: BuildContext) =>
    ShareUtil.share(context, '分享练习报告', `《${title}》练习报告`, url)
  return new ReportWebViewPage(ModuleKey.textHomework, share, '作业报告', url, {
    showAgain: true,
    canRedo,
    ...(isItemDone && { item: { taskId: task.id, courseTask: null } }),
    showVipDialog: user.isExpired,
    onTapAgain,
  })
}
