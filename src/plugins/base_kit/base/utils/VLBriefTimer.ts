import type { Constructor } from '@/toolkit/mixin.ts'

/** One run of a stopwatch. */
export class VLBriefTimer {
  /** The phone's date can be changed meanwhile, this clock only runs on. */
  private readonly begin = performance.now()

  constructor(public beginDate: Date) {}

  /** Since the run began. */
  get milliseconds(): number {
    return Math.round(performance.now() - this.begin)
  }
}

export function VLBriefTimerMixin<T extends Constructor>(Base: T) {
  abstract class BriefTimed extends Base {
    /** Null while no run is open. */
    briefTimer: VLBriefTimer | null = null

    /** A second start without a stop begins anew. */
    startTimer(): void {
      this.briefTimer = new VLBriefTimer(new Date())
    }

    /** The milliseconds since the start; 0 without one. */
    stopTimer(): number {
      const time = this.briefTimer?.milliseconds ?? 0
      this.briefTimer = null
      return time
    }
  }
  return BriefTimed
}
