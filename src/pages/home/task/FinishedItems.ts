import { delay, Subscription, take } from 'rxjs'
import { isJustHandedIn, noteKnown, noteReceipt, receiptsSettled } from '@/common/run/receipts.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { type ItemStatus, isFinished } from '@/publicModel/itemStatus.ts'
import { sendWordErrors } from './sendWordErrors.ts'

interface Item<T> {
  readonly id: string | null
  readonly status: ItemStatus
  readonly updateAt: string | null
  handedIn(): T
}

export interface FinishedOptions {
  skipFollowUp?: boolean
  /** The server may not have the answers, or sends them back. */
  isUnsure?: boolean
}

/** The exercise that was opened last, from whichever list: one may lie below another. */
let lastOpened: Pick<Item<unknown>, 'id' | 'updateAt'> | null = null

/** What the host has run, with its `updateAt` before. The pupil may leave the list before the server knows of it. */
const ofHost = new Map<string, string | null>()

/** Nobody can tell yet whether it is done: the server may send it back at once, which the host does not say. */
export const isOfHost = (id: string | null): boolean => ofHost.has(id ?? '')

/**
 * Exercises that the pupil has just finished, of which the list still shows the former status. Their word errors wait
 * until the server knows of it.
 */
export class FinishedItems<T extends Item<T>> {
  /** Those that may be older in the list than what the pupil has done, and whether that is sure. */
  private outdated = new Map<string, boolean>()
  /** Those whose word errors have been sent. */
  private readonly told = new Set<string>()
  /** Of the last load. */
  private items: readonly T[] = []
  private later = Subscription.EMPTY

  constructor(private readonly reload: () => Promise<void>) {}

  /** The given one, or else the one that was opened last: the host does not say which it has finished. */
  add(
    item: { id: string | null } | null,
    { skipFollowUp = false, isUnsure = false }: FinishedOptions = {},
  ): void {
    const id = item?.id || lastOpened?.id
    if (!id) return
    if (!item?.id) {
      noteReceipt(id)
      ofHost.set(id, lastOpened?.updateAt ?? null)
    }
    this.outdated.set(id, !isUnsure)
    if (skipFollowUp) this.told.add(id)
    else this.told.delete(id)
    if (isUnsure) return
    // A list that was late is asked once more, also for a pupil who has left it. One that is seen loads by itself before.
    this.later.unsubscribe()
    this.later = receiptsSettled
      .pipe(take(1), delay(1000))
      .subscribe(() => [...this.outdated.values()].includes(true) && void this.reload())
  }

  /** While some wait, not even a pupil who leaves ends the load that will tell of them. */
  get areWaiting(): boolean {
    return this.outdated.size > 0
  }

  /** To be called with what each load brings. */
  follow(items: readonly T[]): void {
    this.items = items
    const before = this.outdated
    this.outdated = new Map()
    for (const { id, status, updateAt } of items) {
      if (!id) continue
      if (isFinished(status)) {
        noteKnown(id)
        if (!this.told.has(id)) sendWordErrors(id)
        this.told.add(id)
      }
      // The server knows of it and sends it back at once, which the host does not say.
      else if (ofHost.has(id) && ofHost.get(id) !== updateAt) noteReceipt(id, { isUnsure: true })
      // An open one was sent back by the teacher, or the server's list is late: that shows when it is opened.
      else if (isJustHandedIn(id) || before.has(id)) this.outdated.set(id, isJustHandedIn(id))
    }
  }

  /** An item as the pupil knows it. */
  latest(item: T): T {
    return this.outdated.get(item.id ?? '') && !isFinished(item.status) ? item.handedIn() : item
  }

  /**
   * The item that a tap opens. Where the list is older than what the pupil has done, the server is asked first, or a
   * second attempt would replace the first one. Null when it does not answer.
   */
  async toOpen(item: T): Promise<T | null> {
    const latest = this.outdated.has(item.id ?? '') ? await this.ask(item) : item
    lastOpened = latest ?? lastOpened
    return latest
  }

  private async ask({ id }: T): Promise<T | null> {
    const { items } = this
    await GlobalLoading.during(this.reload())
    const item = items === this.items ? null : this.items.find(each => each.id === id)
    return item ? this.latest(item) : null
  }
}
