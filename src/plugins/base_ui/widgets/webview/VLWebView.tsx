import type { ReactNode } from 'react'
import { type ConsoleLevel, HostWebView, type WebViewHandlers } from '@/platform/HostWebView.ts'
import { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { BaseWidgetState } from '@/plugins/base_kit/base/widgets/BaseWidgetState.tsx'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { HostViewArea } from '@/toolkit/HostViewArea.tsx'
import type { WidgetKey } from '@/toolkit/Widget.tsx'
import type { JSChannel } from './JSChannel.ts'

export type NavigationDelegate = Partial<
  Omit<WebViewHandlers, 'onOpenFailure' | 'onConsoleMessage' | 'onChannelMessage'>
>

interface VLWebViewOptions {
  /** What stands in place of a page that could not be had. */
  errorView: (retry: () => void) => ReactNode
  jsChannels?: readonly JSChannel[]
  navigationDelegate?: NavigationDelegate
}

const logs: Partial<Record<ConsoleLevel, (tag: string, text: string) => void>> = {
  error: VLLog.e,
  warning: VLLog.w,
  debug: VLLog.d,
  info: VLLog.i,
}

/**
 * A web page of another site. Its channels, delegate and address are those of its first building: another
 * page needs another key. The screen around it leaves the background to its route.
 */
export class VLWebView extends BaseWidget {
  readonly errorView: (retry: () => void) => ReactNode
  readonly jsChannels: readonly JSChannel[]
  readonly navigationDelegate: NavigationDelegate

  constructor(
    key: WidgetKey | null,
    readonly url: string | null,
    { errorView, jsChannels = [], navigationDelegate = {} }: VLWebViewOptions,
  ) {
    super(key ? { key } : {})
    this.errorView = errorView
    this.jsChannels = jsChannels
    this.navigationDelegate = navigationDelegate
  }

  override createState(): VLWebViewState {
    return new VLWebViewState()
  }
}

export class VLWebViewState extends BaseWidgetState<VLWebView> {
  private _controller: HostWebView | null = null
  private _isLoading = false
  private _hasFailed = false

  override initState(): void {
    super.initState()
    this._open()
  }

  private _open() {
    const { url, navigationDelegate } = this.widget
    const jsChannels = [...this.widget.jsChannels]
    if (!url) return
    this._isLoading = true
    this._hasFailed = false
    this._controller = new HostWebView(
      url,
      jsChannels.map(({ name }) => name),
      {
        onOpenFailure: description => {
          this.setState(() => {
            this._hasFailed = true
          })
          navigationDelegate.onWebResourceError?.(description)
        },
        onNavigationRequest: address => navigationDelegate.onNavigationRequest?.(address) ?? true,
        onPageStarted: address => navigationDelegate.onPageStarted?.(address),
        onProgress: progress => navigationDelegate.onProgress?.(progress),
        onPageFinished: address => {
          this._endLoading()
          navigationDelegate.onPageFinished?.(address)
        },
        onWebResourceError: description => {
          this._endLoading()
          navigationDelegate.onWebResourceError?.(description)
        },
        onConsoleMessage: (level, message) => logs[level]?.('js-console', message),
        onChannelMessage: (name, message) => {
          if (!this.mounted) return
          jsChannels.find(channel => channel.name === name)?.onMessage(this.context, this, message)
        },
      },
    )
  }

  /** Tells the page that the word dialog, which it had opened, is closed. */
  runJS(): void {
    this._controller?.runJavaScript('javascript:onWordDialogClosed();')
  }

  private _endLoading() {
    if (!this._isLoading) return
    this.setState(() => {
      this._isLoading = false
    })
  }

  override build(): ReactNode {
    if (this._hasFailed) return this.widget.errorView(() => this.setState(() => this._open()))
    return (
      <>
        {this._isLoading && <CentredSpinner />}
        <HostViewArea view={this._controller} />
      </>
    )
  }

  override dispose(): void {
    this._controller?.close()
    this._controller = null
    super.dispose()
  }
}
