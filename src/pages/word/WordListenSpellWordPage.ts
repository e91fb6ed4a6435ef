import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { WordChoiceAnswerCache } from './model/cache/WordChoiceAnswerCache.ts'
import type { WordsAnswerCacheModel } from './model/cache/WordsAnswerCacheModel.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import { partsOf, type SpellPage } from './quiz/SpellPage.ts'
import { WordQuizPage } from './quiz/WordQuizPage.ts'
import { WordSpellQuizState } from './quiz/WordSpellQuizState.tsx'
import { pronunciationOf } from './utils/wordSound.ts'

/** The pupil hears a word and puts it together from its syllables. */
export class WordListenSpellWordPage extends WordQuizPage {
  override createState() {
    return new _WordListenSpellWordPageState()
  }
}

class _WordListenSpellWordPageState extends WordSpellQuizState {
  override readonly examType = WordExamType.wordListenSpellWord
  protected override readonly hint = '听一听，按顺序点出单词'
  protected override readonly emptyText = '暂无可练习单词'

  protected override answersIn(cache: WordsAnswerCacheModel): Map<string, WordChoiceAnswerCache> {
    cache.listenAndSpellWord ??= new Map()
    return cache.listenAndSpellWord
  }

  /** Only the last visit counts. */
  protected override earlierTime(): number {
    return 0
  }

  /** Also the words that are right already. */
  protected override pagesAfter(pages: readonly SpellPage[]): readonly SpellPage[] {
    return pages
  }

  protected override pagesOf(word: WordDetailsModel): SpellPage[] {
    return [{ word, key: word.id ?? '', parts: partsOf(word.syllableJsonVo?.syllable), prompt: null }]
  }

  /** As the word is taught, or else in the other accent. */
  protected override soundOf({ word }: SpellPage): VLAudioItem {
    const [own, other] = word.type === 0 ? ([0, 1] as const) : ([1, 0] as const)
    const sound = pronunciationOf(word, own)
    return sound.url ? sound : pronunciationOf(word, other)
  }
}
