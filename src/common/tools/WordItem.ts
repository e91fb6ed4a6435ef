interface WordItemFields {
  path?: string | null
  md5Value?: string | null
  wordId?: string | null
  wordName?: string | null
}

/** A word's pronunciation, of which the host keeps a copy. */
export class WordItem {
  readonly path: string | null
  readonly md5Value: string | null
  readonly wordId: string | null
  readonly wordName: string | null

  constructor({ path = null, md5Value = null, wordId = null, wordName = null }: WordItemFields) {
    this.path = path
    this.md5Value = md5Value
    this.wordId = wordId
    this.wordName = wordName
  }

  toJson() {
    const { path, md5Value, wordId, wordName } = this
    return { path, md5Value, wordId, wordName }
  }
}
