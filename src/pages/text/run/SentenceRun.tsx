import { createRef, type ReactNode } from 'react'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { ExerciseRunState } from '@/common/run/ExerciseRunState.ts'
import { meanScore } from '@/common/run/meanScore.ts'
import { ReadAloud } from '@/common/run/ReadAloud.ts'
import { RunFrame } from '@/common/run/RunFrame.tsx'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { ZadarezEZIdodirIzozoRavedo } from '@/plugins/answer_paper/ZadarezEZIdodirIzozoRavedo.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { skipEcho } from '@/toolkit/useSingleTaps.ts'
import type { SentenceList } from '../cache/SentenceList.ts'
import { TextSentenceAnswerCache } from '../cache/TextSentenceAnswerCache.ts'
import type { Sentences } from '../model/Sentences.ts'
import { stretchOf } from '../model/stretchOf.ts'
import { TranslationSwitch } from '../widget/TranslationSwitch.tsx'
import type { SentencePage } from './SentencePage.ts'
import styles from './SentenceRun.module.css'
import { savePracticeRequest } from './savePracticeRequest.ts'
import { TextExerciseRun } from './TextExerciseRun.ts'
import type { TextPart } from './textParts.ts'

/** The evaluating type of sentences that are only there to be seen. */
const notRead = 0

/**
 * A text that is read aloud sentence by sentence. One of them is the current one, and its card has the control. Outside
 * homework the phone keeps each answer by itself.
 */
