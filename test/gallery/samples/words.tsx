/*
 * Lists word cards in several result styles and, below them, a working recorder for one word. The
 * cards come from a table of entries, states and display parameters. The recorder's state ties
 * together the controls, a wave bar, an evaluation task and the shared audio player: their events
 * end in show, which stores the control status and redraws.
 */
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { OralPlayerControlStatus } from '@/common/widgets/audio/OralPlayerControlStatus.ts'
import { RecordingWaveBar } from '@/common/widgets/audio/RecordingWaveBar.tsx'
import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem as PhonemeScoreItem } from '@/common/widgets/question/TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem.ts'
import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { TGBookUnitDetailItemOralQuestionOralPage_Controls as Controls } from '@/pages/word/widget/TGBookUnitDetailItemOralQuestionOralPage_Controls.tsx'
import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes as Phonemes } from '@/pages/word/widget/TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes.tsx'
import { WordItemWidget } from '@/pages/word/widget/WordItemWidget.tsx'
import { WordResultUIParams } from '@/pages/word/widget/WordResultUIParams.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { media } from '../media.ts'

const { wordSelectionResultUIParams, wordReadingResultUIParams, wordListenAndWriteResultUIParams } =
  WordResultUIParams

const kite = { name: 'kite', enSoundMark: 'kaɪt', textBookParaphrase: 'n. 风筝' }
const phrase = {
  name: 'look forward to hearing from you',
  enSoundMark: 'lʊk ˈfɔːwəd tə ˈhɪərɪŋ frəm ju',
  textBookParaphrase: '期待收到你的来信，常用在书信和电子邮件的末尾，语气礼貌而亲切',
  materialType: 12,
}

/**
 * The state is laid over the model parsed from the entry, so its fields win. Rows that need
 * another flag spread the shared parameters into a new object, which keeps the change out of the
 * other rows.
 */
const rows: [entry: object, state: Partial<WordDetailsModel>, params: WordResultUIParams][] = [
  [kite, {}, wordSelectionResultUIParams],
  [kite, { answer: true }, wordSelectionResultUIParams],
  [kite, { wrongNum: 2 }, { ...wordSelectionResultUIParams, showArrow: true }],
  [phrase, { wrongNum: 1 }, wordListenAndWriteResultUIParams],
  [phrase, { score: 72.26 }, { ...wordReadingResultUIParams, showIndex: false, showArrow: true }],
  [kite, { score: 96 }, { ...wordReadingResultUIParams, hideScore: true }],
  [phrase, {}, wordReadingResultUIParams],
]

/** Owns the bar as a word card does. */
class Reading extends AppWidget {
  createState() {
    return new ReadingState()
  }
}

class ReadingState extends AppWidgetState<Reading> {
  private readonly controls = new Controls()
  /**
   * The callback ends the task unless limitTap is set. It reads task only when it runs, which is
   * why the field may be initialized after this one.
   */
  private readonly wave = new RecordingWaveBar(() => this.controls.limitTap || this.task?.end())
  private readonly task = WordDetailsModel.fromJson({
    id: 'w-library',
    name: 'library',
  }).createOralEvaluateTask()

  override initState() {
    super.initState()
    const { controls, wave, task } = this
    controls.sampleAudioUrl = media('word-library-uk')
    controls.oralEvaluateTask = task
    // Starts the sound and then answers with the status to show: 'Playing' for the sample's own
    // address, 'PlayingRecord' for any other.
    controls.audioPlayCallBack = async url => {
      await VLAudioPlayer.shared.playURL(url)
      return url === controls.sampleAudioUrl ? 'Playing' : 'PlayingRecord'
    }
    controls.onControlStatusChanged = this.show
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ type, value }) => {
      // The prefix covers both 'Playing' and 'PlayingRecord'. Player events that arrive in another
      // status, for instance during a recording, leave the controls as they are.
      if (type === 'PlayerState' && value !== 'playing' && controls.controlStatus.startsWith('Playing')) {
        this.show('Inactive')
      }
    })
    this.vlAddStreamSubscription('player', changes)
    // Stands after the player wiring, so the sample can still be played when the model yields no
    // task.
    if (!task) return
    // The flag is set before onUpdate, so a listener already finds the new value. Any status but
    // 'Recording' puts the controls back to 'Inactive', and that redraw also picks up a result the
    // task has meanwhile stored. 'Recording' is not passed to show here; it can reach it through
    // the controls' own callback.
    task.statusDataBlock = ({ status }) => {
      wave.isRecording = status === 'Recording'
      wave.onUpdate?.(task.elapsed, task.duration)
      if (status !== 'Recording') this.show('Inactive')
    }
  }

  /**
   * An arrow field keeps its this when it is handed to the controls as a bare callback.
   */
  private readonly show = (status: OralPlayerControlStatus) =>
    this.setState(() => {
      this.controls.controlStatus = status
    })

  override build() {
    const { controls, wave, task } = this
    // Undefined without a task or before the first evaluation. The phonemes are drawn only if
    // items returns something for the details, and a missing overall score counts as 0.
    const result = task?.statusData.lastEvaluatedItem?.resultOfWord
    const phonemeItems = PhonemeScoreItem.items(result?.details)
    const flags = { barHeight: 80, showTopScore: false, showBottomScore: true }
    // Wave bar and controls take turns in the same place: the bar during 'Recording', the controls
    // in every other status.
    return (
      <section>
        {phonemeItems && <Phonemes {...flags} score={result?.overall ?? 0} phonemeItems={phonemeItems} />}
        {(controls.controlStatus === 'Recording' ? wave : controls).toElement()}
      </section>
    )
  }

  /**
   * The task is cancelled before the base class disposes the state, since its status callback ends
   * in setState.
   */
  override dispose() {
    this.task?.cancelAndUnbind()
    super.dispose()
  }
}

/**
 * The cards are numbered from 1. The index can serve as React key because the table is fixed,
 * whereas the names repeat.
 */
export const words: RouteBuilder = () => (
  <div style={{ height: '100%', overflow: 'auto', padding: '40px 20px' }}>
    {rows.map(([entry, state, params], index) => (
      <WordItemWidget
        key={index}
        index={index + 1}
        word={Object.assign(WordDetailsModel.fromJson(entry), state)}
        params={params}
      />
    ))}
    {new Reading().toElement()}
  </div>
)
