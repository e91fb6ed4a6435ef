/** Ends the listening after a while. It goes by the clock, since a hidden page counts slowly. */
export class SleepTimer {
  private end: number | null = null
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly onEnd: () => void) {}

  /** Null while it does not run. */
  get secondsLeft(): number | null {
    return this.end === null ? null : Math.max(0, Math.round((this.end - Date.now()) / 1000))
  }

  /** Takes the place of a time that runs. */
  start(seconds: number): void {
    this.stop()
    this.end = Date.now() + seconds * 1000
    this.timer = setTimeout(() => this.finish(), seconds * 1000)
  }

  stop(): void {
    clearTimeout(this.timer)
    this.end = null
  }

  /** For a hidden page, whose own timers may come a minute late. */
  check(): void {
    if (this.end !== null && Date.now() >= this.end) this.finish()
  }

  private finish() {
    this.stop()
    this.onEnd()
  }
}
