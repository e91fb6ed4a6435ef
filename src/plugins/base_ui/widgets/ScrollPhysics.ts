interface ScrollTraits {
  /** False when no drag moves the pager. */
  scrollable: boolean
  /** Whether the first and the last page can be pulled further, against a growing resistance. */
  bounces: boolean
  /** The longest that a page takes to come to rest, in milliseconds. */
  settleTime: number
}

const usual: ScrollTraits = { scrollable: true, bounces: false, settleTime: 320 }

/**
 * How a pager answers the finger. What the controller does is never refused. Positions are pages: 1.5 lies
 * half way between the second and the third.
 */
export class ScrollPhysics {
  static readonly bouncing = new ScrollPhysics({ bounces: true })
  static readonly never = new ScrollPhysics({ scrollable: false })

  constructor(
    protected readonly own: Partial<ScrollTraits> = {},
    readonly parent: ScrollPhysics | null = null,
  ) {}

  /** The same behaviour, with the other one for all that it leaves open. */
  applyTo(other: ScrollPhysics): ScrollPhysics {
    return new ScrollPhysics(this.own, other)
  }

  get traits(): ScrollTraits {
    return { ...(this.parent?.traits ?? usual), ...this.own }
  }

  /** How far towards the wanted position a drag may take the pager, which is now at `from`. */
  reach(wanted: number, from: number): number {
    return this.parent?.reach(wanted, from) ?? wanted
  }
}
