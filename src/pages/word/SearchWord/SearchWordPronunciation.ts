export type SearchWordPronunciationType = 'UK' | 'USA'

/** How a word is spoken in one of the two countries. */
export class SearchWordPronunciation {
  constructor(
    readonly type: SearchWordPronunciationType,
    readonly soundMark: string | null,
    /** The address of the sound. */
    readonly pronunciation: string | null,
  ) {}

  get pronunciationTypeName(): string {
    return this.type === 'UK' ? '英' : '美'
  }
}
