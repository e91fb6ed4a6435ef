import { VLBriefTimer } from '@/plugins/base_kit/base/utils/VLBriefTimer.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'

/** How long a pupil has been at the questions of an exercise: from `start` to `stop`, but not while the app is hidden. */
export class AnswerClock {
  /** Of the runs that have ended, in milliseconds. */
  private spent = 0
  private run: VLBriefTimer | null = null
  private lifecycle: { unsubscribe(): void } | null = null

  /** `onHidden` keeps the time, since a hidden app may be closed at any moment. */
  constructor(private readonly onHidden: () => void = () => {}) {}

  get seconds(): number {
    return Math.floor((this.spent + (this.run?.milliseconds ?? 0)) / 1000)
  }

  /** The pupil is at the questions, even if the app is hidden just now. */
  get isStarted(): boolean {
    return this.lifecycle !== null
  }

  /** Adds the time of earlier visits. */
  add(seconds: number): void {
    this.spent += seconds * 1000
  }

  start(): void {
    this.lifecycle ??= AppLifecycle.changes.subscribe(state => {
      if (state === 'resumed') {
        this.run ??= new VLBriefTimer(new Date())
        return
      }
      this.endRun()
      this.onHidden()
    })
  }

  stop(): void {
    this.lifecycle?.unsubscribe()
    this.lifecycle = null
    this.endRun()
  }

  private endRun() {
    this.spent += this.run?.milliseconds ?? 0
    this.run = null
  }
}
