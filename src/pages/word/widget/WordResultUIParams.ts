/** What the rows of a list of words show. A screen spreads a preset and sets its own flags. */
export interface WordResultUIParams {
  /** The result is the word's score in place of a sign. */
  readonly showScore: boolean
  /** A word that was answered wrong shows how often. */
  readonly showWrongCount: boolean
  readonly showIndex: boolean
  /** For rows that lead on. */
  readonly showArrow: boolean
  /** The word is done once it has a result, whether or not it has been asked in the present round. */
  readonly doneByResult: boolean
  /** Every word is done. */
  readonly showContent: boolean
  /** For pupils who may not see their scores. */
  readonly hideScore: boolean
}

const common: WordResultUIParams = {
  showScore: false,
  showWrongCount: false,
  showIndex: true,
  showArrow: false,
  doneByResult: true,
  showContent: false,
  hideScore: false,
}

export const WordResultUIParams = {
  wordSelectionResultUIParams: { ...common, showWrongCount: true },
  wordReadingResultUIParams: { ...common, showScore: true },
  wordListenAndWriteResultUIParams: common,
} satisfies Record<string, WordResultUIParams>
