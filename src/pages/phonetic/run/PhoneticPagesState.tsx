import { createRef, Fragment, type ReactNode } from 'react'
import { PhoneticAnswerCacheUtils } from '@/common/cache/PhoneticAnswerCacheUtils.ts'
import { itemAnswerRequest, itemMaterialRequest } from '@/common/run/itemRequests.ts'
import { PagedRunState } from '@/common/run/PagedRunState.tsx'
import { ReadAloud } from '@/common/run/ReadAloud.ts'
import { RunFrame } from '@/common/run/RunFrame.tsx'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { CustomProcessLine } from '@/common/widgets/question/CustomProcessLine.tsx'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { ProcessTypeIdEnum } from '@/pages/enum/ProcessEnum.ts'
import { asMap } from '@/platform/json.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ScrollPhysics } from '@/plugins/base_ui/widgets/ScrollPhysics.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { ProcessMaterialItemModel } from '@/publicModel/ProcessMaterialItemModel.ts'
import type { ProcessMaterialItemOptionItemModel } from '@/publicModel/ProcessMaterialItemOptionItemModel.ts'
import { ProcessOralEvaluateModel } from '@/publicModel/ProcessOralEvaluateModel.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import { QuestionCacheModel } from '../model/QuestionCacheModel.ts'
import { isAnswerable, type PhoneticPaper, readPaper } from '../model/readPaper.ts'
import type { PhoneticPracticePage } from '../PhoneticPracticePage.ts'
import { OralEvaluatePageControl } from '../widget/OralEvaluatePageControl.tsx'
import { ProcessMaterialItem } from '../widget/ProcessMaterialItem.tsx'
import styles from './PhoneticPagesState.module.css'

type Material = ProcessMaterialItemModel
type Option = ProcessMaterialItemOptionItemModel

/** The questions of a practice, one a page, with their texts, pictures, sounds and videos. */
export abstract class PhoneticPagesState extends PagedRunState<PhoneticPracticePage> {
  protected paper: PhoneticPaper = { id: null, name: null, questions: [] }
  protected readonly _controls = new OralEvaluatePageControl(() => {
    this._updateScrollPhysics()
    this.setState()
  })
  private readonly reader = new ReadAloud(this, {
    control: this._controls,
    onBusyChanged: isBusy => this.setBusy(isBusy),
    onEvaluated: item => this.keepResult(item),
    onKept: () => this.showEnd(),
  })
  /** That of a material or an option which was tapped last, until it has ended. */
  private _sound: VLAudioItem | null = null
  private readonly page = createRef<HTMLDivElement>()

  /** The paper is there. */
  protected abstract openPaper(): Promise<void>
  /** Keeps how the current question was read. Answers whether it is kept. */
  protected abstract keepResult(item: OralEvaluatedItemV2): Promise<boolean>
  protected abstract choose(question: QuestionItemModel, option: Option): void
  protected abstract clear(question: QuestionItemModel): void
  /** How far the pupil is. */
  protected abstract get progressCount(): number
  /** What stands below the question. */
  protected abstract panelsOf(question: QuestionItemModel): ReactNode

  protected get questions(): readonly QuestionItemModel[] {
    return this.paper.questions
  }

  protected get current(): QuestionItemModel | null {
    return this.questions[this._currentIndex] ?? null
  }

  protected isRecord(question: QuestionItemModel | null): boolean {
    return question?.processTypeId === ProcessTypeIdEnum.record.value
  }

  /** Nothing is recorded, scored, saved or played back. */
  protected get isControlFree(): boolean {
    return !this.isRecord(this.current) || (!this.isBusy && this._controls.controlStatus === 'Inactive')
  }

