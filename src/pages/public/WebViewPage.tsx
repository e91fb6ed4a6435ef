import type { ReactNode } from 'react'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ReportPageState } from './ReportPageState.tsx'
import { WebReportPage } from './WebReportPage.ts'

interface WebViewPageOptions {
  /** Shown instead once the page says that it is empty. */
  oldUrl?: string | null
  showShare?: boolean
  /** For the text that is shared. */
  title?: string | null
}

/** A plain report, which may fall back to an older form of itself. */
export class WebViewPage extends WebReportPage {
  readonly oldUrl: string | null
  readonly showShare: boolean
  readonly title: string | null

  constructor(
    moduleKey: ModuleKey,
    url: string,
    { oldUrl = null, showShare = false, title = null }: WebViewPageOptions = {},
  ) {
    super(url, { moduleKey })
    this.oldUrl = oldUrl
    this.showShare = showShare
    this.title = title
  }

  override createState() {
    return new WebViewPageState()
  }
}

class WebViewPageState extends ReportPageState<WebViewPage> {
  protected override readonly pageName = PageName.previewSyntheticDub
  private _isOld = false

  override initState(): void {
    super.initState()
    if (!VLString.isNotEmpty(this.widget.oldUrl)) return
    const showOld = () =>
      this.setState(() => {
        this._isOld = true
      })
    for (const channel of this.widget.jsChannels) channel.pageEmptyCallback = showOld
  }

  override widgetOfContent(): ReactNode {
    const { url, oldUrl, showShare, title } = this.widget
    const shown = this._isOld ? oldUrl : url
    const share = () => ShareUtil.share(this.context, '分享练习报告', `《${title ?? ''}》练习报告`, shown)
    return this.widgetOfReport(shown, { onShare: showShare ? share : null })
  }
}
