import type { JsonMap } from '@/platform/json.ts'
import { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import type { EngineType } from '@/plugins/evaluate/EngineType.ts'
import type { EvaluateTask } from '@/plugins/evaluate/EvaluateTask.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import {
  isFinalStatus,
  isUnderWay,
  type OralEvaluateTaskStatusV2,
} from '@/plugins/evaluate/OralEvaluateTaskStatusV2.ts'
import type { OralEvaluateResultV2 } from './OralEvaluateResultV2.ts'
import type { SSOralEvaluateConfigV2 } from './SSOralEvaluateConfigV2.ts'

type Stop = 'end' | 'cancel'

const results: Partial<Record<OralEvaluateTaskStatusV2, OralEvaluateResultV2>> = {
  EvaluateSuccess: 'success',
  EvaluateFailure: 'fail',
  Cancelled: 'cancel',
}

const tickTime = 100

/** One recording that an engine scores. */
export class OralEvaluateTaskV2 implements EvaluateTask {
  /** The value of the screen's module key, for the report of the evaluation. */
  moduleKey: string | null = null
  reqId = ''
  readonly needUploadInfo = true
  statusDataBlock: ((statusData: OralEvaluateTaskStatusDataV2) => void) | null = null
  resultBlock: ((result: OralEvaluateResultV2) => void) | null = null
  statusData = new OralEvaluateTaskStatusDataV2('Ready')
  /** Runs while the recording time is counted. */
  endTimer: ReturnType<typeof setInterval> | null = null
  /** Milliseconds recorded so far. */
  elapsed = 0

  /** "starting" until the host has taken the start, then "running" until a final status. */
  private phase: 'idle' | 'starting' | 'running' = 'idle'
  /** The last one asked for. It waits while the host cannot take it yet, and nothing follows a cancel. */
  private askedStop: Stop | null = null

  /** `duration` is the longest time to record, in milliseconds. */
  constructor(
    readonly engineType: EngineType,
    readonly taskId: string,
    readonly config: SSOralEvaluateConfigV2,
    public duration: number,
  ) {}

  get dataMap(): JsonMap {
    return {
      engineType: this.engineType.value,
      taskId: this.taskId,
      config: this.config.dataMap,
      duration: Math.trunc(this.duration),
      needUploadInfo: this.needUploadInfo,
    }
  }

  /** The result's error tells why nothing is recorded. */
  async start(): Promise<VLMethodChannelResult> {
    const bridge = FlutterEvaluatePluginV2.shared
    // The bridge refuses this one; the start that is under way may be this task's own.
    if (bridge.isStarting) return bridge.start(this)
    // The host would refuse it, or take the end of this recording for that of the next one.
    if (this.phase === 'running') {
      return new VLMethodChannelResult(this.endTimer ? { data: true } : { error: bridge.limitActionError })
    }
    this.phase = 'starting'
    this.askedStop = null
    const reply = await bridge.start(this)
    // A final status may have overtaken the reply.
    if (this.phase !== 'starting') return reply
    const { status } = this.statusData
    if (reply.data !== true) {
      this.phase = 'idle'
      // The host told of a recording all the same; no more will be heard of it.
      if (isUnderWay(status)) this.changeTaskStatus(new OralEvaluateTaskStatusDataV2('Cancelled'))
      return reply
    }
    this.phase = 'running'
    if (this.askedStop) this.send(this.askedStop)
    else if (status !== 'Evaluating') this.startEndTimer()
    return reply
  }

  /** Has the host evaluate what was recorded. */
  end(): void {
    this.stop('end')
  }

  /** Discards what was recorded. */
  cancel(): void {
    this.stop('cancel')
  }

  cancelAndUnbind(): void {
    this.cancel()
    this.statusDataBlock = null
  }

  changeTaskStatus(statusData: OralEvaluateTaskStatusDataV2): void {
    const { status } = statusData
    if (isFinalStatus(status)) this.phase = 'idle'
    if (isFinalStatus(status) || status === 'Evaluating') this._cancelEndTimer()
    this.statusData = statusData
    this.statusDataBlock?.(statusData)
    // Read only now: the callback above may have installed it for this very status.
    const result = results[status]
    if (result) this.resultBlock?.(result)
  }

  private stop(how: Stop) {
    // The time stays, since the host may tell of the recording until it has stopped too.
    this.stopClock()
    if (this.phase === 'idle' || this.askedStop === 'cancel') return
    if (this.phase === 'running' && this.statusData.status === 'Evaluating') return
    this.askedStop = how
    if (this.phase === 'running') this.send(how)
  }

  private send(how: Stop) {
    const bridge = FlutterEvaluatePluginV2.shared
    void (how === 'end' ? bridge.stopRecord(this) : bridge.cancel(this))
  }

  private startEndTimer() {
    this._cancelEndTimer()
    const startedAt = performance.now()
    this.endTimer = setInterval(() => {
      this.elapsed = performance.now() - startedAt
      this.changeTaskStatus(new OralEvaluateTaskStatusDataV2('Recording', true))
      if (this.endTimer && this.elapsed >= this.duration) this.end()
    }, tickTime)
  }

  private stopClock() {
    if (this.endTimer) clearInterval(this.endTimer)
    this.endTimer = null
  }

  private _cancelEndTimer() {
    this.stopClock()
    this.elapsed = 0
  }
}
