import { BehaviorSubject } from 'rxjs'

/** In milliseconds. */
const motionTime = 200

/** Which tab of a `TabBar` is selected. It belongs to the screen. */
export class TabController {
  readonly selected: BehaviorSubject<number>
  /** How long the mark takes to the selected tab, in milliseconds. */
  duration = 0

  constructor(
    readonly length: number,
    { initialIndex = 0 }: { initialIndex?: number } = {},
  ) {
    this.selected = new BehaviorSubject(initialIndex)
  }

  get index(): number {
    return this.selected.value
  }

  animateTo(index: number): void {
    if (index === this.index || index < 0 || index >= this.length) return
    this.duration = motionTime
    this.selected.next(index)
  }
}
