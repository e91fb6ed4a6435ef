/**
 * A view that is taken away under a finger takes the touch along: what lies around it hears nothing more, not even of
 * the end, and would wait for it for ever. Runs the action when such a touch ends.
 */
export function whenTouchIsLost(
  { target }: TouchEvent,
  action: (event: TouchEvent) => void,
  signal?: AbortSignal,
): void {
  const ends = ['touchend', 'touchcancel']
  const end = (event: Event) => {
    for (const type of ends) target?.removeEventListener(type, end)
    if (target instanceof Node && !target.isConnected) action(event as TouchEvent)
  }
  for (const type of ends) target?.addEventListener(type, end, signal && { signal })
}
