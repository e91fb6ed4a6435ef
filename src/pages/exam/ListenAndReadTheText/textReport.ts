import { H5URL } from '@/common/config/H5URL.ts'
import { reportAddress, reportReader } from '@/common/config/reportAddress.ts'
import { withoutSession } from '@/common/config/withoutSession.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { ReportWebViewPage } from '@/pages/public/ReportWebViewPage.tsx'
import type { ReadingData } from '@/pages/text/model/ReadingData.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { ListenAndReadTheText_ItemTypeScoreModel } from './models/ListenAndReadTheText_ItemTypeScoreModel.ts'

const moduleKey = ModuleKey.textPractice

/** The report of one way of practising a text; null without a session. */
export function textReport(
  { id, materialType }: ReadingData,
  { type, label }: ListenAndReadTheText_ItemTypeScoreModel,
  onTapAgain: () => void,
): BaseWidget | null {
  const known = reportReader()
  if (!known) return null
  const url = withoutSession(
    reportAddress(H5URL.textReportURL, {
      userId: known.user.id,
      materialTypeId: 'content.material.newReading',
      materialType,
      materialId: id,
      readingPracticeType: type,
      title: label,
      ...known.headers,
    }),
  )
  const share = (context: BuildContext) =>
    ShareUtil.share(context, '分享练习报告', `《${label}》练习报告`, url)
  return new ReportWebViewPage(moduleKey, share, '练习报告', url, { showAgain: true, onTapAgain })
}
