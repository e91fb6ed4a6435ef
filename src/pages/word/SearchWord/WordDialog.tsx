import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { AppBasicInfoCacheUtils } from '@/common/cache/AppBasicInfoCacheUtils.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { AudioControlButton } from '@/common/widgets/audio/AudioControlButton.tsx'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import { RecordingWaveBar } from '@/common/widgets/audio/RecordingWaveBar.tsx'
import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem as PhonemeScoreItem } from '@/common/widgets/question/TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDebounceLimit } from '@/plugins/base_kit/base/utils/VLDebounceLimit.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import type { OralEvaluatedItemResultWordV2 } from '@/plugins/evaluate/OralEvaluatedItemResultWordV2.ts'
import type { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import { evaluationFailed } from '@/plugins/evaluate/readHostStatus.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { WordDetailsPage } from '../WordDetailsPage.tsx'
import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes as Phonemes } from '../widget/TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes.tsx'
import { findWord } from './findWord.ts'
import type { SearchWordModel } from './SearchWordModel.ts'
import type { SearchWordPronunciation } from './SearchWordPronunciation.ts'
import { SearchWordTranslateItem } from './SearchWordTranslateItem.ts'
import styles from './WordDialog.module.css'
import { WordPronunciationSwitchWidgetV2 } from './WordPronunciationSwitchWidgetV2.tsx'

type Watcher = (isFirstOrLast: boolean) => void

const tag = 'evaluate-word-dlg'

/** A sheet with the dictionary entry of a word that the pupil met in a text, to be heard and read aloud. */
export class WordDialog extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly word: SearchWordModel,
    /** The sheet has come into view; false when it was only uncovered. */
    readonly onAppear?: Watcher,
    /** The sheet has left the view; false when it was only covered. */
    readonly onDisappear?: Watcher,
  ) {
    super({ moduleKey })
  }

  /** Looks the word up. Null when there is nothing to show, which the pupil has then been told. */
  static async asyncShow(
    context: BuildContext,
    moduleKey: ModuleKey,
    text: string,
    onAppear?: Watcher,
    onDisappear?: Watcher,
  ): Promise<WordDialog | null> {
    const word = await findWord(context, text)
    return word && new WordDialog(moduleKey, word, onAppear, onDisappear)
  }

  async showDialog(context: BuildContext): Promise<void> {
    this.onAppear?.(true)
    await showModal(context, () => this.toElement())
    this.onDisappear?.(true)
  }

  override createState() {
    return new _WordDialogState()
  }
}

class _WordDialogState extends VLDebounceLimit(AppWidgetStateRouteAware)<WordDialog> {
  private _controlStatus: OralPlayerControlStatus = 'Inactive'
  private _oralEvaluateTask: VLOralEvaluateTaskV2 | null = null
  private readonly _recordingWaveBar = new RecordingWaveBar(() => this.debounceLimit || this.endRecord())
  /** Once it was, the button stays: a recording makes an engine ready that is not. */
  private isEvalEngineInitialized = false
  /** How the word was read. */
  private _result: OralEvaluatedItemResultWordV2 | null = null

  override initState(): void {
    super.initState()
    void this._prepareEngine()
  }

  private async _prepareEngine() {
    const { word, moduleKey } = this.widget
    const engineType = await AppBasicInfoCacheUtils.getEngineType(OralType.word, moduleKey)
    if (!this.mounted) return
    const showButton = () =>
      this.setState(() => {
        this.isEvalEngineInitialized = true
      })
    void this.checkOralEvaluateInitStatusV2(OralType.word, moduleKey, showButton, { usefulAlone: true })
    word.engineType = engineType
    const task = word.oralEvaluateTask
    if (!(task instanceof VLOralEvaluateTaskV2)) return
    task.moduleKey = moduleKey.value
    task.statusDataBlock = statusData => this._follow(task, statusData)
    this._oralEvaluateTask = task
  }

  private _follow(task: VLOralEvaluateTaskV2, { status, data }: OralEvaluateTaskStatusDataV2) {
    task.oralEvaluateResultReport()
    if (status === 'Recording') {
      this._recordingWaveBar.isRecording = true
      this._recordingWaveBar.onUpdate?.(task.elapsed, task.duration)
      return
    }
    const item = task.statusData.lastEvaluatedItem
    this._result = item?.resultOfWord ?? null
    if (item && !this._result) this.showMessageDialogSingle(evaluationFailed)
    if (status === 'EvaluateFailure' && typeof data === 'string' && data) this.showMessageDialog(data)
    this._whenRecordingToRecorded()
  }

