import type { ReactNode } from 'react'

/** One view shown above all routes until it is removed. */
export class OverlayEntry {
  private static count = 0
  readonly id = ++OverlayEntry.count
  private owner: Overlay | null = null

  constructor(readonly builder: () => ReactNode) {}

  insertedInto(overlay: Overlay | null): void {
    this.owner = overlay
  }

  remove(): void {
    this.owner?.remove(this)
  }
}

export class Overlay {
  private entries: readonly OverlayEntry[] = []
  private readonly listeners = new Set<() => void>()

  get snapshot(): readonly OverlayEntry[] {
    return this.entries
  }

  insert(entry: OverlayEntry): void {
    entry.insertedInto(this)
    this.change([...this.entries, entry])
  }

  remove(entry: OverlayEntry): void {
    entry.insertedInto(null)
    this.change(this.entries.filter(each => each !== entry))
  }

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  private change(entries: readonly OverlayEntry[]) {
    this.entries = entries
    for (const listener of this.listeners) listener()
  }
}
