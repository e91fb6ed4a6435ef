import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import { sessionEndedState } from '@/plugins/net/response/ResponseData.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { itemNow } from './itemRequests.ts'
import { hasRestedSince, lastLoad } from './presence.ts'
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

/** Names what the server has. Null for nothing, or for what is to be done again. */
type Version = string | null

const versionOfResult = (result: unknown): Version =>
  result == null ? null : VLString.convertMD5(String(result))
const versionOfItem = ({ finished, updateAt }: Item): Version => (finished ? (updateAt ?? '') : null)

/** When it was known last that nothing has come from another device, by exercise. */
const sureAt = new Map<string, number>()

/**
 * Knows whether an exercise was handed in from another device since its answers here were begun. The phone keeps with
 * them what the server had then.
 */
export class OtherDevice {
  private readonly key: string
  /** What the server has, as far as it is known here. */
  private latest: Version
  /** What the answers here may replace. */
  private before: Version
  /** The last results that have gone out from here, which the server may show late. */
  private own: readonly unknown[] = []
  private readonly recalled: Promise<void>
  private looking: Promise<void> | null = null
  private hasFailed = false

  constructor(
    private readonly screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
    pupilId: string | undefined,
    private readonly exercise: SharedExercise,
    { isNew }: { isNew: boolean },
  ) {
    const { place, known, item } = exercise
    this.key = `begun_answers_${pupilId}_${place}`
    this.latest = item ? versionOfItem(item) : versionOfResult(known.earlier)
    this.before = this.latest
    if (isNew || !sureAt.has(this.key)) sureAt.set(this.key, lastLoad())
    this.recalled = this.recall(isNew)
  }

  private async recall(isNew: boolean) {
    const kept = await queryJson(this.key, asMap).catch(() => null)
    if (Array.isArray(kept?.own)) this.own = kept.own
    if (isNew || !kept) this.keep()
    else this.before = typeof kept.before === 'string' ? kept.before : null
  }

  private keep() {
    const { before, own } = this
    void saveJson(this.key, { before, own })
  }

  private get hasNews(): boolean {
    return this.latest !== null && this.latest !== this.before
  }

  /** Asks the server, unless the pupil has been here all the time. Fails without a line. */
  async look(): Promise<void> {
    if (!this.looking && !hasRestedSince(sureAt.get(this.key) ?? 0)) return
    this.looking ??= this.ask().finally(() => {
      this.looking = null
    })
    await this.looking
  }

  private async ask() {
    const { item, known } = this.exercise
    const time = Date.now()
    try {
      this.latest = item ? versionOfItem(await this.itemNow(item)) : versionOfResult(await known.ask())
      if (!this.hasNews) sureAt.set(this.key, time)
    } catch (error) {
      failWithoutLine(error)
    }
  }

  private itemNow(item: Item): Promise<Item> {
    const courseTask = item instanceof CourseTaskDetailsItem ? item : null
    return itemNow(this.screen, { taskId: item.id, courseTask }, { showLoading: false })
  }

  /** Fails without a line, but only once: answers go in also where the server never tells. */
  async hasHandedIn(): Promise<boolean> {
    try {
      await this.recalled
      await this.look()
      return this.hasNews && !(await this.isOwn())
    } catch (error) {
      if (this.hasFailed) return false
      this.hasFailed = true
      throw error
    }
  }

  private async isOwn(): Promise<boolean> {
    const { item, known } = this.exercise
    if (!item) return this.own.includes(this.latest)
    if (this.own.length === 0) return false
    const result = await known.ask().catch(failWithoutLine)
    return this.own.includes(versionOfResult(result))
  }

  /** A result goes out from here, in place of what the server has. */
  noteSent(result: number | string): void {
    this.before = this.latest
    this.own = [...this.own.slice(-3), versionOfResult(result)]
    this.keep()
  }
}

/** What the server refuses to tell holds nobody up. Who has to log in again can hand in afterwards. */
function failWithoutLine(error: unknown): null {
  const isEnded = error instanceof ApiError && error.state === String(sessionEndedState)
  if (isEnded || error instanceof TransportError) throw error
  VLLog.w('OtherDevice', String(error))
  return null
}
