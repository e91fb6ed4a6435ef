import { newId } from './HostTransport.ts'
import type { HostMethod, ModuleMethod } from './hostContract.ts'
import { MethodChannel } from './MethodChannel.ts'

interface Rectangle {
  left: number
  top: number
  width: number
  height: number
}

/** Over the module, under it (seen where the module paints nothing, and out of reach), or not at all. */
export type HostViewLayer = 'above' | 'below' | 'hidden'

export type ConsoleLevel = 'error' | 'warning' | 'debug' | 'info' | 'log'

export interface WebViewHandlers {
  /** There is no page: the host can't show or load it, or does not answer. */
  onOpenFailure(description: string): void
  /** Answers whether the page may go there. */
  onNavigationRequest(url: string): boolean | Promise<boolean>
  onPageStarted(url: string): void
  /** From 0 to 100. */
  onProgress(progress: number): void
  onPageFinished(url: string): void
  onWebResourceError(description: string): void
  onConsoleMessage(level: ConsoleLevel, message: string): void
  onChannelMessage(channel: string, message: string): void
}

const name = 'velmoStudent.WebView'
const channel = new MethodChannel(name)
const open = new Map<string, HostWebView>()

function webAddress(text: string): URL | null {
  try {
    const url = new URL(text)
    return /^https?:$/.test(url.protocol) ? url : null
  } catch {
    return null
  }
}

/** A web page that the host shows in a web view of its own, laid over a rectangle of the module. */
export class HostWebView {
  private readonly id = `web-${newId()}`
  private readonly origin: string
  private hasCome = false

  /** Opens the page out of sight, until it is given its place. */
  constructor(
    url: string,
    channels: readonly string[],
    private readonly handlers: WebViewHandlers,
  ) {
    const address = webAddress(url)
    this.origin = address?.origin ?? ''
    if (!address) {
      handlers.onOpenFailure(`Not a web address: ${url}`)
      return
    }
    open.set(this.id, this)
    channel.setMethodCallHandler((method, args) => open.get(String(Object(args).id))?.receive(method, args))
    this.send('open', { url: address.href, channels }).then(
      opened => opened === true || this.fail('The host shows no web pages'),
      error => this.fail(String(error)),
    )
  }

  private fail(description: string) {
    if (!open.has(this.id)) return
    this.close()
    this.handlers.onOpenFailure(description)
  }

  place(rectangle: Rectangle, layer: HostViewLayer): void {
    this.tell('move', { ...rectangle, layer })
  }

  runJavaScript(script: string): void {
    this.tell('runScript', { script })
  }

  close(): void {
    this.tell('close')
    open.delete(this.id)
  }

  private send(method: HostMethod<typeof name>, args: object = {}): Promise<unknown> {
    return channel.invokeMethod(method, { id: this.id, ...args })
  }

  private tell(method: HostMethod<typeof name>, args?: object) {
    if (open.has(this.id)) this.send(method, args).catch(() => {})
  }

  private receive(method: ModuleMethod<typeof name>, args: unknown): unknown {
    const { url, progress, description, isPage, level, message, channel: name, origin } = Object(args)
    const { handlers } = this
    if (method === 'navigationRequest') {
      // Frames within a page begin there, before they have content.
      if (/^about:(blank|srcdoc)/.test(String(url))) return true
      return webAddress(String(url)) !== null && handlers.onNavigationRequest(String(url))
    }
    if (method === 'pageStarted') handlers.onPageStarted(String(url))
    if (method === 'progress') handlers.onProgress(Number(progress))
    if (method === 'pageFinished') {
      this.hasCome = true
      handlers.onPageFinished(String(url))
    }
    if (method === 'resourceError') {
      // What fails later, or is only a part of the page, leaves the pupil what is there.
      if (isPage === true && !this.hasCome) this.fail(String(description))
      else handlers.onWebResourceError(String(description))
    }
    if (method === 'console') handlers.onConsoleMessage(level, String(message))
    // The page may lead on to other sites; only the one that was opened may speak to the module.
    if (method === 'message' && origin === this.origin)
      handlers.onChannelMessage(String(name), String(message))
    return null
  }
}
