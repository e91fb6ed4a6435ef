import type { ReactNode } from 'react'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { type AppBarOptions, AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { VLWebView } from '@/plugins/base_ui/widgets/webview/VLWebView.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './ReportPageState.module.css'
import type { WebReportPage } from './WebReportPage.ts'

interface FrameOptions extends AppBarOptions {
  onShare?: (() => void) | null
  bottomBar?: ReactNode
}

/** What all report pages share: their frame, and the news of how the report loads. */
export abstract class ReportPageState<W extends WebReportPage> extends AppWidgetStateNetRequest<W> {
  private _hasLoaded = false

  override build(): ReactNode {
    return this.widgetOfContent()
  }

  protected widgetOfReport(url: string | null, { onShare, bottomBar, ...appBar }: FrameOptions): ReactNode {
    const share = (
      <button type="button" aria-label="分享" className={styles.share} onClick={onShare ?? undefined}>
        <img src="assets/images/public/icon_share_weixin.png" alt="" />
      </button>
    )
    const actions = onShare ? [share] : []
    const view = new VLWebView(url, url, {
      errorView: retry => this.widgetOfLoadError(retry),
      jsChannels: this.widget.jsChannels,
      navigationDelegate: { onPageFinished: this._onFinished, onWebResourceError: this._onError },
    })
    return (
      <Scaffold
        appBar={
          <>
            {this._hasLoaded && (
              <img src="assets/images/public/bg_webview_top.png" alt="" className={styles.top} />
            )}
            {AppBarUtils.buildCommonAppBar(this.context, { ...appBar, actions })}
          </>
        }
        bottomBar={bottomBar}
        background={0x00ffffff}
      >
        {view.toElement()}
      </Scaffold>
    )
  }

  private readonly _onFinished = () => {
    this._report('页面加载成功', '1')
    this.setState(() => {
      this._hasLoaded = true
    })
  }

  private readonly _onError = () => this._report('页面加载错误', '0')

  private _report(content: string, state: string) {
    const { moduleKey, url } = this.widget
    ReportManager.getInstance().reportEvent(moduleKey.value, 'view-report', content, { pagePath: url, state })
  }
}
