/** The answer to one word as a practice outside homework sends it. */
export class WordAnswerData {
  constructor(
    readonly wordId: string | null,
    readonly score: number | null,
    /** The address of the recording, or the answer as a JSON text. */
    readonly info: string | null,
    readonly wrongNum: number,
  ) {}

  toJson() {
    const { wordId, score, info, wrongNum } = this
    return { wordId, score, info, wrongNum }
  }
}
