import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import type { MessageDialogOptions } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import { unlessRefused } from '@/plugins/net/error/unlessRefused.ts'
import { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { itemRequest } from './itemRequests.ts'
import { hasRestedSince } from './presence.ts'
import type { KnownAnswers } from './sendOnce.ts'

/** Milliseconds that somebody waits who was away for a moment. */
const patience = 3000

/** What the pupil is asked. */
export const replaceQuestion = {
  text: '这份练习已经在其他设备上提交过，要用这里的作答代替吗？如果不代替，这里的作答会丢失。',
  options: { confirmText: '代替', cancelText: '不代替', confirmButtonStyle: 'warning' },
} as const

/** The server takes answers, but does not tell in time what it has. */
const silentQuestion = {
  text: '暂时查不到这份练习是否在其他设备上提交过，仍要提交这里的作答吗？',
  options: { confirmText: '提交', cancelText: '取消' },
} as const

/** Puts a question to the pupil, and answers whether they confirm. */
type Ask = (text: string, options: MessageDialogOptions) => Promise<boolean>

type Item = TaskBadDetailsData | CourseTaskDetailsItem

/** An exercise that the pupil may do on several devices. */
export interface SharedExercise {
  /** As in `GivenAnswers`. */
  place: string
  known: KnownAnswers<number | string>
  /** Of an exercise that is all of its item. Else the result itself tells whether it is new. */
  item?: Item | null
  /** The result of the item that the pupil sees and goes on from. */
  shown?: string | null
}

interface OtherDeviceOptions {
  pupilId: string | undefined
  /** The time of what the pupil knew of the exercise. */
  knownSince: number
  /** Nothing is answered yet. */
  isNew: boolean
}

/** Names what the server has. Null for nothing, or for what is to be done again. */
type Version = string | null

/** What the phone keeps with the answers. */
interface Begun {
  /** The versions that they may replace: the pupil knew of them when beginning, or has said so. */
  readonly seen: readonly unknown[]
  /** The last results that have gone out from here, which the server may show late. */
  readonly own: readonly unknown[]
}

function readBegun(json: unknown): Begun | null {
  const { seen, own } = asMap(json) ?? {}
  return Array.isArray(seen) && Array.isArray(own) ? { seen, own } : null
}

/** What the server has said, or is about to say. */
interface Look {
  readonly time: number
  /** The version if it has come from another device, else null. */
  readonly news: Promise<Version>
  state: 'open' | 'told' | 'failed'
  /** The pupil was away long enough to do the exercise elsewhere, and the server has not told since. */
  isDoubtful: boolean
}

/** Who has to log in again hands in afterwards. */
function unlessLineFailed(error: unknown): null {
  if (error instanceof TransportError) return null
  throw error
}

const versionOfResult = (result: unknown): Version =>
  result == null ? null : VLString.convertMD5(String(result))
const versionOfItem = ({ finished, updateAt }: Item): Version => (finished ? (updateAt ?? '') : null)

/**
 * Knows whether an exercise was handed in from another device since its answers here were begun. The phone keeps with
 * them what the server had then.
 */
export class OtherDevice {
  private readonly key: string
  private seen: Begun['seen']
  private own: Begun['own'] = []
  /** What the pupil is asked about. */
  private news: Version = null
  private readonly recalled: Promise<void>
  private latest: Look

  constructor(
    private readonly screen: Pick<AppWidgetStateNetRequest, 'postTaskResponse'>,
    private readonly exercise: SharedExercise,
    { pupilId, knownSince, isNew }: OtherDeviceOptions,
  ) {
    const { place, known, item } = exercise
    this.key = `begun_answers_${pupilId}_${place}`
    const version = item ? versionOfItem(item) : versionOfResult(known.earlier)
    this.seen = [version]
    this.recalled = this.recall(isNew)
    this.latest = this.look(Promise.resolve(version), { time: knownSince, isDoubtful: !isNew })
  }

  private async recall(isNew: boolean) {
    const kept = await queryJson(this.key, readBegun).catch(() => null)
    if (kept && !isNew) {
      Object.assign(this, kept)
      return
    }
    if (kept && this.exercise.item) {
      this.seen = [...kept.seen, ...this.seen]
      this.own = kept.own
    } else if (kept) this.own = this.lateResults(kept)
    const { shown } = this.exercise
    if (isNew && shown) this.own = [...this.own, versionOfResult(shown)]
    this.keep()
  }

  /** Another device may well reach the same score again. So only those count that the list has yet to show. */
  private lateResults({ seen, own }: Begun): readonly unknown[] {
    const [shown] = this.seen
    // Else it shows something newer.
    const isLate = own.includes(shown) || seen.includes(shown)
    return isLate ? own.slice(own.lastIndexOf(shown) + 1) : []
  }

  private keep() {
    void saveJson(this.key, { seen: this.seen.slice(-4), own: this.own.slice(-4) })
  }

  /** Asks the server where the pupil may have been away since its last word. */
  lookAround(): void {
    const { time, state, isDoubtful } = this.latest
    if (state !== 'failed' && !hasRestedSince(time)) return
    const { item, known } = this.exercise
    const answer = item ? this.itemVersion(item) : known.ask().then(versionOfResult)
    this.latest = this.look(answer.catch(unlessRefused), {
      time: Date.now(),
      isDoubtful: (isDoubtful && state !== 'told') || hasRestedSince(time, 'long'),
    })
  }

  private look(version: Promise<Version>, when: Pick<Look, 'time' | 'isDoubtful'>): Look {
    const look: Look = { ...when, news: this.newsIn(version), state: 'open' }
    look.news.then(
      () => (look.state = 'told'),
      () => (look.state = 'failed'),
    )
    return look
  }

  private async itemVersion(item: Item): Promise<Version> {
    const courseTask = item instanceof CourseTaskDetailsItem ? item : null
    const request = Object.assign(itemRequest({ taskId: item.id, courseTask }), { showLoading: false })
    // The pupil has not asked for it, and hears of no refusal.
    const { data: reply } = await this.screen.postTaskResponse(request)
    const envelope = ResponseData.fromJson(reply ?? {})
    if (!envelope.isSuccess) throw ApiError.fromResponse(envelope)
    // What the server leaves out stays. Items of courses have the same fields for this.
    return versionOfItem(TaskBadDetailsData.fromJson({ ...item.toJson(), ...asMap(envelope.data) }))
  }

  /** After `lookAround`. Fails without a line where the pupil has been away for long. */
  async hasHandedIn(ask: Ask): Promise<boolean> {
    const { news: answer, isDoubtful } = this.latest
    // Who was away for a moment neither waits for a bad line nor hears of it.
    const news = await (isDoubtful
      ? answer.catch(error => this.unlessInsisting(error, ask))
      : inTime(answer, patience).catch(unlessLineFailed))
    this.news = this.seen.includes(news) ? null : news
    return this.news !== null
  }

  /** The pupil is asked once, and again only after a further rest. */
  private async unlessInsisting(error: unknown, ask: Ask): Promise<null> {
    const isSilent = error instanceof TransportError && error.kind === 'receiveTimeout'
    // It would lie over the question.
    if (isSilent) GlobalLoading.dismiss()
    if (!isSilent || !(await ask(silentQuestion.text, silentQuestion.options))) throw error
    this.latest.isDoubtful = false
    return null
  }

  /** The version, unless the answers here may replace it. */
  private async newsIn(answer: Promise<Version>): Promise<Version> {
    const [version] = await Promise.all([answer, this.recalled])
    const isKnown = version === null || this.seen.includes(version) || (await this.isOwn(version))
    return isKnown ? null : version
  }

  private async isOwn(version: Version): Promise<boolean> {
    const { item, known } = this.exercise
    if (!item) return this.own.includes(version)
    if (this.own.length === 0) return false
    const result = await known.ask().catch(unlessRefused)
    // Without a document nobody can tell.
    return result === null || this.own.includes(versionOfResult(result))
  }

  /** After `hasHandedIn`: the pupil keeps what the server has, or sends a result of this device. */
  noteChoice(sent: number | string | null): void {
    if (sent !== null) this.own = [...this.own, versionOfResult(sent)]
    if (this.news !== null) this.seen = [...this.seen, this.news]
    this.news = null
    this.keep()
  }
}
