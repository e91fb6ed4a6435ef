import { runInTurn } from '@/common/utils/runInTurn.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLBriefTimer } from '@/plugins/base_kit/base/utils/VLBriefTimer.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

const cacheKey = 'VLTimer_allTimerCache'

/**
 * How long a pupil has worked on one answer, over pauses and over several visits. Until the answer is handed
 * in, the host keeps the total under the timer's key. Times are milliseconds.
 */
export class VLTimer {
  totalTime = 0
  briefTimer: VLBriefTimer | null = null
  /** Stays true in a pause, so that the owner knows to start again. */
  isCounting = false
  private _resuming: Promise<void> = Promise.resolve()

  /** A timer without a key counts, but keeps nothing. */
  constructor(readonly timerKey: string | null) {}

  /** An open run begins anew, and its time is lost. */
  startTimer(): void {
    this.briefTimer = new VLBriefTimer(new Date())
    this.isCounting = true
    this._log('startCounting -')
  }

  /** Answers the total. With `endTimer` false it is only a pause. */
  stopTimer({ endTimer = true }: { endTimer?: boolean } = {}): number {
    this.totalTime += this.briefTimer?.milliseconds ?? 0
    this.briefTimer = null
    if (endTimer) this.isCounting = false
    this._log('stopTimer -')
    return this.totalTime
  }

  /** Adds the time of earlier visits. */
  async resumeTotalTime(): Promise<boolean> {
    if (!VLString.isNotEmpty(this.timerKey)) return false
    this._resuming = this._addEarlierTime(this.timerKey)
    await this._resuming
    return true
  }

  /** The total takes the place of the stored one, so it waits for that to be read. */
  async cacheTimer(): Promise<boolean> {
    const { timerKey } = this
    if (!VLString.isNotEmpty(timerKey)) return false
    await this._resuming
    this._log(`cacheTimer - timerKey: ${timerKey}`)
    return VLTimer._updateTimerCache(timerKey, this.totalTime)
  }

  async clearTimerCache(): Promise<boolean> {
    if (!VLString.isNotEmpty(this.timerKey)) return false
    return VLTimer._updateTimerCache(this.timerKey)
  }

  private static get _allTimerCache(): Promise<JsonMap | null> {
    return FlutterVLBaseMCPlugin.cacheGet(cacheKey, 'map')
  }

  private static async _timerCache(key: string): Promise<number | null> {
    const seconds = (await VLTimer._allTimerCache)?.[key]
    return typeof seconds === 'number' && seconds >= 0 ? VLDuration.seconds(seconds) : null
  }

  /** Without a time the key goes, and with the last key the whole entry. Answers whether the host has done it. */
  private static _updateTimerCache(key: string, totalTime: number | null = null): Promise<boolean> {
    const update = runInTurn(cacheKey, async () => {
      const { [key]: _, ...others } = (await VLTimer._allTimerCache) ?? {}
      const all = totalTime === null ? others : { ...others, [key]: VLDuration.vlSeconds(totalTime) }
      await FlutterVLBaseMCPlugin.cacheSet(cacheKey, Object.keys(all).length > 0 ? all : null)
      return true
    })
    return update.catch(error => {
      VLLog.w('VLTimer', String(error))
      return false
    })
  }

  private async _addEarlierTime(key: string) {
    const earlier = await VLTimer._timerCache(key).catch(() => null)
    if (earlier === null) return
    this.totalTime += earlier
    this._log(`resumeTotalTime - timerKey: ${key}`)
  }

  private _log(step: string) {
    VLLog.printLog(`VLTimer.${step} totalTime: ${(this.totalTime / 1000).toFixed(2)}`)
  }
}
