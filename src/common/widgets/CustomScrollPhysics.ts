import { ScrollPhysics } from '@/plugins/base_ui/widgets/ScrollPhysics.ts'
import type { CustomScrollPhysicsController } from './CustomScrollPhysicsController.ts'

/** A pager that the finger cannot take past the page on which it was locked, and back only as far as allowed. */
export class CustomScrollPhysics extends ScrollPhysics {
  constructor(
    readonly controller: CustomScrollPhysicsController,
    parent: ScrollPhysics | null = null,
  ) {
    super({}, parent)
  }

  override applyTo(other: ScrollPhysics): ScrollPhysics {
    return new CustomScrollPhysics(this.controller, other)
  }

  override reach(wanted: number, from: number): number {
    const { banSwipeLeft, banSwipeRight } = this.controller
    const page = Math.round(from)
    const last = this.controller.lastOffset ?? page
    // The controller may have moved on since. A swipe back that was given up must find its page again.
    const limit = banSwipeLeft ? Math.max(last, page) : Math.min(last, page)
    this.controller.lastOffset = limit
    if (banSwipeLeft && wanted > limit) return limit
    if (banSwipeRight && wanted < limit) return limit
    return super.reach(wanted, from)
  }
}
