import type { ReadingData } from '../model/ReadingData.ts'
import type { Sentences } from '../model/Sentences.ts'
import { type TextPracticeOptions, TextPracticePage } from './TextPracticePage.ts'

export interface SentencePageOptions extends TextPracticeOptions {
  title?: string | null
}

/** A practice with the sentences of a text, in homework or outside. */
export abstract class SentencePage extends TextPracticePage {
  readonly title: string | null

  /** The text, where the sentences are those of one. */
  abstract readonly text: ReadingData | null

  constructor(
    readonly sentences: readonly Sentences[],
    { title, ...options }: SentencePageOptions,
  ) {
    super(options)
    this.title = title ?? null
  }

  protected override get questions() {
    return this.sentences
  }

  /** The sound of all sentences. */
  get audioUrl(): string | null {
    return this.text?.audioUrl ?? null
  }

  /** Where the phone keeps the answer to a sentence outside homework. */
  storageKey(sentence: Sentences): string {
    return this.text?.sentenceCacheKey(sentence, this.answerId, this.practiceType) ?? ''
  }
}
