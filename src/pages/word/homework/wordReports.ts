import { H5URL } from '@/common/config/H5URL.ts'
import { reportAddress, reportReader } from '@/common/config/reportAddress.ts'
import { withoutSession } from '@/common/config/withoutSession.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { ReportChannel } from '@/pages/public/ReportChannel.ts'
import { ReportWebViewPage } from '@/pages/public/ReportWebViewPage.tsx'
import { WebViewPage } from '@/pages/public/WebViewPage.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordHomeworkPage } from '../WordHomeworkPage.tsx'

type Item = Pick<WordHomeworkPage, 'taskId' | 'courseTask' | 'title'>

const moduleKey = ModuleKey.wordHomeworkNew

/** The report of a word homework; null without a session. */
export function wordReport(
  { taskId, courseTask, title }: Item,
  words: readonly WordDetailsModel[],
): BaseWidget | null {
  const known = reportReader()
  if (!known) return null
  const wordIds = words.map(({ id }) => id).filter(VLString.isNotEmpty)
  const url = reportAddress(H5URL.wordHomeworkReportURL, {
    itemId: taskId ?? '',
    userId: known.user.id,
    groupType: '7',
    shortName: title ?? '',
    wordIds: wordIds.join(','),
    inModule: '1',
    questionMakingMode: '20',
    ...(courseTask && { appCourseTaskItemId: courseTask.id ?? '' }),
    ...known.headers,
  })
  return new WebViewPage(moduleKey, url)
}

/** The report of a group of words and phrases, or that of one way of practising them; null without a session. */
export function wordGroupReport(
  context: BuildContext,
  { taskId, courseTask }: Item,
  title: string,
  practiceType: string | null,
): BaseWidget | null {
  const known = reportReader()
  if (!known) return null
  const { user, headers } = known
  const page = H5URL.wordGroupHomeworkReportURL
  const address = reportAddress(practiceType === null ? page : `${page}-detail`, {
    itemId: taskId ?? '',
    userId: user.id,
    ...(courseTask ? { appCourseTaskItemId: courseTask.id ?? '' } : { clazzId: user.clazzId ?? '' }),
    title,
    ...(practiceType !== null && { practiceType }),
    ...headers,
  })
  const url = courseTask ? address : withoutSession(address)
  VLLog.i('reportURL', url)

  const reportTitle = courseTask ? '任务报告' : '作业报告'
  const share = () => {
    const link = withoutSession(url).replace(/device=(android|iPhone)\b/, 'device=web')
    ShareUtil.share(context, `分享${reportTitle}`, `《${title}》${reportTitle}`, link)
  }
  const showVipDialog = !courseTask && user.isExpired
  const report = new ReportWebViewPage(moduleKey, share, reportTitle, url, { showVipDialog })
  return report.addJSChannel(new ReportChannel(moduleKey))
}
