import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import { sessionEndedState } from '@/plugins/net/response/ResponseData.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { itemRequest } from './itemRequests.ts'
import { hasRestedSince } from './presence.ts'
import { isJustHandedIn } from './receipts.ts'
import type { KnownAnswers } from './sendOnce.ts'

type Item = TaskBadDetailsData | CourseTaskDetailsItem

/** An exercise that the pupil may do on several devices. */
export interface SharedExercise {
  /** As in `GivenAnswers`. */
  place: string
  known: KnownAnswers<number | string>
  /** Of an exercise that is all of its item. Else the result itself tells whether it is new. */
  item?: Item | null
}

interface OtherDeviceOptions {
  pupilId: string | undefined
  /** The time of what the pupil knew of the exercise on opening it. */
  openedWith: number
  /** Nothing is answered yet. */
  isNew: boolean
}

/** Names what the server has. Null for nothing, or for what is to be done again. */
type Version = string | null

const versionOfResult = (result: unknown): Version =>
  result == null ? null : VLString.convertMD5(String(result))
const versionOfItem = ({ finished, updateAt }: Item): Version => (finished ? (updateAt ?? '') : null)

/**
 * Knows whether an exercise was handed in from another device since its answers here were begun. The phone keeps with
 * them what the server had then.
 */
export class OtherDevice {
  private readonly key: string
  /** What the answers here may replace: the pupil knew of it when they were begun, or has said so. */
  private seen: readonly unknown[]
  /** The last results that have gone out from here, which the server may show late. */
  private own: readonly unknown[] = []
  private readonly recalled: Promise<void>
  /** What the server has said last, or is about to say. */
  private latest: { time: number; readonly version: Promise<Version> }
  private failedAt: number | null = null

  constructor(
    private readonly screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
    private readonly exercise: SharedExercise,
    { pupilId, openedWith, isNew }: OtherDeviceOptions,
  ) {
    const { place, known, item } = exercise
    this.key = `begun_answers_${pupilId}_${place}`
    const version = item ? versionOfItem(item) : versionOfResult(known.earlier)
    this.seen = [version]
    this.latest = { time: openedWith, version: Promise.resolve(version) }
    this.recalled = this.recall(isNew)
  }

  private async recall(isNew: boolean) {
    const { place, item } = this.exercise
    const { seen, own } = (await queryJson(this.key, asMap).catch(() => null)) ?? {}
    // Another device may well reach the same score again, but never at the same time.
    if (Array.isArray(own) && (!isNew || item || isJustHandedIn(place))) this.own = own
    if (Array.isArray(seen) && (!isNew || item)) this.seen = isNew ? [...seen, ...this.seen] : seen
    if (isNew || !seen) this.keep()
  }

  private keep() {
    const [seen, own] = [this.seen, this.own].map(list => list.slice(-4))
    void saveJson(this.key, { seen, own })
  }

  /** Asks the server where the pupil may have been away since its last word. */
  lookAround(): void {
    const { time } = this.latest
    if (!hasRestedSince(time)) return
    const { item, known } = this.exercise
    const version = item ? this.itemVersion(item) : known.ask().then(versionOfResult)
    const latest = { time: Date.now(), version: version.catch(unlessRefused) }
    this.latest = latest
    latest.version.catch(() => {
      // The next look asks again.
      latest.time = time
    })
  }

  private async itemVersion(item: Item): Promise<Version> {
    const courseTask = item instanceof CourseTaskDetailsItem ? item : null
    const request = Object.assign(itemRequest({ taskId: item.id, courseTask }), { showLoading: false })
    const { data } = await this.screen.postTask(request, { returnSuccessOnly: true })
    // What the server leaves out stays.
    return versionOfItem(TaskBadDetailsData.fromJson({ ...item.toJson(), ...asMap(data) }))
  }

  /**
   * After `lookAround`. Fails without a line, but not twice at once: answers go in also where the server never tells what
   * it has.
   */
  async hasHandedIn(): Promise<boolean> {
    try {
      await this.recalled
      const version = await this.latest.version
      const hasNews = version !== null && !this.seen.includes(version) && !(await this.isOwn(version))
      this.failedAt = null
      return hasNews
    } catch (error) {
      const hasFailedBefore = this.failedAt !== null && !hasRestedSince(this.failedAt)
      this.failedAt = Date.now()
      if (hasFailedBefore) return false
      throw error
    }
  }

  private async isOwn(version: Version): Promise<boolean> {
    const { item, known } = this.exercise
    if (!item) return this.own.includes(version)
    if (this.own.length === 0) return false
    const result = await known.ask().catch(unlessRefused)
    // Without a document nobody can tell.
    return result === null || this.own.includes(versionOfResult(result))
  }

  /** The pupil knows what the server has, and keeps it or sends a result of this device in its place. */
  async noteChoice(sent: number | string | null): Promise<void> {
    if (sent !== null) this.own = [...this.own, versionOfResult(sent)]
    this.seen = [...this.seen, await this.latest.version.catch(() => null)]
    this.keep()
  }
}

/** What the server does not want to tell holds nobody up. Who has to log in again can hand in afterwards. */
function unlessRefused(error: unknown): null {
  const isEnded = error instanceof ApiError && error.state === String(sessionEndedState)
  if (isEnded || error instanceof TransportError) throw error
  VLLog.w('OtherDevice', String(error))
  return null
}
