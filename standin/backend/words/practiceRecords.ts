import type { Call } from '../Backend.ts'
import { savedAnswers } from '../savedAnswers.ts'
import type { Word } from './words.ts'

/** The columns of the record, by the numbers of the ways of practising. */
const columns: Record<number, string> = {
  1: 'reading',
  2: 'paraphraseChoice',
  3: 'wordChoice',
  4: 'wordSpell',
  5: 'readingPron',
  6: 'listenParaphraseChoice',
}

const isRead = (type: number) => type === 1 || type === 5

type Results = Record<string, number>

/** The last result of each word in each way of practising, by the ids of the words. */
function resultsOf({ headers, pupil }: Call): Map<string, Results> {
  const results = new Map<string, Results>()
  for (const [name, answer] of Object.entries(savedAnswers(headers.udid, pupil?.id))) {
    const { type, wordAnswerList } = Object(answer.t)
    const column = columns[type]
    if (!name.startsWith('practice') || !column) continue
    for (const { wordId, score, wrongNum } of wordAnswerList ?? []) {
      results.set(wordId, { ...results.get(wordId), [column]: isRead(type) ? score : wrongNum })
    }
  }
  return results
}

/** A page of the words with their results. Those without a result in the column to sort by come last. */
export function practicePage(call: Call, words: readonly Word[]) {
  const { practiceType, orderSort, page, pageSize, studentId } = call.data
  const results = resultsOf(call)
  const column = columns[Number(practiceType)] ?? 'reading'
  const direction = orderSort === true ? 1 : -1
  const rows = words.map(({ id, name }) => ({ wordId: id, wordName: name, studentId, ...results.get(id) }))
  const orderOf = (row: object) => {
    const value = Reflect.get(row, column)
    return typeof value === 'number' ? value * direction : Number.POSITIVE_INFINITY
  }
  rows.sort((one, other) => (orderOf(one) < orderOf(other) ? -1 : orderOf(one) > orderOf(other) ? 1 : 0))
  const [number, size] = [Number(page), Number(pageSize)]
  return { total: rows.length, pageContents: rows.slice((number - 1) * size, number * size) }
}
