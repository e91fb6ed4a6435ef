import { flagOf, itemOf } from './homework.ts'
import { listeningMaterial } from './listening/materials.ts'
import { practicesOf } from './listening/practices.ts'
import { paperOf } from './papers/papers.ts'
import { filmsOf, planOf } from './phonetics/lessons.ts'
import { symbolOf } from './phonetics/symbols.ts'
import { homeworkWords } from './taskGroups.ts'
import { readingText, textOfItem } from './texts/texts.ts'
import { wordEntryOf } from './words/entry.ts'

type MaterialOf = (itemId: string, origin: string) => object

const papers: Record<string, string> = {
  'type-13': 'paper-all',
  'day5-writing': 'paper-short',
  'writing-long': 'paper-long',
}

const paperOfItem = (itemId: string, origin: string) => paperOf(papers[itemId] ?? 'paper-short', origin)

/** Of those with a few words, the one that fits the item. */
const symbols: Record<string, string> = { 'type-2': 'symbol-2-3', 'symbols-once': 'symbol-3-5' }

/** What an item is about, by its type. */
const materials: Record<number, MaterialOf> = {
  2: (itemId, origin) => ({ pronunciationData: [symbolOf(symbols[itemId] ?? 'symbol-4-7', origin)] }),
  13: (itemId, origin) => ({ writtenTitleData: paperOfItem(itemId, origin)?.writtenTitleBaseList }),
  14: (itemId, origin) => ({ writtenGroupData: paperOfItem(itemId, origin) }),
  24: (itemId, origin) => {
    const { textId, wordIds } = textOfItem(itemOf(itemId))
    const wordData = wordIds.map(id => wordEntryOf(id, origin))
    return { newReadingV2Data: { readingData: readingText(textId, origin), wordData } }
  },
  25: (itemId, origin) => ({ videoMaterialData: filmsOf(itemId, origin) }),
  26: (itemId, origin) => ({ paperQuestionData: planOf(itemId, origin) }),
  27: (itemId, origin) => ({ listenReadMaterialData: listeningMaterial(itemOf(itemId)?.materialId, origin) }),
  30: (itemId, origin) => ({
    listenReadMaterialPracticeData: {
      ...listeningMaterial(itemOf(itemId)?.materialId, origin),
      materialList: practicesOf(itemId),
    },
  }),
}

const words: MaterialOf = (_, origin) => ({
  wordPhraseData: homeworkWords.map(id => wordEntryOf(id, origin)),
})

export const materialOfItem: MaterialOf = (itemId, origin) => ({
  itemId,
  ...(materials[Number(flagOf(itemId))] ?? words)(itemId, origin),
})
