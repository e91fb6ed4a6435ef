import { flagOf, homeworkWords, itemOf } from './homework.ts'
import { paperOf } from './papers/papers.ts'
import { textOfHomework } from './texts/texts.ts'
import { wordEntryOf } from './words/entry.ts'

type MaterialOf = (itemId: string, origin: string) => object

const papers: Record<string, string> = {
  'type-13': 'paper-all',
  'day5-writing': 'paper-short',
  'writing-long': 'paper-long',
}

const paperOfItem = (itemId: string, origin: string) => paperOf(papers[itemId] ?? 'paper-short', origin)

/** What an item is about, by its type. */
const materials: Record<number, MaterialOf> = {
  13: (itemId, origin) => ({ writtenTitleData: paperOfItem(itemId, origin)?.writtenTitleBaseList }),
  14: (itemId, origin) => ({ writtenGroupData: paperOfItem(itemId, origin) }),
  24: (itemId, origin) => ({ newReadingV2Data: textOfHomework(itemOf(itemId), origin) }),
}

const words: MaterialOf = (_, origin) => ({
  wordPhraseData: homeworkWords.map(id => wordEntryOf(id, origin)),
})

export const materialOfItem: MaterialOf = (itemId, origin) => ({
  itemId,
  ...(materials[Number(flagOf(itemId))] ?? words)(itemId, origin),
})
