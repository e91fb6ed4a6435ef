import type { JsonMap } from '@/platform/json.ts'

/** A word of a sentence that the pupil puts together. */
export class WordSelect {
  constructor(
    readonly word: string,
    /** It has a place in the sentence. */
    public select = false,
    /** That place is the right one. */
    public answer = false,
  ) {}

  copyWith(): WordSelect {
    return new WordSelect(this.word, this.select)
  }

  toJson(): JsonMap {
    const { word, select } = this
    return { word, select }
  }
}
