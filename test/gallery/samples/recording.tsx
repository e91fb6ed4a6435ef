/*
 * Puts recording cards on one screen and widgets that only play on another. A card joins a
 * control, a wave bar and an evaluation task: the task reports its status, and the card passes it
 * on and chooses which of the two widgets to show. All cards listen to one shared audio player and
 * bring their control back to rest when playing stops. The second screen gives its players a
 * sample, a passage, no audio at all and a clip named as missing.
 */
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { AudioPlayerTitleBar } from '@/common/widgets/audio/AudioPlayerTitleBar.tsx'
import { OralEvaluatePageControl } from '@/common/widgets/audio/OralEvaluatePageControl.tsx'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import { OralPlayerControlWidget } from '@/common/widgets/audio/OralPlayerControlWidget.tsx'
import { PlayStateWidget, type PlayStateWidgetState } from '@/common/widgets/audio/PlayStateWidget.tsx'
import { RecordingWaveBar } from '@/common/widgets/audio/RecordingWaveBar.tsx'
import { ProcessOralEvaluateModel } from '@/publicModel/ProcessOralEvaluateModel.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { GlobalKey } from '@/toolkit/Widget.tsx'
import { media } from '../media.ts'
import styles from './speech.module.css'

const sample = media('sentence-boat')

interface Reading {
  name: string
  onlyRecord: boolean
  /** Seconds. */
  time: number
  /** The bar takes the place of the control while it records. */
  withBar?: boolean
}

const readings: Reading[] = [
  { name: '跟读', onlyRecord: false, time: 10 },
  { name: '背诵', onlyRecord: true, time: 2 },
  { name: '单词', onlyRecord: true, time: 10, withBar: true },
]

/** Owns a control as the cards of the reading screens do. */
class ReadingCard extends AppWidget {
  /**
   * The name serves as the widget key and later as the task id, so every reading needs a different
   * one.
   */
  constructor(readonly reading: Reading) {
    super({ key: reading.name })
  }

  createState() {
    return new ReadingCardState()
  }
}

class ReadingCardState extends AppWidgetState<ReadingCard> {
  private readonly control = new OralEvaluatePageControl()
  /**
   * The task is still null when the bar is made. The arrow looks it up at the time of the call,
   * after initState has set it.
   */
  private readonly bar = new RecordingWaveBar(() => this.task?.end())
  private task: VLOralEvaluateTaskV2 | null = null
  private problem = ''

  override initState() {
    super.initState()
    const { control, bar } = this
    const { onlyRecord, time } = this.widget.reading
    control.onlyRecord = onlyRecord
    // A card that only records gets no sample to play.
    control.sampleAudioUrl = onlyRecord ? null : sample
    // The status is returned only after playURL has resolved, and it tells the control which of
    // its two sounds is playing.
    control.audioPlayCallBack = async (path, isRecord) => {
      await VLAudioPlayer.shared.playURL(path)
      return isRecord ? 'PlayingRecord' : 'Playing'
    }
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ type, value }) => {
      // The player is shared, so this also hears about sounds started elsewhere. The prefix
      // matches both "Playing" and "PlayingRecord", so a card that is recording or evaluating is
      // not thrown back to "Inactive" by them.
      if (type === 'PlayerState' && value !== 'playing' && control.controlStatus.startsWith('Playing')) {
        this.show('Inactive')
      }
    })
    this.vlAddStreamSubscription('player', changes)

    const question = ProcessOralEvaluateModel.fromJson({
      id: 2,
      taskId: this.widget.reading.name,
      refText: 'The boat is on the lake.',
      oralEvaluateTime: time,
    })
    this.task = question?.createOralEvaluateTask() ?? null
    const { task } = this
    // Without a task the card still renders, with a control that has nothing to record for.
    if (!task) return
    control.oralEvaluateTask = task
    task.statusDataBlock = ({ status, data }) => {
      // Set before the early return below, so the bar learns of the end of a recording as well as
      // its start.
      bar.isRecording = status === 'Recording'
      // Stored before show is called, so the render that show causes already includes the message.
      if (status === 'EvaluateFailure') this.problem = String(data)
      // A failure and a finished evaluation both end in "Inactive"; only "Evaluating" is passed on
      // under its own name.
      if (status !== 'Recording') return this.show(status === 'Evaluating' ? 'Evaluating' : 'Inactive')
      // From here on the status is "Recording". Either widget may have no listener for the time at
      // that moment, hence the optional calls.
      control.onRecordingTime?.(task.elapsed, task.duration)
      bar.onUpdate?.(task.elapsed, task.duration)
      // Only a render can put the bar in the control's place. Cards without a bar get their
      // progress through the calls above and need none.
      if (this.widget.reading.withBar) this.setState()
    }
  }

  override dispose() {
    // Done before super.dispose, so the task is cut off while the state is still whole.
    this.task?.cancelAndUnbind()
    super.dispose()
  }

  private show(status: OralPlayerControlStatus) {
    // controlsState can be missing, so the status is also stored on the control itself, where
    // build and the player subscription read it.
    this.control.controlsState?.changeControlStatus(status)
    this.control.controlStatus = status
    this.setState()
  }

  override build() {
    const { name, withBar } = this.widget.reading
    // Once show stores another status, this gives the control its place back.
    const view = withBar && this.control.controlStatus === 'Recording' ? this.bar : this.control
    return (
      <section className={styles.card} aria-label={name}>
        {view.toElement()}
        {this.problem && <p className={styles.problem}>{this.problem}</p>}
      </section>
    )
  }
}

