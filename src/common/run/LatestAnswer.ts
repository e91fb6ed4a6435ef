import { isJustHandedIn, keyOf } from './receipts.ts'

/** What was handed in last of a kind of exercise, for who opens it again before the server can show it. */
export class LatestAnswer<T> {
  private latest: { key: string; answer: T } | null = null

  keep(place: string | null, answer: T): void {
    this.latest = { key: keyOf(place), answer }
  }

  /** Null when the server's word counts. */
  of(place: string | null): T | null {
    return this.latest?.key === keyOf(place) && isJustHandedIn(place) ? this.latest.answer : null
  }
}
