import { useState } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { OralEvaluatedItemRichTextV2 } from '@/common/evaluate/OralEvaluatedItemRichTextV2.ts'
import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { uploadRecording } from '@/common/tools/uploadRecording.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { parseJson } from '@/platform/json.ts'
import { serveFiles } from '@/platform/serveFiles.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { OralEvaluatedItemWordScoreV2 } from '@/plugins/evaluate/OralEvaluatedItemWordScoreV2.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { ProcessOralEvaluateModel } from '@/publicModel/ProcessOralEvaluateModel.ts'
import { argbToCss } from '@/toolkit/color.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import styles from './speech.module.css'

const wordsOf: Record<number, (item: OralEvaluatedItemV2) => OralEvaluatedItemWordScoreV2[]> = {
  1: item => (item.resultOfWord?.details ?? []).flatMap(({ wordScore }) => wordScore ?? []),
  2: item => item.resultOfSentence?.wordScoreList ?? [],
  3: item => item.resultOfParagraph?.wordScoreList ?? [],
}

const samples = [
  { id: 1, taskId: 'word', name: '单词', refText: 'elephant', oralEvaluateTime: 5 },
  {
    id: 2,
    name: '句子',
    refText: 'My <b>little</b> sister has [2/two] white rabbits.',
    oralEvaluateTime: 10,
  },
  {
    id: 3,
    taskId: 'paragraph',
    name: '段落',
    refText:
      'Last Sunday, Tom went to the zoo with his parents.<br>He saw a big elephant, and it’s his favourite animal now!',
    oralEvaluateTime: 30,
  },
]

type Sample = (typeof samples)[number]

/** Something to read aloud, with its score and its recording. */
class ReadingCard extends AppWidget {
  constructor(
    readonly sample: Sample,
    readonly engine: EngineType,
    readonly onRecorded: (path: string) => void,
  ) {
    super({ key: `${engine}${sample.id}` })
  }

  createState() {
    return new ReadingCardState()
  }
}

class ReadingCardState extends AppWidgetState<ReadingCard> {
  private task: VLOralEvaluateTaskV2 | null = null
  private volume = 0
  private problem = ''
  private isOpening = false
  private path: string | null = null
  private playButton = '播放录音'

  override initState() {
    super.initState()
    const { onPlayerChanged } = VLAudioPlayer.shared
    this.vlAddStreamSubscription(
      'player',
      onPlayerChanged.subscribe(({ item, type, value }) => {
        if (type !== 'PlayerState' || item.url !== this.path) return
        this.setState(() => {
          this.playButton = value === 'playing' ? '播放中' : '再听一遍'
        })
      }),
    )
    const question = ProcessOralEvaluateModel.fromJson(this.widget.sample)
    if (!question) return
    question.engineType = this.widget.engine
    this.task = question.createOralEvaluateTask()
    if (!this.task) return
    this.task.statusDataBlock = ({ status, data, lastEvaluatedItem }) => {
      this.setState(() => {
        if (typeof data === 'number') this.volume = data
        if (status === 'EvaluateFailure') this.problem = String(data)
      })
      if (lastEvaluatedItem) void this.keep(lastEvaluatedItem)
    }
  }

  private async keep(item: OralEvaluatedItemV2) {
    this.path = item.audioUrl ?? (await item.recordFilePath)
    if (this.path) this.widget.onRecorded(this.path)
    this.setState()
  }

  override dispose() {
    this.task?.cancelAndUnbind()
    super.dispose()
  }

  private readonly record = async () => {
    if (!(await this.checkRecordAuthority())) return
    this.setState(() => {
      this.problem = ''
      this.isOpening = true
    })
    const reply = await this.task?.start()
    this.setState(() => {
      this.problem = reply?.error?.detailMessage ?? ''
      this.isOpening = false
    })
  }

  private readonly play = () =>
    VLAudioPlayer.shared.playURL(this.path ?? '', problem =>
      this.setState(() => {
        this.problem = problem
      }),
    )

  /** Shows the answer as another phone would find it. */
  private readonly upload = async () => {
    const item = this.task?.statusData.lastEvaluatedItem
    if (!item) return
    const recording = await uploadRecording(item)
    if ('url' in recording) item.audioUrl = recording.url
    const { data } = await AppAnswerTools.uploadInfo(JSON.stringify(item.toJson()), 'home')
    const answer = parseJson((await AppAnswerTools.loadInfo(String(data), null)) ?? '')
    this.task?.changeTaskStatus(new OralEvaluateTaskStatusDataV2('LastScore', answer))
  }

