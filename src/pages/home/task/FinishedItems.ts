import { sendWordErrors } from './sendWordErrors.ts'

interface Item {
  readonly id: string | null
  readonly finished: boolean
}

interface FinishedOptions {
  skipFollowUp?: boolean
}

/** Exercises that the pupil has just finished. Their word errors wait until the server knows of it. */
export class FinishedItems<T extends Item> {
  /** The host does not say which item it has finished. */
  lastOpened: T | null = null
  private readonly waiting = new Set<string>()

  /** The given one, or else the one that was opened last. */
  add(item: { id: string | null } | null, { skipFollowUp = false }: FinishedOptions = {}): void {
    const id = item?.id || this.lastOpened?.id
    if (id && !skipFollowUp) this.waiting.add(id)
  }

  /** While some wait, not even a pupil who leaves ends the load that will tell of them. */
  get areWaiting(): boolean {
    return this.waiting.size > 0
  }

  /** Begins with a load. What it gives takes the items that the load has brought. */
  follow(): (items: readonly T[]) => void {
    const ids = [...this.waiting]
    return items => {
      for (const id of ids) {
        this.waiting.delete(id)
        if (items.some(item => item.id === id && item.finished)) sendWordErrors(id)
      }
    }
  }
}
