import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { VLWebViewState } from './VLWebView.tsx'

/** A line on which a web page talks to the module: in the page, `window[name].postMessage(text)`. */
export interface JSChannel {
  readonly name: string
  /** What the screen does when the page says that it has nothing to show. */
  pageEmptyCallback?: (() => void) | null
  onMessage(context: BuildContext, webViewState: VLWebViewState, message: string): void
}
