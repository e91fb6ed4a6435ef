import { useSyncExternalStore } from 'react'
import type { HostViewLayer } from '@/platform/HostWebView.ts'
import { backendAddress } from '../backendAddress.ts'
import type { HostBridge } from './HostBridge.ts'
import styles from './WebViews.module.css'

interface WebView {
  id: string
  url: string
  channels: string[]
  left: number
  top: number
  width: number
  height: number
  layer: HostViewLayer
  /** How many pages have spoken up and not loaded yet; what comes in place of a missing one stays silent. */
  started: number
  onLoad(): void
}

/** In WebKit the load of a page overtakes what the page has said before. */
const firstWordsTake = 500
const moduleChannel = 'velmoStudent.WebView'
const frames = new Map<string, HTMLIFrameElement>()
let views: readonly WebView[] = []
let redraw = () => {}

function change(next: readonly WebView[]) {
  views = next
  redraw()
}

const update = (id: string, part: Partial<WebView>) =>
  change(views.map(view => (view.id === id ? { ...view, ...part } : view)))

/** The origin as the module knows it: the page of a product's host name comes from the stand-in back end. */
function originOf(view: WebView, origin: string): string {
  return new URL(backendAddress(view.url, window.standinOrigins.backend)).origin === origin
    ? new URL(view.url).origin
    : origin
}

/** Web pages of other origins, each in a frame of this page, over or under the module. */
export function serveWebViews(bridge: HostBridge): void {
  bridge.onStart(() => change([]))
  const tell = (view: WebView, event: string, details: object) =>
    bridge.call(moduleChannel, event, { id: view.id, ...details }).catch(() => null)

  const post = (id: string, message: object) => frames.get(id)?.contentWindow?.postMessage(message, '*')

  window.addEventListener('message', async ({ source, origin, data }) => {
    const view = views.find(({ id }) => frames.get(id)?.contentWindow === source)
    if (!view) return
    const { event, to, ...details } = data
    if (event === 'navigationRequest') {
      if (await tell(view, event, { url: to })) post(view.id, { go: to })
      return
    }
    if (event === 'pageStarted') update(view.id, { started: view.started + 1 })
    void tell(view, event, { ...details, origin: originOf(view, origin) })
  })

  bridge.serve(moduleChannel, {
    open: args => {
      const { id, url, channels } = Object(args)
      const place = { left: 0, top: 0, width: 0, height: 0, layer: 'hidden' } as const
      const onLoad = async () => {
        await new Promise(resolve => setTimeout(resolve, firstWordsTake))
        const view = views.find(each => each.id === id)
        if (!view) return
        if (view.started) update(id, { started: view.started - 1 })
        else void tell(view, 'resourceError', { description: `No page at ${url}`, isPage: true })
      }
      change([...views, { id, url, channels, ...place, started: 0, onLoad }])
      return true
    },
    move: args => {
      const { id, ...place } = Object(args)
      update(id, place)
    },
    runScript: args => void post(Object(args).id, { script: Object(args).script }),
    close: args => change(views.filter(({ id }) => id !== Object(args).id)),
  })
}

const subscribe = (listener: () => void) => {
  redraw = listener
  return () => {
    redraw = () => {}
  }
}

export function WebViews() {
  return useSyncExternalStore(subscribe, () => views).map(view => {
    const { id, url, channels, left, top, width, height, layer, onLoad } = view
    return (
      <iframe
        key={id}
        title="web page"
        name={JSON.stringify({ host: location.origin, channels })}
        src={backendAddress(url, window.standinOrigins.backend)}
        className={`${styles.view} ${styles[layer]}`}
        style={{ left, top, width, height }}
        onLoad={onLoad}
        ref={frame => {
          if (frame) frames.set(id, frame)
          return () => void frames.delete(id)
        }}
      />
    )
  })
}
