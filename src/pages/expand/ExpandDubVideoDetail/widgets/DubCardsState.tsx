import { createRef, Fragment, type ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { LipSync } from '@/common/widgets/video/LipSync.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { VLVideoPlayerController } from '@/common/widgets/video/VLVideoPlayerController.ts'
import type { ExpandDubVideoMaterialSentenceModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { FilmState, type PlayerOptions } from '@/pages/expand/video/FilmState.ts'
import { skipEcho } from '@/toolkit/useSingleTaps.ts'
import styles from './DubCardsState.module.css'
import type { DubClipWidget } from './DubClipState.tsx'
import {
  ExpandDubVideoRecordingPage_ClipModel as ClipModel,
  type ClipOptions,
} from './ExpandDubVideoRecordingPage_ClipModel.ts'

/** The list has to have its new shape before it can move. */
const scrollDelay = 100
/** Within so many milliseconds of its end, a clip is watched closely. */
const nearEnd = 650
const tick = 20
/** A film needs a moment to stop. */
const stopTime = 50

/** A film with its sentences below it, of which one is open. What is heard is the open one. */
export abstract class DubCardsState<W extends AppWidget> extends FilmState<W> {
  protected clips: ClipModel[] = []
  protected _currentReviewSentenceModel: ClipModel | null = null
  protected lips: LipSync | null = null
  private readonly list = createRef<HTMLOListElement>()
  private checker: ReturnType<typeof setInterval> | undefined
  private readonly delays = new Set<ReturnType<typeof setTimeout>>()

  protected abstract cardOf(model: ClipModel, lips: LipSync): DubClipWidget
  /** Stands below the last card. */
  protected abstract widgetOfEnd(): ReactNode

  protected makeClips(
    sentences: readonly ExpandDubVideoMaterialSentenceModel[] | null,
    options: Omit<ClipOptions, 'index' | 'count' | 'onBeActive'>,
  ): void {
    const all = sentences ?? []
    const onBeActive = (model: ClipModel) => this._beActive(model)
    this.clips = all.map((sentence, index) => {
      const place = { index: index + 1, count: all.length }
      return new ClipModel(sentence, { ...options, ...place, onBeActive })
    })
    this._currentReviewSentenceModel = this.clips[0] ?? null
    if (this._currentReviewSentenceModel) this._currentReviewSentenceModel.status = 'Active'
  }

  protected showFilmOfCards(item: VLPlayVideoItem, options: PlayerOptions): void {
    this.lips = new LipSync(this.showFilm(item, options))
  }

  /** For as long as the page lives. */
  protected later(delay: number, action: () => void): void {
    const timer = setTimeout(() => {
      this.delays.delete(timer)
      action()
    }, delay)
    this.delays.add(timer)
  }

  protected _beActive(model: ClipModel): void {
    const before = this._currentReviewSentenceModel
    if (before?.status === 'Recording') return
    if (this._playerController?.value.isPlaying) this.printLog('暂停播放当前音频')
    void this.lips?.pause()
    skipEcho()
    this.setState(() => {
      if (before) before.status = 'Inactive'
      model.status = 'Active'
      this._currentReviewSentenceModel = model
    })
    this.later(scrollDelay, () => {
      const card = this.list.current?.children[model.options.index - 1]
      card?.scrollIntoView({ block: 'start', behavior: 'smooth' })
    })
  }

  /** Ends the clip of the open card at the end of its sentence. */
  protected override onFilmChanged({ value }: VLVideoPlayerController): void {
    const model = this._currentReviewSentenceModel
    if (!value.isPlaying) {
      this.cancelProgressChecker()
      const hasBegun = model && value.position > model.sentence.sectionBeginTimeDuration
      if (model?.status === 'Playing' && hasBegun) this.onProgressToExpected()
      return
    }
    if (!model || model.status === 'PlayingRecord') return
    const end = model.sentence.sectionEndTimeDuration
    const left = end - value.position
    if (left <= stopTime) this.onProgressToExpected()
    else if (left < nearEnd) this.checkProgress(end)
  }

  private checkProgress(end: number) {
    this.checker ??= setInterval(() => {
      const position = this._playerController?.value.position ?? end
      if (position >= end - stopTime) this.onProgressToExpected()
    }, tick)
  }

  private cancelProgressChecker() {
    clearInterval(this.checker)
    this.checker = undefined
  }

  /** A recording goes on: the host may have begun a little later than the film. */
  private onProgressToExpected() {
    this.cancelProgressChecker()
    const model = this._currentReviewSentenceModel
    if (model?.status === 'Playing') {
      this.setState(() => {
        model.status = 'Active'
      })
    }
    this.lips?.stop()
    void this._playerController?.pause()
  }

  override widgetOfContent(): ReactNode {
    const { lips, clips } = this
    return (
      <div className={styles.content}>
        <ol ref={this.list}>
          {lips &&
            clips.map(model => (
              <Fragment key={model.options.index}>{this.cardOf(model, lips).toElement()}</Fragment>
            ))}
        </ol>
        <div className={clips.length > 1 ? styles.room : ''}>{this.widgetOfEnd()}</div>
      </div>
    )
  }

  override didDisappear(isPop: boolean): void {
    this.lips?.stop()
    super.didDisappear(isPop)
  }

  override dispose(): void {
    for (const timer of this.delays) clearTimeout(timer)
    this.cancelProgressChecker()
    this.lips?.stop()
    super.dispose()
  }
}
