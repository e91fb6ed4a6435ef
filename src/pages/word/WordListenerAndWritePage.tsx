import type { ReactNode } from 'react'
import { playSound } from '@/common/tools/playSound.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { LetterField } from '@/common/widgets/question/LetterField.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { WordMaterial } from '@/pages/enum/WordMaterial.ts'
import type { JsonMap } from '@/platform/json.ts'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import type { WordsAnswerCacheModel } from './model/cache/WordsAnswerCacheModel.ts'
import { WordWritingAnswerCache } from './model/cache/WordWritingAnswerCache.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import { WordQuizPage } from './quiz/WordQuizPage.ts'
import { WordQuizPageState } from './quiz/WordQuizPageState.ts'
import { WordWriteItem } from './quiz/WordWriteItem.tsx'
import { WrittenWord } from './quiz/WrittenWord.ts'
import { type Accent, pronunciationOf } from './utils/wordSound.ts'
import { WordResultUIParams } from './widget/WordResultUIParams.ts'

/** Before a word is heard by itself and the keyboard opens, in milliseconds. */
const pause = 500

/** What the pupil has on the page of a word. It stays while they look at another one. */
interface Sheet {
  written: WrittenWord
  accent: Accent
  /** How often the word is still to be heard by itself. */
  autoPlays: number
}

/** The pupil hears a word and writes it. Each word is asked once. */
export class WordListenerAndWritePage extends WordQuizPage {
  override createState() {
    return new _WordListenerAndWritePagePageState()
  }
}

class _WordListenerAndWritePagePageState extends WordQuizPageState<WordWritingAnswerCache> {
  override readonly examType = WordExamType.wordListenAndWrite
  protected override readonly pageName = PageName.spellWordForListen
  private readonly _focusNode = new FocusNode()
  private readonly _sheets = new Map<WordDetailsModel, Sheet>()

  protected override get rowParams(): WordResultUIParams {
    return WordResultUIParams.wordListenAndWriteResultUIParams
  }

  protected override answersIn(cache: WordsAnswerCacheModel): Map<string, WordWritingAnswerCache> {
    cache.listenAndWriteWord ??= new Map()
    return cache.listenAndWriteWord
  }

  protected override newAnswer(): WordWritingAnswerCache {
    return new WordWritingAnswerCache()
  }

  protected override isComplete(): boolean {
    return this.begunWords.length === this.widget.words.length
  }

  protected override _resetCurrentWordList(): void {
    this._currentWordList = this.widget.words
  }

  protected override explains({ materialType }: WordDetailsModel): boolean {
    return materialType === WordMaterial.word
  }

  protected override infoOfAnswer(answer: WordWritingAnswerCache): JsonMap {
    return { ...super.infoOfAnswer(answer), answerText: answer.answer }
  }

  protected override infoOfWord({ name }: WordDetailsModel): string | null {
    return name
  }

  override initState(): void {
    this._focusNode.addListener(() => this.setState())
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      const word = this._askedWord
      if (type === 'PlayerState' && value === 'completed' && word && item.itemKey === word.id)
        void this.autoPlay(word)
    })
    this.vlAddStreamSubscription('player', changes)
    super.initState()
  }

  override didChangeDependencies(): void {
    super.didChangeDependencies()
    const { navigator, route } = this.context
    // Whatever lay over the page has taken the keyboard.
    const unsubscribe = navigator.subscribe(() => {
      if (route?.isCurrent) this.bindingFirstFrame(() => this._requestFocus())
    })
    this.vlAddStreamSubscription('navigator', { unsubscribe })
  }

  protected override onWordShown(word: WordDetailsModel): void {
    if (word.isDone) {
      this._focusNode.unfocus()
      return
    }
    setTimeout(() => this._requestFocus(), pause)
    void this.autoPlay(word)
  }

  /** The word that the pupil is to write now. */
  private get _askedWord(): WordDetailsModel | null {
    const word = this._currentWordList[this._currentIndex]
    return word && !word.isDone && !this.isLeaving && this.mounted ? word : null
  }

  private _requestFocus() {
    if (this._askedWord) this._focusNode.requestFocus()
  }

  private _sheetOf(word: WordDetailsModel): Sheet {
    const kept = this._sheets.get(word)
    if (kept) return kept
    const answer = word.isDone ? this.answerDataMap.get(word.id ?? '')?.answer : null
    const sheet: Sheet = { written: new WrittenWord(word.name, answer), accent: 1, autoPlays: 2 }
    this._sheets.set(word, sheet)
    return sheet
  }

  private async autoPlay(word: WordDetailsModel): Promise<void> {
    const sheet = this._sheetOf(word)
    if (sheet.autoPlays === 0) return
    await new Promise(resolve => setTimeout(resolve, pause))
    if (this._askedWord !== word || sheet.autoPlays === 0) return
    sheet.autoPlays -= 1
    await this.playWord(word)
  }

  private playWord(word: WordDetailsModel): Promise<number> {
    const sound = pronunciationOf(word, this._sheetOf(word).accent)
    return playSound(sound, this.widget.moduleKey, text => this.showMessageDialogSingle(text))
  }

  /** Changes what is written in the word on show. Null when there is none. */
  private _write<T>(change: (written: WrittenWord) => T): T | null {
    const word = this._askedWord
    if (!word) return null
    const result = change(this._sheetOf(word).written)
    this.setState()
    return result
  }

  /** Answers whether the word was complete. */
  private submitAnswer(word: WordDetailsModel | null): boolean {
    if (!word || this._askedWord !== word) return false
    const { written } = this._sheetOf(word)
    if (!written.isFull) return false
    void this.takeAnswer(word, written.isRight, answer => {
      answer.answer = written.text
    })
    return true
  }

  protected override buildItem(word: WordDetailsModel): ReactNode {
    const sheet = this._sheetOf(word)
    const onWrite = (index: number | null) => {
      if (index !== null) this._write(written => written.moveTo(index))
      // The pupil may have closed the keyboard with a key of the phone, which leaves the field its focus.
      if (ScreenMetrics.current.keyboard === 0) this._focusNode.unfocus()
      this._requestFocus()
    }
    return (
      <WordWriteItem
        word={word}
        written={sheet.written}
        accent={sheet.accent}
        isTyping={this._focusNode.hasFocus}
        onSwitch={accent =>
          this.setState(() => {
            sheet.accent = accent
          })
        }
        onPlay={() => void this.playWord(word)}
        onWrite={onWrite}
        onSubmit={() => this.submitAnswer(word)}
      />
    )
  }

  override widgetOfContent(): ReactNode {
    return (
      // A tap on anything here leaves the keyboard open.
      // biome-ignore lint/a11y/noStaticElementInteractions: what can be tapped lies within
      <div style={{ height: '100%' }} onMouseDown={event => event.preventDefault()}>
        {!this._alreadyFinished && (
          <LetterField
            label="请输入单词"
            focusNode={this._focusNode}
            onType={letters => this._write(written => written.type(letters)) ?? 0}
            onErase={() => this._write(written => written.erase())}
            // Pressed twice, it leaves the keyboard open for the next word.
            onDone={() => !this._askedWord || this.submitAnswer(this._askedWord)}
          />
        )}
        {super.widgetOfContent()}
      </div>
    )
  }

  override dispose(): void {
    void VLAudioPlayer.stop()
    super.dispose()
  }
}
