import type { Rectangle } from '@/platform/HostWebView.ts'

/** Reports where the element lies, now and whenever it has moved or changed its size. Rests in between. */
export function followRectangle(element: HTMLElement, report: (rectangle: Rectangle) => void): () => void {
  let watching: IntersectionObserver | null = null

  const look = () => {
    watching?.disconnect()
    const { left, top, right, bottom, width, height } = element.getBoundingClientRect()
    report({ left, top, width, height })
    const { clientWidth, clientHeight } = document.documentElement
    const edges = [top, clientWidth - right, clientHeight - bottom, left].map(
      edge => `${-Math.floor(edge)}px`,
    )
    let first = true
    // The root is cut to where the element lies now, so the least move changes how much of it is inside.
    watching = new IntersectionObserver(
      () => {
        if (!first) look()
        first = false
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
