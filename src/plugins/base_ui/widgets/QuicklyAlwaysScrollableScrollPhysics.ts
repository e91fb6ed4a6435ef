import { ScrollPhysics } from './ScrollPhysics.ts'

/** Pages settle fast, so that the next swipe can follow at once. */
export class QuicklyAlwaysScrollableScrollPhysics extends ScrollPhysics {
  constructor(parent: ScrollPhysics | null = null) {
    super({ scrollable: true, settleTime: 200 }, parent)
  }

  override applyTo(other: ScrollPhysics): ScrollPhysics {
    return new QuicklyAlwaysScrollableScrollPhysics(other)
  }
}
