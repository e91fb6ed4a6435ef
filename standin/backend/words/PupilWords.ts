import type { Call } from '../Backend.ts'
import { timeText } from '../orders.ts'
import { type Word, words } from './words.ts'

const hour = 60 * 60_000

/** What one pupil has collected on one phone. */
export class PupilWords {
  private static readonly known = new Map<string, PupilWords>()
  /** When each strange word was added, in milliseconds. Three a day to begin with. */
  private readonly strange = new Map<Word, number>(
    words.slice(-28).map((word, index) => [word, Date.now() - (index * 8 + 2) * hour]),
  )
  private readonly groups = new Map<string, number>()

  static of({ headers, pupil }: Call): PupilWords {
    const key = `${headers.udid} ${pupil?.id}`
    const found = PupilWords.known.get(key) ?? new PupilWords()
    PupilWords.known.set(key, found)
    return found
  }

  get strangeWords(): { word: Word; createAt: string }[] {
    return [...this.strange]
      .sort(([, one], [, other]) => other - one)
      .map(([word, time]) => ({ word, createAt: timeText(time) }))
  }

  isStrange(word: Word): boolean {
    return this.strange.has(word)
  }

  collect(word: Word): void {
    this.strange.set(word, Date.now())
  }

  forget(word: Word): void {
    this.strange.delete(word)
  }

  /** The next few of the words for another practice; after the last one it begins anew. */
  nextGroup(name: string, all: readonly Word[], size: number): Word[] {
    const start = this.groups.get(name) ?? 0
    const group = all.slice(start, start + size)
    this.groups.set(name, start + size >= all.length ? 0 : start + size)
    return group
  }
}