  override initState(): void {
    super.initState()
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      if (type === 'PlayerState' && item === this._sound && value !== 'playing') this.endSound()
    })
    this.vlAddStreamSubscription('player', changes)
  }

  protected async loadPaper(): Promise<void> {
    const { courseTask, itemId: taskId } = this.widget
    const request = itemMaterialRequest({ taskId, courseTask }, 2)
    try {
      const { data } = await this.postTask(request, { returnSuccessOnly: true })
      const paper = readPaper(data)
      if (!paper) throw new TypeError('音标练习数据格式错误')
      this.paper = paper
      await this.openPaper()
      // What is to be done anew has been loaded once more, or could not be.
      if (!this.mounted || this.loadDataStatus !== 'loading') return
      this.setState(() => {
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  /** What the pupil has answered on this phone and not handed in yet; null when there is nothing. */
  protected keptAnswers(): Promise<QuestionCacheModel[] | null> {
    return PhoneticAnswerCacheUtils.query(
      this.pupil?.id ?? '',
      this.widget.itemId,
      QuestionCacheModel.fromJsonList,
    )
  }

  protected forgetAnswers(): Promise<boolean> {
    return PhoneticAnswerCacheUtils.delete(this.pupil?.id ?? '', this.widget.itemId)
  }

  /** The document with what was handed in; null when there is none. */
  protected async loadHandedIn(): Promise<string | null> {
    const { courseTask, itemId: taskId } = this.widget
    const request = itemAnswerRequest({ taskId, courseTask }, HomeworkType.phoneticPlanHomework.value)
    request.showLoading = false
    const { data } = await this.postTask(request, { returnSuccessOnly: true })
    const infoUrl = filledText(asMap(data)?.infoUrl)
    return infoUrl && AppAnswerTools.loadInfo(infoUrl, this.pupil?.id ?? null)
  }

  // The pages.

  protected override get pageCount(): number {
    return this.questions.length
  }

  protected override isPageAnswered(index: number): boolean {
    const question = this.questions[index]
    return !question || question.answer !== null || !isAnswerable(question)
  }

  protected override isComplete(): boolean {
    return this.questions.every((_, index) => this.isPageAnswered(index))
  }

  protected override _updateScrollPhysics(): void {
    if (this.isControlFree) super._updateScrollPhysics()
    else this._scrollPhysics = ScrollPhysics.never
  }

  protected override onPageShown(index: number): void {
    void VLAudioPlayer.pause()
    this.endSound()
    const question = this.questions[index]
    if (!question) return
    this.showReading(question)
    this.setState()
  }

  /** The control records the question, or plays what was recorded of it. */
  protected showReading(question: QuestionItemModel): void {
    if (!this.isRecord(question)) return
    const { oralEvaluate, evaluatedResult: result } = question
    this.reader.show({ question: oralEvaluate ?? new ProcessOralEvaluateModel(), model: null, result })
  }

  /** What has come below the question is worth a look. */
  private showEnd() {
    this.bindingFirstFrame(() => {
      const page = this.page.current
      page?.scrollTo({ top: page.scrollHeight, behavior: 'smooth' })
    })
  }

  /** What has come below the question may lie over the option that the pupil has chosen. */
  protected showChoice() {
    this.bindingFirstFrame(() =>
      this.page.current
        ?.querySelector('[aria-pressed=true]')
        ?.scrollIntoView({ block: 'nearest', behavior: 'smooth' }),
    )
  }

  // Sounds.

  protected readonly _audioPlayCallBack = (material: Material, url: string, option: Option | null) => {
    if (this.checkEvalRunningStatus()) return
    const isPlaying = option ? option.isPlaying : material.isPlayingAudio
    void VLAudioPlayer.pause()
    this.endSound()
    if (isPlaying) return
    const { templateMaterialId } = material
    const key = option
      ? `option_audio_${templateMaterialId}_${option.id}`
      : `material_audio_${templateMaterialId}`
    const sound = new VLAudioItem(url, { itemKey: key })
    this.setState(() => {
      this._sound = sound
      if (option) option.isPlaying = true
      else material.isPlayingAudio = true
    })
    const fail = (text: string) => {
      if (this._sound === sound) this.endSound()
      this.showMessageDialogSingle(text)
    }
    void VLAudioPlayer.shared.play(sound, { audioPlayErrorCallBack: fail }).then(answer => {
      if (answer !== 1 && this._sound === sound) this.endSound()
    })
  }

  private endSound() {
    this._sound = null
    for (const { processList, answerProcessList, optionItems } of this.questions) {
      for (const material of [...processList, ...answerProcessList]) material.isPlayingAudio = false
      for (const option of optionItems) option.isPlaying = false
    }
    this.setState()
  }

  // What the pupil sees.

  protected override buildPage(index: number): ReactNode {
    const question = this.questions[index]
    if (!question) return null
    const { answer, answerProcessList, processList } = question
    const isAnswerShown = answer !== null && answerProcessList.length > 0
    return (
      <div ref={index === this._currentIndex ? this.page : undefined} className={styles.page}>
        {(isAnswerShown ? answerProcessList : processList).map((material, place) => (
          <ProcessMaterialItem
            key={place}
            material={material}
            question={question}
            isStill={this.isBusy}
            onPlay={this._audioPlayCallBack}
            onChoose={option => this.choose(question, option)}
            onClear={() => this.clear(question)}
          />
        ))}
      </div>
    )
  }

  override widgetOfContent(): ReactNode {
    const { current, progressCount: count, pageCount } = this
    return (
      <div className={styles.content}>
        <div className={styles.progress}>
          <div className={styles.line}>
            <CustomProcessLine
              progress={pageCount === 0 ? 0 : count / pageCount}
              height={ScaleEdgeInset.vlSetWidth(10)}
            />
          </div>
          <span>
            {count}/{pageCount}
          </span>
        </div>
        <div className={styles.pages}>{pageCount > 0 && this.widgetOfPages()}</div>
        {this.isRecord(current) && this._controls.toElement()}
        <Fragment key={this._currentIndex}>{current && this.panelsOf(current)}</Fragment>
      </div>
    )
  }

  /** At the right of the title. */
  protected get action(): ReactNode {
    return null
  }

  override build(): ReactNode {
    return (
      <RunFrame
        title={this.paper.name ?? ''}
        picture="assets/images/phonetic/bg_phonetic.png"
        action={this.action}
        onLeave={() => this._pop()}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this.loadPaper() })}
      </RunFrame>
    )
  }

  override dispose(): void {
    void VLAudioPlayer.pause()
    this.reader.dispose()
    super.dispose()
  }
}
