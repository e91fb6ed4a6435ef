import type { ReactNode } from 'react'
import { AppBasicInfoCacheUtils } from '@/common/cache/AppBasicInfoCacheUtils.ts'
import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { uploadsKey, VLAliYunOssURLsItemMixin } from '@/common/tools/VLAliYunOssURLsItemMixin.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { QuicklyAlwaysScrollableScrollPhysics } from '@/plugins/base_ui/widgets/QuicklyAlwaysScrollableScrollPhysics.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import { type WordQuizOptions, WordQuizPage } from './quiz/WordQuizPage.ts'
import { WordReadingItem } from './reading/WordReadingItem.tsx'
import { WordReadSaveState } from './reading/WordReadSaveState.ts'
import type { RunKind } from './run/RunKind.ts'
import { WordResultUIParams } from './widget/WordResultUIParams.ts'

export interface WordReadOptions extends WordQuizOptions {
  /** The source number of the pupil's mistakes. */
  category?: number | null
  /** The homework had been handed in before. */
  redo?: boolean
}

/** The pupil reads words aloud, from their letters or from their phonetic symbols, and each is scored. */
export class WordReadPage extends VLAliYunOssURLsItemMixin(WordQuizPage) {
  readonly category: number | null
  readonly redo: boolean

  constructor(
    moduleKey: ModuleKey,
    runKind: RunKind,
    words: readonly WordDetailsModel[],
    readonly type: WordExamType,
    options: WordReadOptions = {},
  ) {
    super(moduleKey, runKind, words, options)
    this.category = options.category ?? null
    this.redo = options.redo ?? false
  }

  override ossURLsItemItemId(): string {
    return uploadsKey([`Word_${this.type.value}`, this.itemId, this.courseTask?.id], this.words)
  }

  override createState() {
    return new WordReadPageState(this.type)
  }
}

export class WordReadPageState<W extends WordReadPage = WordReadPage> extends WordReadSaveState<W> {
  protected override readonly pageName: PageName
  private isEngineReady = false
  protected override readonly finishesByPull = true
  private readonly isBoldWord = !String(VLAppContext.shared.requestPublicHeaders?.machine)
    .toUpperCase()
    .includes('MEIZU')

  constructor(override readonly examType: WordExamType) {
    super()
    this.pageName =
      examType === WordExamType.wordRead ? PageName.readAloudWord : PageName.recognizePhoneticSymbol
  }

  override initState(): void {
    super.initState()
    if (this._alreadyFinished) return
    void this.prepareEngine()
  }

  /** Words are shown once they can be scored. */
  private async prepareEngine() {
    const { moduleKey, words } = this.widget
    const engineType = await AppBasicInfoCacheUtils.getEngineType(OralType.word, moduleKey)
    for (const word of words) word.engineType = engineType
    await this.checkOralEvaluateInitStatusV2(OralType.word, moduleKey, ready =>
      this.setState(() => {
        this.isEngineReady = ready
      }),
    )
  }

  /** Whether the words may be read again. */
  protected get canRedo(): boolean {
    return true
  }

  protected override get rowParams(): WordResultUIParams {
    const hideScore = this.isHomework && UserData.loggedUserData?.isExpired === true
    return { ...WordResultUIParams.wordReadingResultUIParams, hideScore }
  }

  protected override onWordShown(): void {
    void VLAudioPlayer.pause()
  }

  protected override _updateScrollPhysics(): void {
    const id = this._currentWordList[this._currentIndex]?.id ?? ''
    // Also a reading that the engine gave no score lets the pupil go on.
    if (!this.isBusy && !this.isComplete() && this.answerDataMap.has(id)) {
      this._scrollPhysics = new QuicklyAlwaysScrollableScrollPhysics()
    } else super._updateScrollPhysics()
  }

  protected override async _toNext(): Promise<void> {
    if (this.isComplete()) await this.saveAnswer()
    else this._pageController.jumpToPage(this.findFirstNotDoneItem())
  }

  protected override onHalfwayClosed(): void {
    this._pageController.jumpToPage(this.findFirstNotDoneItem())
  }

  protected override _showWordList(): void {
    if (!this.checkEvalRunningStatus()) super._showWordList()
  }

  private readonly _evaluatedCallbackOfCell = (word: WordDetailsModel, task: VLOralEvaluateTaskV2) =>
    this.getAudioFilePathAndSave(word, task)

  protected override buildItem(word: WordDetailsModel, index: number): ReactNode {
    const { moduleKey, itemId } = this.widget
    const isLast = index === this.widget.words.length - 1
    // The words of a symbol can be read in any order.
    const end = this.isComplete() ? '左滑完成练习 ›' : '还有单词没练习 ›'
    const next = isLast
      ? this.wayOn(end, () => this._toNext())
      : this.wayOn('左滑读下一个 ›', () => this._pageController.animateToPage(index + 1))
    const item = new WordReadingItem(moduleKey, {
      word,
      type: this.examType,
      answer: this.answerDataMap.get(word.id ?? '') ?? null,
      isBoldWord: this.isBoldWord,
      itemId,
      canRedo: this.canRedo,
      onBusyChanged: isBusy => this.setBusy(isBusy),
      onEvaluated: this._evaluatedCallbackOfCell,
      next,
    })
    return <KeepAliveWrapper>{item.toElement()}</KeepAliveWrapper>
  }

  override widgetOfContent(): ReactNode {
    return this.isEngineReady ? super.widgetOfContent() : <CentredSpinner />
  }
}
