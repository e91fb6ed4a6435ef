export interface KnobHandlers {
  onStart(): void
  /** Where the finger is, in the window. Also called for a tap, without a start or an end. */
  onMove(x: number): void
  onEnd(): void
}

const slop = 4

/** Sideways drags of a knob, and taps on it. What lies around it, such as a pager, hears nothing of them. */
export function watchKnob(knob: HTMLElement, handlers: KnobHandlers): () => void {
  const listening = new AbortController()
  const { signal } = listening
  let finger: number | null = null
  let down = 0
  let dragging = false

  knob.addEventListener(
    'pointerdown',
    event => {
      if ((!event.isPrimary && finger !== null) || event.button !== 0) return
      event.stopPropagation()
      knob.setPointerCapture(event.pointerId)
      finger = event.pointerId
      down = event.clientX
      dragging = false
    },
    { signal },
  )
  knob.addEventListener(
    'pointermove',
    ({ pointerId, clientX }) => {
      if (pointerId !== finger) return
      if (!dragging) {
        if (Math.abs(clientX - down) < slop) return
        dragging = true
        handlers.onStart()
      }
      handlers.onMove(clientX)
    },
    { signal },
  )
  // Without this the browser takes the end of the drag for a throw, and swallows the tap that follows.
  knob.addEventListener(
    'touchmove',
    event => {
      if (dragging && event.cancelable) event.preventDefault()
    },
    { signal, passive: false },
  )
  const end = ({ type, pointerId }: PointerEvent) => {
    if (pointerId !== finger) return
    if (dragging) handlers.onEnd()
    else if (type === 'pointerup') handlers.onMove(down)
    finger = null
  }
  knob.addEventListener('pointerup', end, { signal })
  knob.addEventListener('pointercancel', end, { signal })
  // The back swipe of iOS begins with a touch near the edge, where the knob may lie. It would also take the end of this
  // touch for that of a thumb at the edge.
  for (const type of ['touchstart', 'touchend'])
    knob.addEventListener(type, event => event.stopPropagation(), { signal, passive: true })
  return () => listening.abort()
}
