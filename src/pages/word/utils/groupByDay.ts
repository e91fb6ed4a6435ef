import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import type { PageContents } from '../model/PageContents.ts'

export interface WordGroup {
  /** Stands above the words; null for words that need no heading. */
  day: string | null
  words: readonly PageContents[]
}

/** The words by the day on which they were added. One without a date goes with the word before it. */
export function groupByDay(words: readonly PageContents[]): WordGroup[] {
  const groups = new Map<string | null, PageContents[]>()
  let day: string | null = null
  for (const word of words) {
    const date = parseDate(word.createAt ?? word.updateAt ?? '')
    if (date) day = DateUtil.formatDate(date, 'yyyy/MM/dd')
    const ofDay = groups.get(day)
    if (ofDay) ofDay.push(word)
    else groups.set(day, [word])
  }
  return [...groups].map(([each, ofDay]) => ({ day: each, words: ofDay }))
}
