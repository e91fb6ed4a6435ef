import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportChannel } from '@/pages/public/ReportChannel.ts'
import { ReportWebViewPage } from '@/pages/public/ReportWebViewPage.tsx'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

const address = 'https://h5.velmo.example/text-exercises'

/** A report that opens the words of the pupil. */
export const reportChannel: RouteBuilder = () => {
  void VLAppContext.shared.refreshContext()
  return new ReportWebViewPage(ModuleKey.textPractice, null, '练习报告', address)
    .addJSChannel(new ReportChannel(ModuleKey.textPractice))
    .toElement()
}
