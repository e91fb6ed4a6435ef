import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { WordChoiceAnswerCache } from './model/cache/WordChoiceAnswerCache.ts'
import type { WordsAnswerCacheModel } from './model/cache/WordsAnswerCacheModel.ts'
import type { PhoneticData } from './model/PhoneticData.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import { partsOf, type SpellPage } from './quiz/SpellPage.ts'
import { type WordQuizOptions, WordQuizPage } from './quiz/WordQuizPage.ts'
import { WordSpellQuizState } from './quiz/WordSpellQuizState.tsx'
import { soundOfWord } from './utils/wordSound.ts'

interface PhoneticMode {
  part: 'listenAndSpellPhonetic' | 'readSpellPhonetic' | 'readPhoneticSpellWord'
  hint: string
  /** What is to be read; null when the phonetic part is to be heard. */
  promptOf: (word: WordDetailsModel, phonetic: PhoneticData) => string | null
  /** What is to be put together, with its parts between slashes. */
  answerOf: (word: WordDetailsModel, phonetic: PhoneticData) => string | null | undefined
}

const hearing: PhoneticMode = {
  part: 'listenAndSpellPhonetic',
  hint: '听一听，按顺序点出音标',
  promptOf: () => null,
  answerOf: (_, { phonetic }) => phonetic,
}

const modes: ReadonlyMap<WordExamType, PhoneticMode> = new Map([
  [WordExamType.wordListenSpellPhonetic, hearing],
  [
    WordExamType.wordReadSpellPhonetic,
    {
      part: 'readSpellPhonetic',
      hint: '看单词，按顺序点出音标',
      promptOf: ({ name }) => name ?? '',
      answerOf: hearing.answerOf,
    },
  ],
  [
    WordExamType.wordReadPhoneticSellWord,
    {
      part: 'readPhoneticSpellWord',
      hint: '看音标，按顺序点出整个单词',
      promptOf: (_, { phonetic }) => phonetic.replaceAll('/', ''),
      answerOf: ({ syllableJsonVo }) => syllableJsonVo?.syllable,
    },
  ],
])

/** The pupil puts the phonetic parts of words together, or the words from them. Always a homework. */
export class WordListenSpellPhoneticPage extends WordQuizPage {
  constructor(
    moduleKey: ModuleKey,
    words: readonly WordDetailsModel[],
    readonly examType: WordExamType,
    options: WordQuizOptions,
  ) {
    super(moduleKey, 2, words, options)
  }

  override createState() {
    return new _WordListenSpellPhoneticPageState()
  }
}

class _WordListenSpellPhoneticPageState extends WordSpellQuizState<WordListenSpellPhoneticPage> {
  protected override readonly emptyText = '暂无可练习音标'

  override get examType(): WordExamType {
    return this.widget.examType
  }

  private get mode(): PhoneticMode {
    return modes.get(this.examType) ?? hearing
  }

  protected override get hint(): string {
    return this.mode.hint
  }

  protected override answersIn(cache: WordsAnswerCacheModel): Map<string, WordChoiceAnswerCache> {
    const { part } = this.mode
    const answers = cache[part] ?? new Map()
    cache[part] = answers
    return answers
  }

  /** One for each phonetic part, in the accent in which the word is taught or else in the other one. */
  protected override pagesOf(word: WordDetailsModel): SpellPage[] {
    const { ukList, usList } = word.syllableJsonVo ?? {}
    const [own, other] = word.type === 0 ? [usList, ukList] : [ukList, usList]
    const { promptOf, answerOf } = this.mode
    return ((own?.length ? own : other) ?? []).flatMap((phonetic, index) =>
      phonetic.phonetic.trim()
        ? {
            word,
            key: `${word.id}_${index}`,
            parts: partsOf(answerOf(word, phonetic)),
            prompt: promptOf(word, phonetic),
            audio: phonetic.audioFile,
          }
        : [],
    )
  }

  protected override soundOf({ word, key, audio }: SpellPage): VLAudioItem {
    return soundOfWord(word, audio ?? null, { itemKey: key })
  }

  protected override get courseFlag(): number | null {
    return HomeworkType.wordGroup.value
  }

  /** Course tasks take all decimals. */
  protected override roundScore(score: number): number {
    return this.widget.courseTask ? score : super.roundScore(score)
  }

  /** Only what is right. */
  protected override isPageDone(index: number): boolean {
    const page = this._pageList[index]
    return page !== undefined && this.isRight(page)
  }

  protected override get isUntouched(): boolean {
    return ![...this.answerDataMap.values()].some(({ flag }) => flag)
  }

  /** A word is one, however many pages it has. */
  protected override get listedWords(): readonly WordDetailsModel[] {
    return [...new Set(this._currentWordList)]
  }

  protected override get remainingCount(): number {
    return this.listedWords.filter(({ answer }) => !answer).length
  }
}