  private _whenRecordingToRecorded() {
    VLLog.d(tag, '_whenRecordingToRecorded')
    this._recordingWaveBar.isRecording = false
    this._show('Inactive')
  }

  private _show(status: OralPlayerControlStatus) {
    this.setState(() => {
      this._controlStatus = status
    })
  }

  private readonly startRecord = async () => {
    VLLog.i(tag, 'startRecord()')
    const task = this._oralEvaluateTask
    if (!task || FlutterEvaluatePluginV2.shared.isStarting) return
    if (task.statusData.status === 'Recording') {
      this.endRecord()
      return
    }
    this._show('Recording')
    await VLAudioPlayer.pause()
    if (!this.mounted) return
    const { data, error } = await task.start()
    if (data === true) return
    this.showMessageDialog(error?.detailMessage ?? '开始录音失败，请重试')
    this._show('Inactive')
  }

  private endRecord() {
    VLLog.i(tag, '结束录音')
    this._oralEvaluateTask?.end()
    this._show('Inactive')
  }

  private readonly startPlayAudio = async ({ pronunciation: url }: SearchWordPronunciation) => {
    // The model would be scored as the pupil's voice.
    if (!VLString.isNotEmpty(url) || this._controlStatus === 'Recording') return
    const code = await VLAudioPlayer.shared.playURL(url, text =>
      ReportManager.getInstance().handleGeneralError(
        this.widget.moduleKey.value,
        '97000',
        `Error: ${text}\n URL: ${url}`,
      ),
    )
    VLLog.i(tag, `${code === 1 ? 'play success' : 'play failed'} url: ${url}`)
  }

  private readonly _showDetails = async () => {
    const { word, moduleKey, onAppear, onDisappear } = this.widget
    // The microphone would hear the word there.
    this._oralEvaluateTask?.cancel()
    const closed = new WordDetailsPage(moduleKey, word.id).beingPush(this.context)
    onDisappear?.(false)
    await closed
    if (this.mounted) onAppear?.(false)
  }

  private _scoreWidget(): ReactNode {
    const { overall = null, details } = this._result ?? {}
    if (this._controlStatus === 'Recording' || overall === null) return null
    const phonemeItems = PhonemeScoreItem.items(details)
    const scores = { score: overall, barHeight: 80, showTopScore: false, showBottomScore: true }
    return (
      <div className={styles.score}>
        <Phonemes {...scores} phonemeItems={phonemeItems} />
      </div>
    )
  }

  private _recordWidget(): ReactNode {
    if (!this.isEvalEngineInitialized) return null
    if (this._controlStatus === 'Recording') return this._recordingWaveBar.toElement()
    const status = this._oralEvaluateTask?.statusData.status
    // Until the host tells that it evaluates, the task says that it records.
    const isEvaluating = status === 'Evaluating' || status === 'Recording'
    return (
      <AudioControlButton
        label={isEvaluating ? '正在评分…' : '点击录音'}
        face="assets/images/public/icon_public_record.png"
        size={ScaleEdgeInset.vlSetWidth(104)}
        enabled={!isEvaluating}
        onTap={() => this.debounceLimit || void this.startRecord()}
      />
    )
  }

  override build(): ReactNode {
    const { word } = this.widget
    const meanings = SearchWordTranslateItem.fromJsonString(word.translate) ?? []
    return (
      <section className={styles.sheet}>
        <h2 className={styles.name}>{word.name}</h2>
        <div className={styles.pronunciation}>
          <WordPronunciationSwitchWidgetV2 word={word} onPlay={this.startPlayAudio} />
        </div>
        {meanings.map(({ posName, translate }, index) => (
          <p key={index} className={styles.meaning}>
            <span className={styles.partOfSpeech}>{posName}</span>
            <span>{translate}</span>
          </p>
        ))}
        <button type="button" className={styles.more} onClick={() => void this._showDetails()}>
          单词详情
          <img src="assets/images/public/icon_right_blue_6x10.png" alt="" />
        </button>
        {this._scoreWidget()}
        <div className={styles.record}>{this._recordWidget()}</div>
      </section>
    )
  }

  override dispose(): void {
    void VLAudioPlayer.stop()
    const task = this._oralEvaluateTask
    task?.cancelAndUnbind()
    // Else nothing else could be read aloud until the score comes.
    if (task?.statusData.status === 'Evaluating') void FlutterEvaluatePluginV2.shared.cancel(task)
    super.dispose()
  }
}
