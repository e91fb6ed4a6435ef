import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { playSound } from '@/common/tools/playSound.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { WordUtils } from '@/common/utils/WordUtils.tsx'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import { RecordingWaveBar } from '@/common/widgets/audio/RecordingWaveBar.tsx'
import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem as PhonemeScoreItem } from '@/common/widgets/question/TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import type { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { WordReadingAnswerCache } from '../model/cache/WordReadingAnswerCache.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { type Accent, pronunciationOf } from '../utils/wordSound.ts'
import { TGBookUnitDetailItemOralQuestionOralPage_Controls } from '../widget/TGBookUnitDetailItemOralQuestionOralPage_Controls.tsx'
import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes as Phonemes } from '../widget/TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes.tsx'
import { WordAccentSwitch } from '../widget/WordAccentSwitch.tsx'
import { WordName } from '../widget/WordName.tsx'
import { WordCardFrame } from './WordCardFrame.tsx'
import styles from './WordReadingItem.module.css'

interface WordReading {
  word: WordDetailsModel
  type: WordExamType
  /** How the pupil has read the word so far. */
  answer: WordReadingAnswerCache | null
  isBoldWord: boolean
  /** Of the homework. */
  itemId: string | null
  canRedo: boolean
  /** From the tap on the record button until the reading is kept, or has come to nothing. */
  onBusyChanged: (isBusy: boolean) => void
  /** Keeps a reading that was scored, and ends when that is done or given up. */
  onEvaluated: (word: WordDetailsModel, task: VLOralEvaluateTaskV2) => Promise<void>
  /** How to go on once the word is scored. */
  next: { text: string; onTap: () => void }
}

/** The card of one word that is read aloud. */
export class WordReadingItem extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly reading: WordReading,
  ) {
    super({ moduleKey })
  }

  override createState() {
    return new _WordReadingItemState()
  }
}

/** What becomes of a reading, and what the pupil is told meanwhile. */
const phases = { recording: '正在听你读…', evaluating: '正在评分…', saving: '正在保存…' }

const praises = [
  { from: 85, text: '读得真棒！' },
  { from: 60, text: '不错哦，再读一遍会更好！' },
  { from: -Infinity, text: '别着急，先听一听，再试一次！' },
]

class _WordReadingItemState extends AppWidgetState<WordReadingItem> {
  private readonly _controls = new TGBookUnitDetailItemOralQuestionOralPage_Controls()
  private readonly _recordingWaveBar = new RecordingWaveBar(() => {
    if (this._controls.limitTap) return
    this._controls.oralEvaluateTask?.end()
    // The host may take its time to tell that it evaluates.
    this.enter('evaluating')
  })
  private accent: Accent = 1
  private phase: keyof typeof phases | null = null
  private dismissLoading = () => {}

