import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { unsavedExit } from '@/common/run/unsavedExit.ts'
import { playSound } from '@/common/tools/playSound.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { ScrollPhysics } from '@/plugins/base_ui/widgets/ScrollPhysics.ts'
import { whenUncovered } from '@/toolkit/seen.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import type { WordUnitModel } from './model/WordUnitModel.ts'
import { WordSelfCheckItem } from './reading/WordSelfCheckItem.tsx'
import { WordRunFrame } from './run/WordRunFrame.tsx'
import { wordListRequest, wordsOfPractice } from './utils/pushWordList.ts'
import { quickPassRequest } from './utils/wordSaveRequests.ts'
import { pronunciationOf } from './utils/wordSound.ts'
import { WordDetailsPage } from './WordDetailsPage.tsx'
import styles from './WordSelfCheckPage.module.css'

/** How long the pupil sees the own choice, in milliseconds. */
const resultTime = 1000

/** The pupil goes quickly through words, and says which are known. */
export class WordSelfCheckPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    /** Without one, the words come from the pupil's own book of strange words. */
    readonly wordUnit: WordUnitModel | null = null,
    readonly moduleId: string | null = null,
  ) {
    super({ moduleKey })
  }

  override createState() {
    return new _WordSelfCheckPageState()
  }
}

class _WordSelfCheckPageState extends AppWidgetStateNetRequest<WordSelfCheckPage> {
  protected override readonly pageName = PageName.wordSelfCheck
  private readonly _pageController = new PageController()
  private currentIndex = 0
  private words: readonly WordDetailsModel[] = []
  private readonly familiarWords: WordDetailsModel[] = []
  private readonly notFamiliarWords: WordDetailsModel[] = []
  private isSaving = false

  override initState(): void {
    super.initState()
    void this._pushWordListByType()
  }

  private readonly _pushWordListByType = async () => {
    const { value } = WordExamType.wordSelfCheck
    const words = await this.postTask(wordListRequest(value, this.widget), { returnSuccessOnly: true })
      .then(({ data }) => wordsOfPractice(data))
      .catch(() => null)
    this.setState(() => {
      this.words = words ?? []
      this.loadDataStatus = words === null ? 'failure' : words.length > 0 ? 'success' : 'empty'
    })
    if (words?.length) this._pageViewOnPageEndChanged(0)
  }

  private _pageViewOnPageEndChanged(index: number) {
    if (index !== 0 && index === this.currentIndex) return
    this.setState(() => {
      this.currentIndex = index
    })
    const word = this.words[index]
    if (word) this._playWord(word)
  }

  private _playWord(word: WordDetailsModel) {
    void playSound(pronunciationOf(word, 1), this.widget.moduleKey, text =>
      this.showMessageDialogSingle(text),
    )
  }

  private async onResult(word: WordDetailsModel, index: number, isFamiliar: boolean) {
    const answered = isFamiliar ? this.familiarWords : this.notFamiliarWords
    answered.push(word)
    word.isDone = true
    await new Promise(resolve => setTimeout(resolve, resultTime))
    if (!this.mounted) return
    await whenUncovered(this.context)
    if (!this.mounted || this.isSaving) return
    if (!isFamiliar) {
      const options = { fromPractice: true, isWordPhrase: word.isPhrase, known: word }
      await new WordDetailsPage(this.widget.moduleKey, word.id ?? '', options).beingPush(this.context)
      if (!this.mounted) return
    }
    if (index < this.words.length - 1) this._pageController.jumpToPage(index + 1)
    else await this.saveQuickPass()
  }

  private _pop() {
    if (this.isSaving) return
    const remaining = this.words.length - this.currentIndex - 1
    if (this.currentIndex < 1) this.vlPop()
    else if (remaining < 1) void this.saveQuickPass()
    else {
      this.showMessageDialog(
        `你还有 ${remaining} 个单词未练习哦~退出后，前面练习的记录将会被保存下来。是否确定？`,
        { confirmCallback: () => void this.saveQuickPass() },
      )
    }
  }

  private readonly saveQuickPass = async () => {
    if (this.isSaving) return
    this.isSaving = true
    try {
      const request = quickPassRequest(this.familiarWords, this.notFamiliarWords)
      await this.postTask(request, { returnSuccessOnly: true })
      this.leave()
    } catch (error) {
      this.isSaving = false
      this.tellFailure(error)
      const retry = () => void this.saveQuickPass()
      this.showMessageDialog(...unsavedExit(retry, () => this.leave()))
    }
  }

  private leave() {
    if (!this.mounted) return
    const { navigator, route } = this.context
    if (route) navigator.removeRoute(route)
  }

  override widgetOfContent(): ReactNode {
    return BasePageView.builder(
      this._pageController,
      (_, index) => this._itemAt(index),
      this.words.length,
      ScrollPhysics.never,
      { onPageEndChanged: index => this._pageViewOnPageEndChanged(index) },
    )
  }

  private _itemAt(index: number): ReactNode {
    const word = this.words[index]
    if (!word) return null
    return (
      <KeepAliveWrapper>
        <WordSelfCheckItem
          moduleKey={this.widget.moduleKey}
          word={word}
          onResult={isFamiliar => void this.onResult(word, index, isFamiliar)}
        />
      </KeepAliveWrapper>
    )
  }

  override build(): ReactNode {
    const { words, currentIndex } = this
    const counter = words.length > 0 && `${currentIndex + 1}/${words.length}`
    return (
      <WordRunFrame
        title="单词自检"
        progress={<span className={styles.counter}>{counter}</span>}
        onLeave={() => this._pop()}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._pushWordListByType() })}
      </WordRunFrame>
    )
  }

  override dispose(): void {
    void VLAudioPlayer.stop()
    super.dispose()
  }
}