/** What only plays: a read sentence, a phonetic symbol and a whole text. */
class Players extends AppWidget {
  createState() {
    return new PlayersState()
  }
}

class PlayersState extends AppWidgetState<Players> {
  private readonly sentence = new OralPlayerControlWidget({ size: 60 })
  /**
   * build makes a new PlayStateWidget each time. Keeping one key lets the press handler reach the
   * state of the mounted widget.
   */
  private readonly symbolKey = new GlobalKey<PlayStateWidgetState>()
  private readonly passage = new AudioPlayerTitleBar(position => this.hear(position), {
    audioItem: new VLAudioItem(media('passage-kite')),
  })
  /**
   * Has no audio item, unlike the next one, which has an item for a clip named "missing".
   */
  private readonly silent = new AudioPlayerTitleBar(() => {})
  private readonly broken = new AudioPlayerTitleBar(() => {}, {
    audioItem: new VLAudioItem(media('missing')),
  })
  private heard = 0

  override initState() {
    super.initState()
    const { sentence } = this
    sentence.sampleAudioUrl = 'PlayClip'
    sentence.recordAudioUrl = sample
    // Nothing is played here. The callback only answers with a status: "PlayClip" gives "Playing",
    // and the sample used as the recording gives "PlayingRecord".
    sentence.audioPlayCallBack = async audio => (audio === 'PlayClip' ? 'Playing' : 'PlayingRecord')
    sentence.onControlStatusChanged = status =>
      this.setState(() => {
        // The widget reports its new status, and writing it back inside setState makes the next
        // build show it.
        sentence.controlStatus = status
      })
  }

  /**
   * Keeps the last position the passage reported. The hidden output puts it into the DOM, where it
   * can be read without being seen.
   */
  private hear(position: number) {
    this.setState(() => {
      this.heard = position
    })
  }

  override build() {
    const symbol = new PlayStateWidget(34, () => this.symbolKey.currentState?.onPressed(true), {
      key: this.symbolKey,
    })
    return (
      <>
        <section className={styles.card} aria-label="回顾">
          {this.sentence.toElement()}
        </section>
        <section className={styles.card} aria-label="音标">
          {symbol.toElement()}
        </section>
        <section className={styles.card} aria-label="课文">
          {this.passage.toElement()}
          <output hidden>{this.heard}</output>
        </section>
        <section className={styles.card} aria-label="无音频">
          {this.silent.toElement()}
        </section>
        <section className={styles.card} aria-label="坏音频">
          {this.broken.toElement()}
        </section>
      </>
    )
  }
}

export const recording: RouteBuilder = () => (
  <div className={styles.page}>{readings.map(reading => new ReadingCard(reading).toElement())}</div>
)

export const players: RouteBuilder = () => <div className={styles.page}>{new Players().toElement()}</div>