  override build() {
    const { task, problem, isOpening, volume, path, record, play, upload } = this
    const { id, name, refText } = this.widget.sample
    if (!task) return null
    const { status, lastEvaluatedItem: item } = task.statusData
    const isRecording = isOpening || status === 'Recording'
    const scores = item ? (wordsOf[id]?.(item) ?? []) : []
    const color = (score: number) => argbToCss(new OralEvaluatedItemWordScoreV2(name, score).color)
    return (
      <section className={styles.card} aria-label={name} data-status={status}>
        <header>
          {name}
          {item && (
            <span className={styles.score} style={{ color: color(item.resultOverall) }}>
              {item.resultOverall}
            </span>
          )}
        </header>
        <p className={styles.text}>{new OralEvaluatedItemRichTextV2(refText, scores, {}).richText}</p>
        {item && (
          <p className={styles.details}>
            {id === 1 && item.resultOfWord?.details?.[0]?.phone?.map(({ phone }) => phone).join(' ')}
            {id === 2 && `流利度 ${item.resultOfSentence?.fluency?.overall}`}
            {id === 3 && `流利度 ${item.resultOfParagraph?.fluency}`} · {item.waveTime.toFixed(1)} 秒
          </p>
        )}
        <div className={styles.actions}>
          <button
            type="button"
            className={`${styles.record} ${isRecording ? styles.running : ''}`}
            disabled={status === 'Evaluating'}
            onClick={() => (isRecording ? task.end() : void record())}
          >
            {isRecording ? '停止' : status === 'Evaluating' ? '评测中' : '录音'}
          </button>
          {path && (
            <button type="button" onClick={() => void play()}>
              {this.playButton}
            </button>
          )}
          {status === 'EvaluateSuccess' && (
            <button type="button" onClick={() => void upload()}>
              上传
            </button>
          )}
          {status === 'Recording' && (
            <div className={styles.level} style={{ transform: `scaleX(${volume / 100})` }} />
          )}
        </div>
        {problem && <p className={styles.problem}>{problem}</p>}
        {isRecording && (
          <div className={styles.time} style={{ transform: `scaleX(${task.elapsed / task.duration})` }} />
        )}
      </section>
    )
  }
}

const engines = [
  { name: '引擎一', engine: EngineType.sound },
  { name: '引擎二', engine: EngineType.zhiYan },
]

/** Three seconds for each recording, on a background that only the module itself has. */
function Dubbing({ recordings }: { recordings: string[] }) {
  const [result, setResult] = useState('')
  const merge = async () => {
    serveFiles()
    const background = await fetch('assets/sounds/audio/true.mp3')
    await FileStore.write('library/background.mp3', await background.blob())
    const parts = recordings.map((path, index) => ({
      path,
      sectionBeginTime: index * 3 + 1,
      sectionEndTime: index * 3 + 4,
    }))
    const reply = await VLMethodChannel.shared.audiosMergeAndStitching('library/background.mp3', parts)
    setResult(reply.error?.detailMessage ?? String(reply.data))
    if (!reply.error) await VLAudioPlayer.shared.playURL(String(reply.data))
  }
  return (
    <section className={styles.card} aria-label="配音">
      <header>配音</header>
      <div className={styles.actions}>
        <button type="button" disabled={recordings.length === 0} onClick={() => void merge()}>
          合成并播放
        </button>
      </div>
      {result && <p className={styles.details}>{result}</p>}
    </section>
  )
}

function SpeechPage() {
  const [chosen, choose] = useState(EngineType.sound)
  const [recordings, setRecordings] = useState<string[]>([])
  const keep = (path: string) => setRecordings(known => [...known, path])
  return (
    <div className={styles.page}>
      <div className={styles.engines}>
        {engines.map(({ name, engine }) => (
          <button key={name} type="button" aria-pressed={engine === chosen} onClick={() => choose(engine)}>
            {name}
          </button>
        ))}
      </div>
      {samples.map(sample => new ReadingCard(sample, chosen, keep).toElement())}
      <Dubbing recordings={recordings} />
    </div>
  )
}

export const speech: RouteBuilder = () => <SpeechPage />
