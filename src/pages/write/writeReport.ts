import { H5URL } from '@/common/config/H5URL.ts'
import { reportAddress, reportReader } from '@/common/config/reportAddress.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { withoutSession } from '@/common/config/withoutSession.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportWebViewPage } from '@/pages/public/ReportWebViewPage.tsx'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { PaperSource } from './paperRequests.ts'

interface ReportActions {
  canRedo: boolean
  onTapRedo: (context: BuildContext) => void
  onTapCheckAnswer: (context: BuildContext) => void
}

const moduleKey = ModuleKey.textPractice

function kindOf({ writtenExamId, homeworkItem, courseTask }: PaperSource) {
  if (homeworkItem) return { name: '作业报告', parameters: { itemId: homeworkItem.id ?? '' } }
  if (!courseTask) return { name: '练习报告', parameters: { groupId: writtenExamId ?? '' } }
  const itemId = courseTask.id ?? ''
  const parameters = { itemId, appCourseTaskItemId: itemId, flag: courseTask.flag ?? '' }
  return { name: '任务报告', parameters }
}

/** The report of what was handed in; null without a session. */
export function writeReport(source: PaperSource, title: string, actions: ReportActions): BaseWidget | null {
  const known = reportReader()
  if (!known) return null
  const { name, parameters } = kindOf(source)
  const { user, headers } = known
  const address = reportAddress(H5URL.shareWriteV2URL, { userId: user.id, ...parameters, title, ...headers })
  const url = source.courseTask ? address : withoutSession(address)
  VLLog.i('WriteReport', withoutSession(url))

  const share = () =>
    void VLMethodChannel.shared.wxShare(url, { title: `《${title}》${name}`, description: `分享${name}` })
  return new ReportWebViewPage(moduleKey, share, name, url, {
    item: { taskId: source.homeworkItem?.id ?? null, courseTask: source.courseTask },
    showParseAndAgain: true,
    ...actions,
  })
}
