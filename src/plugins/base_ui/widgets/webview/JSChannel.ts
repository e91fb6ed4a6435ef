import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { VLWebViewState } from './VLWebView.tsx'

/** A line on which a web page talks to the module: in the page, `window[name].postMessage(text)`. */
export interface JSChannel {
  readonly name: string
  onMessage(context: BuildContext, webViewState: VLWebViewState, message: string): void
}
