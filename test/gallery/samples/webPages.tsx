/*
 * Offers buttons that push web view pages in different setups: reports with various action flags,
 * a page with an old address and a share button, addresses that lead to no report, and a launch
 * page. A page is built at the tap and pushed onto the current context. The share and again
 * callbacks of the first report write into the output under the buttons.
 */
import { useState } from 'react'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { LaunchWebViewPage } from '@/pages/public/LaunchWebViewPage.tsx'
import { ReportChannel } from '@/pages/public/ReportChannel.ts'
import { ReportWebViewPage } from '@/pages/public/ReportWebViewPage.tsx'
import { WebViewPage } from '@/pages/public/WebViewPage.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

/**
 * The entries append their own query, as in '?userId=7', so this address must not carry one
 * itself.
 */
const report = 'https://h5.velmo.example/text-exercises'

/**
 * Creates a channel per call, so two pages do not share one instance.
 */
const words = () => new ReportChannel(ModuleKey.textPractice)

function WebPages() {
  const context = useBuildContext()
  const [told, setTold] = useState('nothing')
  // The values are functions, so drawing the buttons creates no page and a repeated tap gets a new
  // one. The launch page is also handed a callback that pops the navigator, which is looked up
  // only when the callback runs.
  const pages = {
    'Report with bars': () =>
      new ReportWebViewPage(
        ModuleKey.textPractice,
        () => setTold('shared'),
        '练习报告',
        `${report}?userId=7`,
        {
          showAgain: true,
          showParseAndAgain: true,
          onTapAgain: () => setTold('again'),
        },
      ).addJSChannel(words()),
    'Report done once': () =>
      new ReportWebViewPage(ModuleKey.textPractice, null, '一份名字特别长的课文朗读练习报告', report, {
        showAgain: true,
        canRedo: false,
      }),
    'Empty report': () =>
      new WebViewPage(ModuleKey.hearOfExam, `${report}?empty=1&authToken=secret`, {
        oldUrl: 'https://h5.velmo.example/home?authToken=secret',
        showShare: true,
        title: '第三单元',
      }).addJSChannel(words()),
    'Missing report': () => new WebViewPage(ModuleKey.hearOfExam, 'https://h5.velmo.example/none'),
    'No web address': () => new WebViewPage(ModuleKey.hearOfExam, 'javascript:alert(1)'),
    'Report for members': () =>
      new ReportWebViewPage(ModuleKey.textPractice, null, '练习报告', report, { showVipDialog: true }),
    'Launch page': () => new LaunchWebViewPage(report, () => context.navigator.pop()),
  }
  return (
    <div style={{ padding: '60px 20px', display: 'grid', gap: 14 }}>
      {Object.entries(pages).map(([name, make]) => (
        <button key={name} type="button" onClick={() => void make().beingPush(context)}>
          {name}
        </button>
      ))}
      <output>{told}</output>
    </div>
  )
}

export const webPages: RouteBuilder = () => {
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  // Not awaited: the buttons appear at once, and a page tapped quickly may be pushed before the
  // user data has arrived.
  void UserData.refreshFromNative()
  return <WebPages />
}
