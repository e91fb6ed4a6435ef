import { delay, Subscription, take } from 'rxjs'
import { noteLoaded } from '@/common/run/presence.ts'
import { noteKnown, noteReceipt, receiptsSettled, wasSent, withReceipt } from '@/common/run/receipts.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { sendWordErrors } from './sendWordErrors.ts'

interface Item<T> {
  readonly id: string | null
  readonly finished: boolean
  readonly updateAt: string | null
  handedIn(): T
}

export interface FinishedOptions {
  skipFollowUp?: boolean
  /** The server may not have the answers, or sends them back. */
  isUnsure?: boolean
}

/** The exercise that was opened last, from whichever list: one may lie below another. */
let lastOpened: Omit<Item<unknown>, 'handedIn'> | null = null
/** What the host has run last, as it was before. */
let ofHost: Omit<Item<unknown>, 'handedIn'> | null = null

/** Exercises of a list that the pupil finishes. What follows waits until the server knows of it. */
export class FinishedItems<T extends Item<T>> {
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
      ofHost = lastOpened
    }
    if (skipFollowUp) this.told.add(id)
    else this.told.delete(id)
    if (isUnsure) return
    // A list that was late is asked again, also for a pupil who has left it. One that is seen loads by itself before.
    this.later.unsubscribe()
    this.later = receiptsSettled
      .pipe(take(2), delay(1000))
      .subscribe(() => this.areWaiting && void this.reload())
  }

  /** While some wait, not even a pupil who leaves ends the load that will tell of them. */
  get areWaiting(): boolean {
    return this.items.some(({ id, finished }) => wasSent(id) && !(finished && this.told.has(id ?? '')))
  }

  /** To be called with what each load brings. */
  follow(items: readonly T[]): void {
    this.items = items
    noteLoaded(items.map(({ id }) => id))
    for (const { id, finished, updateAt } of items) {
      if (!id) continue
      if (finished) {
        noteKnown(id)
        if (!this.told.has(id)) sendWordErrors(id)
        this.told.add(id)
      }
      // The server knows of it and sends it back at once, which the host does not say.
      else if (id === ofHost?.id && updateAt !== ofHost.updateAt) noteReceipt(id, { isUnsure: true })
    }
  }

  /**
   * The item that a tap opens. Where the list may be older than what the pupil has done, the server is asked first, or
   * a second attempt would replace the first one. Null when it does not answer.
   */
  async toOpen(item: T): Promise<T | null> {
    const latest = !item.finished && wasSent(item.id) ? await this.ask(item) : item
    lastOpened = latest ?? lastOpened
    return latest
  }

  private async ask({ id }: T): Promise<T | null> {
    const { items } = this
    await GlobalLoading.during(this.reload())
    const item = items === this.items ? null : this.items.find(each => each.id === id)
    return item ? withReceipt(item) : null
  }
}
