/** Ends the listening after a while. It goes by the clock, since a hidden page counts slowly. */
export class SleepTimer {
  private end: number | null = null
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly onEnd: () => void) {}

  /** Null when no time was set; 0 once it is over. */
  get secondsLeft(): number | null {
    return this.end === null ? null : Math.max(0, Math.round((this.end - Date.now()) / 1000))
  }

  start(seconds: number | null): void {
    this.stop()
    this.end = seconds === null ? null : Date.now() + seconds * 1000
    if (seconds !== null && seconds > 0) this.timer = setTimeout(this.onEnd, seconds * 1000)
  }

  stop(): void {
    clearTimeout(this.timer)
  }
}
