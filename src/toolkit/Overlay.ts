import type { ReactNode } from 'react'
import { ChangeNotifier } from './ChangeNotifier.ts'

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

export class Overlay extends ChangeNotifier {
  private entries: readonly OverlayEntry[] = []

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

  private change(entries: readonly OverlayEntry[]) {
    this.entries = entries
    this.notifyListeners()
  }
}
