import type { Constructor } from '@/toolkit/mixin.ts'

/** One run of a stopwatch. */
export class VLBriefTimer {
  constructor(public beginDate: Date) {}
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
      const begin = this.briefTimer?.beginDate.getTime()
      this.briefTimer = null
      return begin === undefined ? 0 : Date.now() - begin
    }
  }
  return BriefTimed
}
