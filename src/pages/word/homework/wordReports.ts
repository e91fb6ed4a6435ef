import { H5URL } from '@/common/config/H5URL.ts'
import { reportAddress, reportReader } from '@/common/config/reportAddress.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportChannel } from '@/pages/public/ReportChannel.ts'
import { WebViewPage } from '@/pages/public/WebViewPage.tsx'
import { itemReport } from '@/pages/text/homework/itemReport.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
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
  return new WebViewPage(moduleKey, url).addJSChannel(new ReportChannel(moduleKey))
}

/** The report of a group of words and phrases, or that of one way of practising them; null without a session. */
export const wordGroupReport = (
  { taskId, courseTask }: Item,
  title: string,
  practiceType: string | null,
): BaseWidget | null =>
  itemReport(
    moduleKey,
    H5URL.wordGroupHomeworkReportURL,
    { itemId: taskId ?? '', courseTask, title, practiceType },
    { linkOf: url => url.replace(/device=(android|iPhone)\b/, 'device=web') },
  )
