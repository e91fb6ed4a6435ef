/** The nearest element around this one that scrolls up and down. */
export function scrollingBoxAround(element: Element): Element | null {
  const parent = element.parentElement
  if (!parent) return null
  return /auto|scroll/.test(getComputedStyle(parent).overflowY) ? parent : scrollingBoxAround(parent)
}
