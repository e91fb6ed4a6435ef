import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { BlankInfo } from './BlankInfo.tsx'

const spacesAroundMark = / *([',."!?:;]) */g
/** Between the words of a key to several blanks: "too to", "too … to". */
const gaps = /(?:\s|…|\.{3})+/
const endMarks = [' ', ',', '.', '!', '?']

/**
 * How a text is compared: capitals, accents, blanks, the signs of a Chinese keyboard and marks at the ends make no
 * difference. Of a text of marks alone, they are the answer.
 */
function normalize(text: string): string {
  const plain = VLString.toPlainLetters(text)
  const words = VLString.replaceNonEnglishPunctuations(plain).replaceAll(/\s+/g, ' ')
  const joined = words.replaceAll(spacesAroundMark, '$1')
  return VLString.trimStrings(joined, endMarks) || joined
}

/** What a share of the keywords is worth. */
function tierOf(rate: number): number {
  if (rate >= 1) return 0.75
  return rate >= 0.6 ? 0.5 : 0
}

/** How a pupil's text compares with the answer key. */
export class BlankFillResult {
  private constructor(
    readonly text: string,
    /** From 0 to 1. */
    readonly correctPartScoreRate: number,
  ) {}

  static get correct(): BlankFillResult {
    return new BlankFillResult('回答正确', 1)
  }

  static get incorrect(): BlankFillResult {
    return new BlankFillResult('回答错误', 0)
  }

  static get notFilled(): BlankFillResult {
    return new BlankFillResult('未作答', 0)
  }

  static correctPart(rate: number): BlankFillResult {
    return new BlankFillResult('回答不准确', rate)
  }

  static get correctPartHalf(): BlankFillResult {
    return BlankFillResult.correctPart(0.5)
  }

  equals(other: BlankFillResult | null | undefined): boolean {
    return this.text === other?.text
  }

  /** Grades one blank. `correctPartScoreRate` stands in for the rate that keywords earn. */
  static computedFillResult(
    answers: readonly string[],
    text: string | null | undefined,
    partAnswers: readonly string[] | null | undefined,
    { correctPartScoreRate }: { correctPartScoreRate?: number | null } = {},
  ): BlankFillResult {
    if (!text?.trim()) return BlankFillResult.notFilled
    const typed = normalize(text)
    if (answers.some(answer => normalize(answer) === typed)) return BlankFillResult.correct
    const keywords = (partAnswers ?? []).flatMap(answer => answer.split('/'))
    const tiers = keywords.map(keys => tierOf(BlankFillResult.hitRate(typed, normalize(keys))))
    const best = Math.max(0, ...tiers)
    return best > 0 ? BlankFillResult.correctPart(correctPartScoreRate ?? best) : BlankFillResult.incorrect
  }

  /** Grades a sentence: the words of each answer belong to the blanks one by one. Each blank keeps its result. */
  static computedFillsResult(
    answers: readonly string[],
    blanks: readonly BlankInfo[],
    partAnswers: readonly string[] | null | undefined,
  ): BlankFillResult {
    const [words, partWords] = [answers, partAnswers ?? []].map(list =>
      list.map(answer => answer.split(gaps).filter(Boolean)),
    )
    const wordsAt = (list: string[][] | undefined, index: number) =>
      (list ?? []).map(pieces => pieces[index]).filter(VLString.isNotEmpty)
    const results = blanks.map((blank, index) =>
      blank.getFillResult(wordsAt(words, index), wordsAt(partWords, index), { saveResult: true }),
    )
    if (!blanks.some(blank => VLString.isNotEmpty(blank.text))) return BlankFillResult.notFilled
    if (results.every(result => result.equals(BlankFillResult.correct))) return BlankFillResult.correct
    const rate = results.reduce((sum, result) => sum + result.correctPartScoreRate, 0) / results.length
    return rate > 0 ? BlankFillResult.correctPart(rate) : BlankFillResult.incorrect
  }

  /** The share of the keywords, joined by "&", that the text holds. Each takes its place in the text. */
  static hitRate(text: string, keys: string): number {
    const words = keys.split('&').flatMap(key => key.trim() || [])
    let rest = text
    const hits = words.filter(word => {
      const found = rest.includes(word)
      rest = rest.replace(word, () => '')
      return found
    })
    return words.length === 0 ? 0 : hits.length / words.length
  }
}
