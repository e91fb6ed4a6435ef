import { uniqueId } from '../../../uniqueId.ts'
import type { HostBridge } from '../HostBridge.ts'
import type { Phone } from '../Phone.ts'
import { androidFolder, documentsFolder, keepFile } from '../phoneFiles.ts'
import { toWav } from '../wav.ts'
import { type Reading, readAloud } from './Reading.ts'
import { type Recorder, record } from './Recorder.ts'
import type { SpeechSettings } from './SpeechSettings.ts'
import { singsound } from './singsound.ts'
import { zhiyan } from './zhiyan.ts'

interface Task {
  engineType: string
  taskId: string
  config: { coreType: string; refText?: string; phones?: Record<string, string> }
  /** The longest time to record, in milliseconds. */
  duration: number
}

interface Run {
  task: Task
  reqId: string
  recorder: Recorder
  timers: ReturnType<typeof setInterval>[]
}

type Report = (reading: Reading) => object

/** By engine and by what it is asked to score. */
const reports: Record<string, Record<string, Report>> = { singsound, zhiyan }

const volumeInterval = 100
const scoringTime = 400
/** The module ends a recording itself; one that it has forgotten is ended some time later. */
const grace = 2000

const refusal = (code: number, message: string) => ({ data: null, error: { code, message } })

const wait = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time))

/** Plays the two speech engines: records, and scores the text that was to be read as the settings say. */
export function serveSpeech(bridge: HostBridge, phone: Phone, settings: SpeechSettings): void {
  const initialised = new Set<string>()
  let run: Run | null = null

  const tell = ({ task, reqId }: Run, status: string, more: object = {}) =>
    void bridge
      .call('flutter_evaluate_plugin', 'statusChanged', { taskId: task.taskId, status, reqId, ...more })
      .catch(() => {})

  bridge.onStart(() => {
    if (run?.timers.length) void stop(run)
    run = null
  })

  async function start(args: unknown) {
    const { task } = Object(args) as { task: Task }
    const { trouble } = settings.state
    if (trouble === 'silentStart') return new Promise(() => {})
    if (trouble === 'refused') return refusal(20001, '没有录音权限')
    if (trouble === 'noStart') return refusal(20002, '录音启动失败')
    if (!initialised.has(task.engineType)) return refusal(20003, '引擎未初始化')
    cancel()
    const recorder = await record(task.config.refText ?? '')
    const started: Run = { task, reqId: uniqueId(), recorder, timers: [] }
    started.timers = [
      setInterval(() => tell(started, 'recording', { volume: recorder.volume() }), volumeInterval),
      setTimeout(() => void end(), task.duration + grace),
    ]
    run = started
    return true
  }

  /** Ends the recording and gives its sound, null when it is too short to hold any. */
  function stop(ended: Run): Promise<AudioBuffer | null> {
    for (const timer of ended.timers) clearInterval(timer)
    ended.timers = []
    return ended.recorder.stop().catch(() => null)
  }

  async function end() {
    const ended = run
    if (!ended || ended.timers.length === 0) return null
    tell(ended, 'evaluating')
    const [sound] = await Promise.all([stop(ended), wait(scoringTime)])
    if (run !== ended || settings.state.trouble === 'silentResult') return null
    const result = sound && settings.state.trouble !== 'noResult' ? await resultOf(ended, sound) : null
    if (run !== ended) return null
    run = null
    if (result) tell(ended, 'success', { result })
    else tell(ended, 'failure', { errorMsg: sound ? '评测失败，请重试' : '没有录到声音，请重试' })
    return null
  }

  function cancel() {
    if (!run) return null
    if (run.timers.length > 0) void stop(run)
    tell(run, 'cancel')
    run = null
    return null
  }

  async function resultOf({ task, reqId }: Run, sound: AudioBuffer) {
    const { engineType, taskId, config } = task
    const { coreType, refText = '', phones = {} } = config
    const report = reports[engineType]?.[coreType]
    if (!report) return null
    const name = `recordings/${reqId}.wav`
    const isIOS = phone.state.system === 'ios'
    const path = `${isIOS ? documentsFolder : androidFolder}/${name}`
    await keepFile(path, toWav(sound))
    const reading = readAloud({
      text: refText,
      phones,
      length: sound.duration * 1000,
      isPhones: coreType === 'en.alpha.score',
      scoreOf: word => settings.scoreOf(word),
    })
    return {
      dtLastResponse: new Date().toISOString(),
      refText,
      eof: 1,
      result: report(reading),
      request_id: reqId,
      recordId: reqId,
      taskId,
      params: { request: { request_id: reqId, ...config } },
      // iOS moves the app's folders with every update: a path within the documents is what lasts.
      recordFilePath: isIOS ? name : path,
      engineType,
    }
  }

  bridge.serve('flutter_evaluate_plugin', {
    authorityRecord: () => settings.state.trouble !== 'refused',
    initSDK: args => {
      initialised.add(String(Object(args).engineType))
      return true
    },
    start,
    end: () => {
      void end()
      return true
    },
    cancel,
  })
}