export function SentenceRun(
  part: TextPart<Sentences, SentenceList>,
  { onlyRecord }: { onlyRecord: boolean },
) {
  abstract class WithSentences<W extends SentencePage> extends TextExerciseRun(ExerciseRunState, part)<W> {
    protected abstract readonly usualTitle: string
    protected current: Sentences | null = null
    protected _showTranslation = false
    private readonly list = createRef<HTMLDivElement>()
    /** Where the answers outside homework are kept, as those of this pupil. */
    private storageKeys = new Map<Sentences, string>()
    /** By the ids of the sentences, the answers that are there. */
    private readonly stored = new Map<string, SentenceList>()
    protected readonly reader = new ReadAloud(this, {
      onlyRecord,
      onBusyChanged: isBusy => this.setBusy(isBusy),
      onEvaluated: async item => this.current !== null && this.keepResult(this.current, item),
      onKept: () => this.onKept(),
      onFailed: text =>
        ReportManager.getInstance().handleGeneralError(this.widget.moduleKey.value, '96000', text),
      onModelEnd: () => this.onModelEnd(),
    })

    /** A recording begins without drawing all cards anew. */
    protected override onBusyChanged(): void {
      if (!this.isBusy) super.onBusyChanged()
    }

    protected readonly _submit = (): void => {
      if (!this.checkEvalRunningStatus()) void this.saveAnswer()
    }

    /** The current sentence has a new score. */
    protected onKept(): void {}
    /** The model of the current sentence has been heard. */
    protected onModelEnd(): void {}

    override initState(): void {
      super.initState()
      const { sentences } = this.widget
      this.storageKeys = new Map(sentences.map(each => [each, this.widget.storageKey(each)]))
      void this.openText(sentences.filter(each => each.evaluatingType !== notRead))
    }

    protected override begin(): void {
      if (this.widget.isHomework && this.remainingCount === 0) {
        this._alreadyFinished = true
        void this.saveAnswer()
        return
      }
      this.startTimeCount()
      const open = this.questions.find(each => !this.isDone(each)) ?? this.questions[0]
      if (open) this.makeCurrent(open)
    }

    /** The sentences whose cards are on the screen. */
    protected get listed(): readonly Sentences[] {
      return this.questions
    }

    protected makeCurrent(sentence: Sentences): void {
      void VLAudioPlayer.pause()
      this.current = sentence
      const model = stretchOf(this.widget.audioUrl, sentence)
      this.reader.show({ question: sentence, model, result: this.resultOf(sentence) })
      this.setState()
      this.bindingFirstFrame(() => this.scrollToCurrent())
    }

    /** The sentence before the current one comes to the top, as far as there is room for both. */
    protected scrollToCurrent(): void {
      const { current: list } = this.list
      const index = this.current ? this.listed.indexOf(this.current) : -1
      const card = list?.children[Math.max(index, 0)]
      const before = list?.children[Math.max(index - 1, 0)]
      if (!list || !(card instanceof HTMLElement) || !(before instanceof HTMLElement)) return
      const lowest = card.offsetTop + card.offsetHeight - list.clientHeight
      const top = Math.min(card.offsetTop, Math.max(before.offsetTop, lowest))
      list.scrollTo({ top: index > 0 ? top - list.offsetTop : 0, behavior: 'smooth' })
    }

    /** Scrolls the cards. */
    protected widgetOfCards(cardOf: (sentence: Sentences, index: number) => ReactNode): ReactNode {
      return (
        <div ref={this.list} className={styles.list}>
          {this.listed.map(cardOf)}
        </div>
      )
    }

    /** Another sentence is read from now on, unless one is being read. */
    protected readonly _beActive = (sentence: Sentences): void => {
      if (this.isBusy || FlutterEvaluatePluginV2.shared.isBusy || sentence === this.current) return
      skipEcho()
      this.makeCurrent(sentence)
    }

    /** What the card of a sentence shows of the pupil's reading. The first one shows it to all. */
    protected cardOf(sentence: Sentences, index: number) {
      const isGuarded = this.widget.itemId !== null && index > 0
      return {
        sentence,
        index,
        answer: this.answerTo(sentence),
        isLocked: isGuarded && UserData.loggedUserData?.isExpired === true,
        showTranslation: this._showTranslation,
        control: sentence === this.current ? this.reader.control.toElement() : null,
      }
    }

    private keyOf(sentence: Sentences): string {
      return this.storageKeys.get(sentence) ?? ''
    }

    private get isStoredAlone(): boolean {
      return !this.widget.isHomework
    }

    protected override async loadAnswers(): Promise<void> {
      if (this.isStoredAlone) await Promise.all(this.questions.map(each => this.loadAnswer(each)))
      else await super.loadAnswers()
    }

    private async loadAnswer(sentence: Sentences) {
      try {
        const stored = await sentence.selectAnswerDataOnDataBse('map', this.keyOf(sentence))
        if (!stored) return
        const item = OralEvaluatedItemV2.fromJson(stored)
        const { audioUrl } = item
        const answer = Object.assign(part.answerOf(sentence, item), { audioUrl })
        if (answer.score === null) return
        this.answers.set(sentence.id ?? '', answer)
        this.stored.set(sentence.id ?? '', answer)
      } catch (error) {
        VLLog.w('text-run', `${sentence.id}: ${error}`)
      }
    }

    /** Outside homework no time is kept. */
    protected override async storeAnswers(): Promise<boolean> {
      if (!this.isStoredAlone) return super.storeAnswers()
      const stored = this.questions.map(each => this.storeAlone(each))
      return (await Promise.all(stored)).every(Boolean)
    }

    private async storeAlone(sentence: Sentences): Promise<boolean> {
      const id = sentence.id ?? ''
      const answer = this.answers.get(id)
      if (!answer || this.stored.get(id) === answer) return true
      const result = part.resultOf(answer)?.toJson() ?? null
      const { shared } = ZadarezEZIdodirIzozoRavedo
      const isStored = await shared.saveAnswerDataOnDataBse(this.keyOf(sentence), result)
      if (isStored) this.stored.set(id, answer)
      return isStored
    }

    protected override async clearCache(): Promise<boolean> {
      const cleared = this.questions.map(each => each.deleteAnswerDataOnDataBse(this.keyOf(each)))
      return this.isStoredAlone ? (await Promise.all(cleared)).every(Boolean) : super.clearCache()
    }

    protected override listUpload(sentence: Sentences, url: string): void {
      sentence.ossURLsItemAdd([url], this.keyOf(sentence))
    }

    protected override clearUploads(isUsed: (url: string) => boolean): void {
      for (const each of this.questions) void each.ossURLsItemReport(isUsed, this.keyOf(each))
    }

    protected override documentOf(answers: ReadonlyMap<string, SentenceList>): object {
      const sentenceList = [...answers.values()]
      const mean = (key: 'score' | 'accuracyScore' | 'integrityScore' | 'fluencyScore') =>
        meanScore(sentenceList.map(answer => answer[key]))
      const { id: materialId = null, materialType = null } = this.widget.text ?? {}
      return Object.assign(new TextSentenceAnswerCache(), {
        score: mean('score'),
        accuracyScore: mean('accuracyScore'),
        integrityScore: mean('integrityScore'),
        fluencyScore: mean('fluencyScore'),
        materialId,
        materialType,
        sentenceList,
      })
    }

    protected override requestOf(answer: {
      score: number
      wasteTime: number
      infoUrl: string
    }): VLDioRequestTask {
      const { isHomework, text, practiceType } = this.widget
      return isHomework ? super.requestOf(answer) : savePracticeRequest(text, practiceType, answer)
    }

    /** Whether there is a translation to switch on. */
    protected get hasTranslationSwitch(): boolean {
      return true
    }

    override build(): ReactNode {
      const flip = () =>
        this.setState(() => {
          this._showTranslation = !this._showTranslation
        })
      return (
        <RunFrame
          title={this.widget.title ?? this.usualTitle}
          picture="assets/images/text/bg_text_top.png"
          action={
            this.hasTranslationSwitch && <TranslationSwitch value={this._showTranslation} onChanged={flip} />
          }
          onLeave={() => this._pop()}
        >
          {this._alreadyFinished ? <CentredSpinner /> : this.widgetOfLoadDataStatus()}
        </RunFrame>
      )
    }

    override dispose(): void {
      this.reader.dispose()
      super.dispose()
    }
  }
  return WithSentences
}
