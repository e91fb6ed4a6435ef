import { scrollingBoxAround } from './scrollingBoxAround.ts'

/** Answers whether the element is in or near the view, and how high it is. */
type Teller = (near: boolean, height: number) => void

/** Tells the parts of a long content when they come near the view, one screen ahead, and when they leave it. */
export class NearWatch {
  private observer: IntersectionObserver | null = null
  private readonly tellers = new WeakMap<Element, Teller>()

  watch(element: Element, teller: Teller): () => void {
    this.observer ??= new IntersectionObserver(
      entries => {
        for (const { target, isIntersecting, boundingClientRect } of entries) {
          this.tellers.get(target)?.(isIntersecting, boundingClientRect.height)
        }
      },
      { root: scrollingBoxAround(element), rootMargin: '100% 0px' },
    )
    this.tellers.set(element, teller)
    const { observer } = this
    observer.observe(element)
    return () => observer.unobserve(element)
  }
}
