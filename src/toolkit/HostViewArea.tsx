import { useEffect, useRef } from 'react'
import type { HostViewLayer, HostWebView } from '@/platform/HostWebView.ts'
import { type BuildContext, useBuildContext } from './BuildContext.ts'
import { FrameCallbacks } from './FrameCallbacks.ts'
import { watchPlace } from './watchPlace.ts'

/** Under the module while something moves or lies over the screen, so that dialogs can be seen and used. */
function layerOf({ navigator, route }: BuildContext): HostViewLayer {
  const entries = navigator.snapshot
  const own = entries.findIndex(entry => entry.route === route)
  if (entries[own]?.phase !== 'shown') return 'hidden'
  const over = entries.slice(own + 1)
  if (over.some(entry => entry.route.opaque && entry.phase === 'shown')) return 'hidden'
  return over.length > 0 || navigator.overlay.snapshot.length > 0 ? 'below' : 'above'
}

/** The space of a screen over which the host lays a view of its own. */
export function HostViewArea({ view }: { view: HostWebView | null }) {
  const element = useRef<HTMLDivElement>(null)
  const context = useBuildContext()

  useEffect(() => {
    const area = element.current
    if (!area || !view) return
    const { navigator } = context
    const page = area.closest<HTMLElement>('[data-route-content]')
    let sent = ''
    const place = () => {
      const { left, top, width, height } = area.getBoundingClientRect()
      const rectangle = { left, top, width, height }
      const layer = layerOf(context)
      const next = JSON.stringify([rectangle, layer])
      if (next === sent) return
      sent = next
      page?.style.setProperty('background', layer === 'below' ? 'transparent' : '')
      view.place(rectangle, layer)
    }
    // A screen has come to rest only a frame after the navigator says so.
    const placeTwice = () => {
      place()
      FrameCallbacks.afterNextFrame(() => area.isConnected && place())
    }
    const ends = [
      watchPlace(area, place),
      navigator.subscribe(placeTwice),
      navigator.overlay.subscribe(place),
    ]
    return () => {
      for (const end of ends) end()
      page?.style.removeProperty('background')
    }
  }, [view, context])

  return <div ref={element} style={{ width: '100%', height: '100%' }} />
}
