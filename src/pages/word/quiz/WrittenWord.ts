import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'

interface LetterBox {
  expected: string
  /** A new word of the phrase begins here. */
  leadingGap: boolean
}

/** An ellipsis has one box, in which a single dot stands for it, or the full stop of a Chinese keyboard. */
const plain = (letter: string) => VLString.toPlainLetters(letter.replace(/[…⋯。]/, '.'))

const wordsOf = (text: string | null) => text?.normalize().trim().split(/\s+/).filter(Boolean) ?? []

/** What a pupil writes of a word or phrase, one letter a box. Blanks have no boxes. */
export class WrittenWord {
  readonly boxes: readonly LetterBox[]
  private readonly letters: string[]
  private place = 0
  /** The pupil has chosen the box, so that its letter may be replaced. */
  private chosen = false

  constructor(name: string | null, answer: string | null = null) {
    this.boxes = wordsOf(name).flatMap((word, count) =>
      // What cannot be seen has no box.
      [...word].filter(plain).map((expected, index) => ({ expected, leadingGap: count > 0 && index === 0 })),
    )
    const given = [...wordsOf(answer).join('')]
    this.letters = this.boxes.map((_, index) => given[index] ?? '')
    this.place = Math.max(0, this.letters.indexOf(''))
  }

  /** The box for the next letter. */
  get cursor(): number {
    return this.place
  }

  get isFull(): boolean {
    return this.letters.every(letter => letter !== '')
  }

  get isRight(): boolean {
    return this.boxes.length > 0 && this.boxes.every((_, index) => this.isLetterRight(index))
  }

  /** With one blank between two words. */
  get text(): string {
    return this.boxes
      .map(({ leadingGap }, index) => `${leadingGap ? ' ' : ''}${this.letters[index]}`)
      .join('')
  }

  letterAt(index: number): string {
    return this.letters[index] ?? ''
  }

  isLetterRight(index: number): boolean {
    return plain(this.letterAt(index)) === plain(this.boxes[index]?.expected ?? '')
  }

  moveTo(index: number): void {
    this.place = index
    this.chosen = true
  }

  /** Letters for which no box is free are dropped. Answers how many are written. */
  type(text: string): number {
    let count = 0
    for (const letter of wordsOf(text).join('')) {
      if (this.place >= this.boxes.length || (this.letterAt(this.place) && !this.chosen)) break
      count += 1
      this.letters[this.place] = letter
      this.chosen = false
      const following = this.letters.indexOf('', this.place)
      const free = following < 0 ? this.letters.indexOf('') : following
      if (free >= 0) this.place = free
    }
    return count
  }

  /** Takes the letter at the cursor away, or the one before an empty box. */
  erase(): void {
    if (!this.letterAt(this.place) && this.place > 0) this.place -= 1
    if (this.place < this.letters.length) this.letters[this.place] = ''
  }
}
