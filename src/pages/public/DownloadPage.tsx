import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import type { DownloadCallback } from '@/common/utils/ResourceUtils.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './DownloadPage.module.css'

interface DownloadPageOptions extends AppWidgetOptions {
  urls: readonly string[]
  folder: string
  /** Runs once, after the page has closed itself. */
  onFinished: DownloadCallback
}

/** Downloads files one after another behind a progress bar, hands over their paths and closes itself. */
export class DownloadPage extends AppWidget {
  readonly urls: readonly string[]
  readonly folder: string
  readonly onFinished: DownloadCallback

  constructor({ urls, folder, onFinished, ...options }: DownloadPageOptions) {
    super(options)
    this.urls = urls
    this.folder = folder
    this.onFinished = onFinished
  }

  createState() {
    return new DownloadPageState()
  }
}

class DownloadPageState extends AppWidgetStateNetRequest<DownloadPage> {
  protected override readonly pageName = PageName.downloadPage
  private readonly _cancelToken = new AbortController()
  /** From 0 to 1, over all files. */
  private _progress = 0

  override initState(): void {
    super.initState()
    void this._download()
  }

  override dispose(): void {
    this._cancelToken.abort()
    super.dispose()
  }

  private async _download(): Promise<void> {
    const { urls } = this.widget
    const paths: string[] = []
    for (const [index, url] of urls.entries()) {
      const path = await this._downloadOne(url, index)
      if (path) paths.push(path)
    }
    this._finish(paths.length === urls.length ? paths : null, false)
  }

  private async _downloadOne(url: string, index: number): Promise<string | null> {
    try {
      return await DioDownloadManager.share.cacheAudio(url, {
        folder: this.widget.folder,
        cancelToken: this._cancelToken,
        onReceiveProgress: (received, total) => {
          const part = total > 0 ? Math.min(1, received / total) : 0
          this.setState(() => {
            this._progress = (index + part) / this.widget.urls.length
          })
        },
      })
    } catch (error) {
      VLLog.e('DownloadPage', String(error))
      return null
    }
  }

  /** The page goes first: what the callback opens or closes is then the caller's own. */
  private _finish(paths: string[] | null, cancelled: boolean): void {
    if (!this.mounted || this._cancelToken.signal.aborted) return
    this._cancelToken.abort()
    const { navigator, route } = this.context
    if (route) navigator.removeRoute(route)
    this.widget.onFinished(paths, cancelled)
  }

  private readonly _cancel = () => {
    this._finish(null, true)
    return false
  }

  override build(): ReactNode {
    return <VLWillPopScope onWillPop={this._cancel}>{this.widgetOfContent()}</VLWillPopScope>
  }

  override widgetOfContent(): ReactNode {
    const percent = Math.round(this._progress * 100)
    return (
      <Scaffold>
        <img className={styles.background} src="assets/images/public/下载背景.png" alt="" />
        {AppBarUtils.buildCommonAppBar(this.context, { onPressed: this._cancel })}
        <div className={styles.bottom}>
          <div className={styles.bar} role="progressbar" aria-label="下载进度" aria-valuenow={percent}>
            <div className={styles.done} style={{ transform: `scaleX(${this._progress})` }} />
          </div>
          <p className={styles.hint}>练习数据加载中，请稍后</p>
        </div>
      </Scaffold>
    )
  }
}
