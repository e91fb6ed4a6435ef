import type { ReactNode } from 'react'
import { playSound } from '@/common/tools/playSound.ts'
import type { VLAudioItemChanged } from '@/common/tools/VLAudioItemChanged.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { WordChoiceAnswerCache } from './model/cache/WordChoiceAnswerCache.ts'
import type { WordsAnswerCacheModel } from './model/cache/WordsAnswerCacheModel.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import { WordChoiceQuizState } from './quiz/WordChoiceQuizState.ts'
import { WordListenerAndChooseMeaningsItem } from './quiz/WordListenerAndChooseMeaningsItem.tsx'
import { WordQuizPage } from './quiz/WordQuizPage.ts'
import { pronunciationOf } from './utils/wordSound.ts'

/** How often a word is heard when it comes up, and the pause in between in milliseconds. */
const plays = 2
const pause = 500

/** The pupil hears a word and chooses its meaning. */
export class WordListenerAndChooseMeaningsPage extends WordQuizPage {
  override createState() {
    return new _WordListenerAndChooseMeaningsPageState()
  }
}

class _WordListenerAndChooseMeaningsPageState extends WordChoiceQuizState {
  override readonly examType = WordExamType.wordListenAndChoiceMeanings
  protected override readonly pageName = PageName.chooseWordForListen
  private _replayCount = 0
  /** The word that is still to be heard by itself. */
  private _autoReplay: WordDetailsModel | null = null

  protected override answersIn(cache: WordsAnswerCacheModel): Map<string, WordChoiceAnswerCache> {
    cache.listenAndChooseMeaning ??= new Map()
    return cache.listenAndChooseMeaning
  }

  override initState(): void {
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(change => void this._replay(change))
    this.vlAddStreamSubscription('player', changes)
    super.initState()
  }

  protected override onWordShown(word: WordDetailsModel): void {
    this._replayCount = 0
    this._autoReplay = word
    void this._playWord(word)
  }

  protected override async takeAnswer(
    ...answer: Parameters<WordChoiceQuizState['takeAnswer']>
  ): Promise<void> {
    this._autoReplay = null
    await super.takeAnswer(...answer)
  }

  protected override buildItem(word: WordDetailsModel): ReactNode {
    return (
      <WordListenerAndChooseMeaningsItem
        moduleKey={this.widget.moduleKey}
        word={word}
        onChosen={option => this.onAnswered(word, option)}
      />
    )
  }

  override dispose(): void {
    void VLAudioPlayer.stop()
    super.dispose()
  }

  private async _replay({ item, type, value }: VLAudioItemChanged) {
    const word = this._autoReplay
    if (!word || type !== 'PlayerState' || value !== 'completed' || item.itemKey !== word.id) return
    this._replayCount += 1
    if (this._replayCount >= plays) return
    await new Promise(resolve => setTimeout(resolve, pause))
    if (this.mounted && this._autoReplay === word) await this._playWord(word)
  }

  private _playWord(word: WordDetailsModel): Promise<number> {
    return playSound(pronunciationOf(word, 1), this.widget.moduleKey, text =>
      this.showMessageDialogSingle(text),
    )
  }
}
