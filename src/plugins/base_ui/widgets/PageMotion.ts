interface MotionEvents {
  onStart(): void
  /** At every move, with `position` up to date. */
  onUpdate(): void
  onEnd(): void
}

const reducedMotion = () => window.matchMedia('(prefers-reduced-motion: reduce)').matches

/** Moves the row of pages. Positions are pages. */
export class PageMotion {
  position: number
  private track: HTMLElement | null = null
  private moving = false
  /** Ends the animation that runs and brings `position` to where it has come. */
  private halt = () => {}

  constructor(
    position: number,
    private readonly events: MotionEvents,
  ) {
    this.position = position
  }

  attach(track: HTMLElement | null): void {
    this.track = track
    this.draw()
  }

  begin(): void {
    this.halt()
    if (this.moving) return
    this.moving = true
    this.events.onStart()
  }

  moveTo(position: number): void {
    if (position === this.position) return
    this.position = position
    this.draw()
    this.events.onUpdate()
  }

  end(): void {
    this.halt()
    if (!this.moving) return
    this.moving = false
    this.events.onEnd()
  }

  /** Puts the row somewhere without a word to anybody. */
  correct(position: number): void {
    this.halt()
    this.moving = false
    this.position = position
    this.draw()
  }

  /** The compositor moves the row, so it stays smooth while pages are built; every frame tells how far it is. */
  animateTo(target: number, duration: number, easing: string): Promise<void> {
    if (target === this.position && !this.moving) return Promise.resolve()
    this.begin()
    const from = this.position
    const { track } = this
    if (!track || from === target || reducedMotion()) {
      this.moveTo(target)
      this.end()
      return Promise.resolve()
    }
    track.style.transform = transformOf(target)
    const frames = [{ transform: transformOf(from) }, { transform: transformOf(target) }]
    const animation = track.animate(frames, { duration, easing })
    return new Promise(resolve => {
      let frame = 0
      const follow = () => {
        const progress = animation.effect?.getComputedTiming().progress ?? 1
        this.position = from + (target - from) * progress
        this.events.onUpdate()
        frame = requestAnimationFrame(follow)
      }
      const stop = () => {
        this.halt = () => {}
        cancelAnimationFrame(frame)
        clearTimeout(timer)
        animation.cancel()
        this.draw()
        resolve()
      }
      // By the clock, since a web view in the background draws no frames.
      const timer = setTimeout(() => {
        stop()
        this.moveTo(target)
        this.end()
      }, duration)
      frame = requestAnimationFrame(follow)
      this.halt = stop
    })
  }

  /**
   * Only a row on its way says that it moves: Chromium would otherwise keep what it drew while the screen slid in, with
   * a gap at the edge.
   */
  private draw() {
    if (!this.track) return
    this.track.style.willChange = Number.isInteger(this.position) ? '' : 'transform'
    this.track.style.transform = transformOf(this.position)
  }
}

const transformOf = (position: number) => `translate3d(${-100 * position}%, 0, 0)`
