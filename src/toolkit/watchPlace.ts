/** Calls back at once and whenever the element has moved or changed its size. Rests in between. */
export function watchPlace(element: HTMLElement, callback: () => void): () => void {
  let watching: IntersectionObserver | null = null

  const look = () => {
    watching?.disconnect()
    callback()
    const { left, top, right, bottom } = element.getBoundingClientRect()
    const { clientWidth, clientHeight } = document.documentElement
    const edges = [top, clientWidth - right, clientHeight - bottom, left].map(
      edge => `${-Math.floor(edge)}px`,
    )
    // The root is cut to where the element lies now, so the least move changes how much of it is inside.
    watching = new IntersectionObserver(
      ([entry]) => {
        const { left: x = left, top: y = top } = entry?.boundingClientRect ?? {}
        if (Math.hypot(x - left, y - top) >= 1) look()
      },
      { root: document, rootMargin: edges.join(' '), threshold: 1 },
    )
    watching.observe(element)
  }

  const sizes = new ResizeObserver(look)
  sizes.observe(element)
  return () => {
    sizes.disconnect()
    watching?.disconnect()
  }
}
