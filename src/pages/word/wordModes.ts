import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import type { WordQuizOptions } from './quiz/WordQuizPage.ts'
import type { RunKind } from './run/RunKind.ts'

/** One practice of some words, from the screen that opens it. */
export interface WordRun extends WordQuizOptions {
  moduleKey: ModuleKey
  runKind: RunKind
  words: readonly WordDetailsModel[]
  type: WordExamType
  /** The source number of the pupil's mistakes. */
  category?: number | null
  /** The homework had been handed in before. */
  redo?: boolean
}

/** The screen of a practice, imported when it is needed. */
type WordMode = (run: WordRun) => Promise<BaseWidget>

const phoneticMode: WordMode = async run => {
  const { WordListenSpellPhoneticPage } = await import('./WordListenSpellPhoneticPage.ts')
  return new WordListenSpellPhoneticPage(run.moduleKey, run.words, run.type, run)
}

const readMode: WordMode = async run => {
  const { WordReadPage } = await import('./WordReadPage.tsx')
  return new WordReadPage(run.moduleKey, run.runKind, run.words, run.type, run)
}

/** What opens for each way of practising words. A way without a line opens nothing. */
export const wordModes: ReadonlyMap<WordExamType | null, WordMode> = new Map<WordExamType | null, WordMode>([
  [WordExamType.wordRead, readMode],
  [WordExamType.wordSymbols, readMode],
  [
    WordExamType.wordSelfCheck,
    async run => {
      const { WordSelfCheckPage } = await import('./WordSelfCheckPage.tsx')
      return new WordSelfCheckPage(run.moduleKey, run.wordUnit, run.moduleId)
    },
  ],
  [
    WordExamType.wordLookAndChoiceMeanings,
    async run => {
      const { WordLookAndChooseMeaningsPage } = await import('./WordLookAndChooseMeaningsPage.tsx')
      return new WordLookAndChooseMeaningsPage(run.moduleKey, run.runKind, run.words, run)
    },
  ],
  [
    WordExamType.wordLookAndChoice,
    async run => {
      const { WordLookAndChoicePage } = await import('./WordLookAndChoicePage.tsx')
      return new WordLookAndChoicePage(run.moduleKey, run.runKind, run.words, run)
    },
  ],
  [
    WordExamType.wordListenAndWrite,
    async run => {
      const { WordListenerAndWritePage } = await import('./WordListenerAndWritePage.tsx')
      return new WordListenerAndWritePage(run.moduleKey, run.runKind, run.words, run)
    },
  ],
  [
    WordExamType.wordListenAndChoiceMeanings,
    async run => {
      const { WordListenerAndChooseMeaningsPage } = await import('./WordListenerAndChooseMeaningsPage.tsx')
      return new WordListenerAndChooseMeaningsPage(run.moduleKey, run.runKind, run.words, run)
    },
  ],
  [
    WordExamType.wordListenSpellWord,
    async run => {
      const { WordListenSpellWordPage } = await import('./WordListenSpellWordPage.ts')
      return new WordListenSpellWordPage(run.moduleKey, run.runKind, run.words, run)
    },
  ],
  [WordExamType.wordListenSpellPhonetic, phoneticMode],
  [WordExamType.wordReadSpellPhonetic, phoneticMode],
  [WordExamType.wordReadPhoneticSellWord, phoneticMode],
])

/** Opens a practice, and gives what it closes with. */
export async function openWordRun(context: BuildContext, run: WordRun): Promise<unknown> {
  const mode = wordModes.get(run.type)
  if (!mode) return null
  const load = (words: WordRun['words']) => mode({ ...run, words, again: load })
  return openScreen(context, () => load(run.words))
}
