import { isJustHandedIn } from '@/common/run/receipts.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { handedIn, type ItemStatus, isFinished } from '@/publicModel/itemStatus.ts'
import { sendWordErrors } from './sendWordErrors.ts'

interface Item<T> {
  readonly id: string | null
  readonly status: ItemStatus
  handedIn(): T
}

interface FinishedOptions {
  skipFollowUp?: boolean
  /** The server may not have the answers, or sends them back. */
  isUnsure?: boolean
}

/**
 * Exercises that the pupil has just finished, of which the list still shows the former status. Their word errors wait
 * until the server knows of it.
 */
export class FinishedItems<T extends Item<T>> {
  /** The host does not say which item it has finished. */
  private lastOpened: T | null = null
  private readonly waiting = new Set<string>()
  /** Those that may be older in the list than what the pupil has done, and whether that is sure. */
  private readonly outdated = new Map<string, boolean>()
  private loadCount = 0

  /** `reload` asks the server, and gives what the list has then. */
  constructor(private readonly reload: () => Promise<readonly T[]>) {}

  /** The given one, or else the one that was opened last. */
  add(
    item: { id: string | null } | null,
    { skipFollowUp = false, isUnsure = false }: FinishedOptions = {},
  ): void {
    const id = item?.id || this.lastOpened?.id
    if (!id) return
    this.outdated.set(id, !isUnsure)
    if (!skipFollowUp) this.waiting.add(id)
  }

  /** While some wait, not even a pupil who leaves ends the load that will tell of them. */
  get areWaiting(): boolean {
    return this.waiting.size > 0
  }

  /** Begins with a load. What it gives takes the items that the load has brought. */
  follow(): (items: readonly T[]) => void {
    const ids = [...this.waiting]
    const outdated = [...this.outdated.keys()]
    return items => {
      this.loadCount += 1
      for (const id of outdated) {
        // An open one was sent back by the teacher, or the server's list is late: that shows when it is opened.
        if (items.some(item => item.id === id && !isFinished(item.status)))
          this.outdated.set(id, isJustHandedIn(id))
        else this.outdated.delete(id)
      }
      for (const { id, status } of items) {
        if (id && !isFinished(status) && isJustHandedIn(id)) this.outdated.set(id, true)
      }
      for (const id of ids) {
        this.waiting.delete(id)
        if (items.some(item => item.id === id && isFinished(item.status))) sendWordErrors(id)
      }
    }
  }

  /** Where an item stands, as the pupil knows it. */
  statusOf({ id, status }: T): ItemStatus {
    return this.outdated.get(id ?? '') && !isFinished(status) ? handedIn : status
  }

  /**
   * The item that a tap opens. Where the list is older than what the pupil has done, the server is asked first, or a
   * second attempt would replace the first one. Null when it does not answer.
   */
  async toOpen(item: T): Promise<T | null> {
    const latest = this.outdated.has(item.id ?? '') ? await this.ask(item) : item
    this.lastOpened = latest ?? this.lastOpened
    return latest
  }

  private async ask({ id }: T): Promise<T | null> {
    const release = GlobalLoading.show()
    try {
      const { loadCount } = this
      const items = await this.reload()
      const item = loadCount === this.loadCount ? null : items.find(each => each.id === id)
      if (!item) return null
      return isFinished(item.status) || !isJustHandedIn(id) ? item : item.handedIn()
    } finally {
      release()
    }
  }
}
