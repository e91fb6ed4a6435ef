import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { OralEvaluatedItemRichTextV2 } from '@/common/evaluate/OralEvaluatedItemRichTextV2.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import type { PlaybackControls } from '@/common/widgets/audio/PlaybackControls.ts'
import type { LipSync } from '@/common/widgets/video/LipSync.ts'
import { sentenceReport } from '@/pages/expand/sentenceReport.ts'
import { SearchWordExtension } from '@/pages/word/SearchWord/SearchWordExtension.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import type { SentenceStatus } from '@/publicModel/SentenceStatus.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import type { ExpandDubVideoRecordingPage_ClipModel } from './ExpandDubVideoRecordingPage_ClipModel.ts'

/** Stands for the film's own sound among the sounds to play. */
const clipMarker = 'PlayClip'

/** The card of a sentence, below the film that it belongs to. */
export abstract class DubClipWidget extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly clipModel: ExpandDubVideoRecordingPage_ClipModel,
    readonly lips: LipSync,
  ) {
    super({ moduleKey })
  }
}

/** After a card has opened, so that its buttons are there and the list has come to rest. */
const actionDelay = 300

/** Plays the sentence from the film, and the pupil's take over the silent film. */
export abstract class DubClipState<W extends DubClipWidget> extends SearchWordExtension(AppWidgetState)<W> {
  protected abstract readonly _controls: PlaybackControls
  /** A clip that was stopped goes on where it was. */
  protected readonly mayResume: boolean = false
  private isUnfolded = false
  private turn = 0
  private actionTimer: ReturnType<typeof setTimeout> | undefined

  override initState(): void {
    const { _controls } = this
    _controls.sampleAudioUrl = clipMarker
    _controls.audioPlayCallBack = audio => this.play(audio)
    _controls.onControlStatusChanged = status => this.showControlStatus(status)
    this.widget.clipModel.playOrStopClip = () => void _controls.controlsState?.startPlayAudio()
    this.followOpening()
    super.initState()
  }

  override didUpdateWidget(old: W): void {
    super.didUpdateWidget(old)
    this.followOpening()
  }

  private followOpening() {
    const { isUnfolded: wasOpen } = this
    this.isUnfolded = this.widget.clipModel.status !== 'Inactive'
    if (this.isUnfolded === wasOpen) return
    clearTimeout(this.actionTimer)
    this._controls.controlStatus = 'Inactive'
    if (this.isUnfolded) this._handleSentenceActionOfBeActive()
  }

  private _handleSentenceActionOfBeActive() {
    const { action } = this.widget.clipModel.options
    this.actionTimer = setTimeout(() => {
      if (AppLifecycle.state === 'paused') return
      const { controlsState } = this._controls
      if (action === 'playAudio') void controlsState?.startPlayAudio()
      if (action === 'playRecordAudio') void controlsState?.startPlayRecordAudio()
    }, actionDelay)
  }

  protected show(status: SentenceStatus): void {
    this.widget.clipModel.status = status
    this.setState()
  }

  protected showControlStatus(status: OralPlayerControlStatus): void {
    this._controls.controlStatus = status
    this.setState()
  }

  /** The page ends a clip, and only the card then says so. */
  protected controlsView(): ReactNode {
    if (this.widget.clipModel.status === 'Active') this._controls.controlStatus = 'Inactive'
    return this._controls.toElement()
  }

  /** Where in the film the sentence begins. */
  protected get begin(): number {
    return this.widget.clipModel.sentence.sectionBeginTimeDuration
  }

  /** Ends what is about to play. Gives whether something else has come between since. */
  protected takeTurn(): () => boolean {
    clearTimeout(this.actionTimer)
    this.turn += 1
    const { turn } = this
    return () => turn !== this.turn || !this.mounted || !this.isUnfolded
  }

  /** Answers the status of the buttons; null when something else has come between, and shows its own. */
  private async play(audio: string): Promise<OralPlayerControlStatus | null> {
    const { lips } = this.widget
    const isOver = this.takeTurn()
    const wasPlaying = lips.controller.value.isPlaying
    await lips.pause()
    if (isOver()) return null
    const isClip = audio === clipMarker
    const isPlaying = isClip
      ? !wasPlaying && (await this._playVideoSentence(isOver))
      : await this.playTake(audio)
    if (isPlaying === null || isOver()) return null
    const status = isClip ? 'Playing' : 'PlayingRecord'
    this.show(isPlaying ? status : 'Active')
    return isPlaying ? status : 'Inactive'
  }

  /** The page stops the film at the end of the sentence. */
  private async _playVideoSentence(isOver: () => boolean): Promise<boolean | null> {
    const { controller } = this.widget.lips
    await controller.setVolume(1)
    if (!this.mayResume || !this.isWithin(controller.value.position)) await controller.seekTo(this.begin)
    if (isOver()) return null
    void controller.play()
    return true
  }

  private isWithin(position: number): boolean {
    return position > this.begin && position < this.widget.clipModel.sentence.sectionEndTimeDuration
  }

  /** A take that is no longer on the phone has a copy in the storage. */
  private async playTake(audio: string): Promise<boolean | null> {
    const copy = this.widget.clipModel.lastEvaluatedItem?.audioUrl
    let isPlaying = await this.playOver(audio)
    if (isPlaying === false && VLString.isNotEmpty(copy) && copy !== audio)
      isPlaying = await this.playOver(copy)
    if (isPlaying === false) this.tellSilentTake()
    return isPlaying
  }

  private tellSilentTake() {
    this.toast('播放失败，请重试')
  }

  private async playOver(audio: string): Promise<boolean | null> {
    const { lips, moduleKey } = this.widget
    await lips.controller.setVolume(0)
    return lips.play(new VLAudioItem(audio), {
      from: this.begin,
      shift: this.begin,
      moduleKey,
      onSilence: reason => {
        if (reason === 'failure') this.tellSilentTake()
        void lips.controller.pause()
        void lips.controller.setVolume(1)
        if (!this.mounted || this.widget.clipModel.status !== 'PlayingRecord') return
        this._controls.controlStatus = 'Inactive'
        this.show('Active')
      },
    })
  }

  /** Null while the card is open. */
  protected get onTapCard(): (() => void) | null {
    const { clipModel } = this.widget
    if (clipModel.status !== 'Inactive') return null
    return () => {
      const { isBusy, isStarting } = FlutterEvaluatePluginV2.shared
      if (!isBusy && !isStarting) clipModel.options.onBeActive(clipModel)
    }
  }

  /** With each word in the colour of its score, unless that is not to be seen. */
  protected sentenceText({ hidesScore = false } = {}): ReactNode {
    const { sentence, status, lastEvaluatedItem } = this.widget.clipModel
    const scores = hidesScore ? [] : (sentenceReport(lastEvaluatedItem)?.wordScoreList ?? [])
    const isClosed = status === 'Inactive'
    const style = { fontSize: ScaleEdgeInset.vlSetWidth(isClosed ? 16 : 20) }
    const isDeaf = isClosed || scores.length === 0
    const explain = (word: string) => {
      this.takeTurn()
      void this.widget.lips.controller.pause()
      void VLAudioPlayer.pause()
      void this.showDialogOnTapWord(word)
    }
    const onTapBlock = isDeaf ? undefined : explain
    return new OralEvaluatedItemRichTextV2(sentence.originalText, scores, style, { onTapBlock }).richText
  }

  override dispose(): void {
    clearTimeout(this.actionTimer)
    super.dispose()
  }
}