  override initState(): void {
    this._setOralEvaluateTask(this.widget.reading.word)
    this._controls.audioPlayCallBack = url => this.play(url)
    if (!this.widget.reading.canRedo) {
      this._controls.onTapStartOralEvaluate = () => this.toast('当前作业不允许重复作答哦~')
    }
    this._controls.onControlStatusChanged = status => this.showControlStatus(status)
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      const isOwn = item.itemKey === this.widget.reading.word.id
      if (isOwn && type === 'PlayerState' && value !== 'playing' && this.isPlaying) {
        this.showControlStatus('Inactive')
      }
    })
    this.vlAddStreamSubscription('player', changes)
    super.initState()
  }

  private get isPlaying(): boolean {
    return ['Playing', 'PlayingRecord'].includes(this._controls.controlStatus)
  }

  /** A phonetic symbol does not give its word away before it was read. Phrases may have none. */
  private get isCovered(): boolean {
    const { type, answer } = this.widget.reading
    const isRead = (answer?.result?.overall ?? null) !== null
    return type !== WordExamType.wordRead && !isRead && VLString.isNotEmpty(this.soundMark)
  }

  private get soundMark(): string {
    const { enSoundMark, usaSoundMark } = this.widget.reading.word
    return (this.accent === 1 ? enSoundMark : usaSoundMark) ?? ''
  }

  private get modelAudio(): string | null {
    const { enPronunciation, usaPronunciation } = this.widget.reading.word
    return this.accent === 1 ? (enPronunciation ?? usaPronunciation) : (usaPronunciation ?? enPronunciation)
  }

  private _setOralEvaluateTask(word: WordDetailsModel) {
    const { _controls, widget } = this
    if (!this.isCovered) _controls.sampleAudioUrl = this.modelAudio
    const task = word.oralEvaluateTask
    if (!(task instanceof VLOralEvaluateTaskV2)) return
    task.moduleKey = widget.moduleKey.value
    task.statusDataBlock = statusData => this.follow(task, statusData)
    _controls.oralEvaluateTask = task
  }

  private readonly switchAccent = (accent: Accent) =>
    this.setState(() => {
      this.accent = accent
      this._controls.sampleAudioUrl = this.modelAudio
    })

  private showControlStatus(status: OralPlayerControlStatus) {
    this._controls.controlStatus = status
    if (status === 'Recording') this.enter('recording')
    // Also when a recording that the pupil has ended already did not even begin.
    else if (this.phase === 'recording' || this.phase === 'evaluating') this.enter(null)
    else this.setState()
  }

  private enter(phase: keyof typeof phases | null) {
    const { phase: before } = this
    this.phase = phase
    this._recordingWaveBar.isRecording = phase === 'recording'
    if (phase !== 'recording' && !this.isPlaying) this._controls.controlStatus = 'Inactive'
    this.setState()
    if (Boolean(before) !== Boolean(phase)) this.widget.reading.onBusyChanged(phase !== null)
  }

  private follow(task: VLOralEvaluateTaskV2, { status, data }: OralEvaluateTaskStatusDataV2) {
    task.oralEvaluateResultReport()
    if (status === 'Recording') {
      this._recordingWaveBar.onUpdate?.(task.elapsed, task.duration)
      return
    }
    if (status === 'Evaluating') {
      this.dismissLoading = GlobalLoading.show()
      this.enter('evaluating')
      return
    }
    if (status === 'EvaluateSuccess') void this.keep(task)
    else this.enter(null)
    this.dismissLoading()
    if (status === 'EvaluateFailure') this.tellFailure(String(data ?? ''))
  }

  private async keep(task: VLOralEvaluateTaskV2) {
    const { word, onEvaluated } = this.widget.reading
    this._controls.sampleAudioUrl = this.modelAudio
    this.enter('saving')
    try {
      await onEvaluated(word, task)
    } finally {
      this.enter(null)
    }
  }

  private tellFailure(text: string) {
    ReportManager.getInstance().handleGeneralError(this.widget.moduleKey.value, '96000', text)
    if (text) this.showMessageDialog(text)
  }

  /** Answers at once, also while the sound loads. */
  private async play(url: string): Promise<OralPlayerControlStatus | null> {
    const { word } = this.widget.reading
    const accents: Accent[] = [1, 0]
    const model = accents
      .map(accent => pronunciationOf(word, accent))
      .find(({ wordItem }) => wordItem?.path === url)
    const status = model ? 'Playing' : 'PlayingRecord'
    this.showControlStatus(status)
    const item = model ?? new VLAudioItem(url, { itemKey: word.id })
    await playSound(item, this.widget.moduleKey, text => this.showMessageDialogSingle(text))
    if (this._controls.controlStatus !== status) return null
    return VLAudioPlayer.isPlaying && VLAudioPlayer.shared.currentItem === item ? status : 'Inactive'
  }

  private _scoreOrPlayingWidgets(): ReactNode {
    const { answer, itemId, next } = this.widget.reading
    if (this.phase) return <p className={styles.phase}>{phases[this.phase]}</p>
    if (!answer?.result) return <p className={styles.phase}>点击话筒，大声读出来吧！</p>
    const score = answer.result.overall ?? 0
    // Some reports have none, which is no reason to ask for the word again.
    const phonemeItems = PhonemeScoreItem.items(answer.result.details)
    const pupil = UserData.loggedUserData
    const isLocked = itemId !== null && pupil?.isExpired === true
    const bars = { score, barHeight: 80, showTopScore: false, showBottomScore: true }
    return (
      <>
        {isLocked
          ? VipUtils.lock(this.context, pupil.lastVoucher)
          : phonemeItems && <Phonemes {...bars} phonemeItems={phonemeItems} />}
        <p className={styles.praise}>
          {!isLocked && praises.find(({ from }) => score >= from)?.text}
          <button type="button" className={styles.next} onClick={next.onTap}>
            {next.text}
          </button>
        </p>
      </>
    )
  }

  override build(): ReactNode {
    const { _controls, _recordingWaveBar, phase, isCovered, accent, soundMark } = this
    const { word, isBoldWord, answer } = this.widget.reading
    _controls.recordAudioUrl = answer?.audioUrl ?? null
    const { paraphrase, standardParaphrase, textBookParaphrase, translate, isPhrase } = word
    const style = { color: '#696969', fontSize: ScaleEdgeInset.vlSetWidth(12) }
    const shown = (
      <>
        <WordName text={(isCovered ? soundMark : word.name) ?? ''} isPhrase={isPhrase} isBold={isBoldWord} />
        <WordAccentSwitch accent={accent} onSwitch={this.switchAccent} isShort={isCovered}>
          {!isCovered && VLString.isNotEmpty(soundMark) && (
            <span className={styles.soundMark}>{soundMark}</span>
          )}
        </WordAccentSwitch>
        {!isCovered && (
          <p className={styles.meaning}>
            {WordUtils.showTranslate(paraphrase, standardParaphrase, textBookParaphrase, translate, {
              style,
            })}
          </p>
        )}
      </>
    )
    return (
      <WordCardFrame className={`${styles.word} ${isPhrase ? styles.phrase : ''}`} word={shown}>
        <div className={styles.score} aria-live="polite">
          {this._scoreOrPlayingWidgets()}
        </div>
        <div className={styles.controls} inert={phase === 'evaluating' || phase === 'saving'}>
          {(_controls.controlStatus === 'Recording' ? _recordingWaveBar : _controls).toElement()}
        </div>
      </WordCardFrame>
    )
  }

  override dispose(): void {
    void VLAudioPlayer.release()
    this.dismissLoading()
    this._controls.oralEvaluateTask?.cancelAndUnbind()
    super.dispose()
  }
}
