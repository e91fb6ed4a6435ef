import { BehaviorSubject } from 'rxjs'
import { afterAwake } from '@/platform/afterAwake.ts'
import type { HostMethod, ModuleMethod } from '@/platform/hostContract.ts'
import { isMap, type JsonMap, readMap } from '@/platform/json.ts'
import { MethodChannel } from '@/platform/MethodChannel.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { VLError } from '@/plugins/base_kit/VLError.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import type { EvaluateTask } from './EvaluateTask.ts'
import { InitSDKParam } from './InitSDKParam.ts'
import { OralEvaluateEngineInitStatusWithParam } from './OralEvaluateEngineInitStatusWithParam.ts'
import type { OralEvaluateInitStatusV2 } from './OralEvaluateInitStatusV2.ts'
import { OralEvaluateTaskStatusDataV2 } from './OralEvaluateTaskStatusDataV2.ts'
import { isFinalStatus } from './OralEvaluateTaskStatusV2.ts'
import { evaluationFailed, readHostStatus } from './readHostStatus.ts'

type Name = 'flutter_evaluate_plugin'

const tag = 'evaluate-v2'

/** Milliseconds after which the module no longer waits for the end of a task, so that the pupil can go on. */
const patience = { result: 30_000, cancel: 3_000 }

const noAnswer = 53003

const failed = (error: VLError) => new VLMethodChannelResult({ error })

/** The module's one line to the speech engines of the host. */
export class FlutterEvaluatePluginV2 {
  static readonly shared = new FlutterEvaluatePluginV2()

  /** The tasks that the host is running, by their id. */
  readonly tasks = new Map<string, EvaluateTask>()
  /** By the value of the engine. */
  readonly engineStates = new Map<string, OralEvaluateEngineInitStatusWithParam>()
  /** From the first sound of any recording to its result. */
  isEvaluating = false
  /** Like `isEvaluating`, and while an engine is being initialised. */
  isBusy = false
  isStarting = false
  /** How loud the pupil speaks, from 0 to 100; null while nothing records or the host does not measure it. */
  readonly volume = new BehaviorSubject<number | null>(null)

  private openChannel: MethodChannel<Name> | null = null
  /** From the call of the host until its reply. */
  private startedTask: EvaluateTask | null = null
  private readonly deadlines = new Map<EvaluateTask, () => void>()
  /** How often the reading of a task was given up, by the id of the task. */
  private readonly givenUp = new Map<string, number>()

  /** Host calls are heard from the first reading on. */
  get channel(): MethodChannel<Name> {
    if (!this.openChannel) {
      this.openChannel = new MethodChannel('flutter_evaluate_plugin')
      this.openChannel.setMethodCallHandler((method, args) => this._channelMethodCallHandler(method, args))
    }
    return this.openChannel
  }

  get limitActionError(): VLError {
    return new VLError(53002, '操作太频繁，请稍候～')
  }

  getEngineState(engineType: string): OralEvaluateEngineInitStatusWithParam | null {
    return this.engineStates.get(engineType) ?? null
  }

  setEngineState(engineType: string, state: OralEvaluateEngineInitStatusWithParam): void {
    this.engineStates.set(engineType, state)
  }

  removeEngineState(engineType: string): void {
    this.engineStates.delete(engineType)
  }

  clearEngineState(): void {
    this.engineStates.clear()
  }

  isIntialized(engineType: string): boolean {
    return this.getEngineState(engineType)?.status === 'Initialized'
  }

  async checkRecordAuthority(): Promise<boolean> {
    return (await this.invoke('authorityRecord')).data === true
  }

  /** Without `hasRecordAuthority` the host is asked whether the module may record. */
  async initSDK(param: InitSDKParam, hasRecordAuthority?: boolean): Promise<OralEvaluateInitStatusV2> {
    if (this.isIntialized(param.engineType)) return 'Initialized'
    const dismiss = GlobalLoading.show()
    this.isBusy = true
    const permitted = hasRecordAuthority ?? (await this.checkRecordAuthority())
    const call = { engineType: param.engineType, param: param.toJson }
    const initialized = permitted && (await this.invoke('initSDK', call)).data === true
    const status = initialized ? 'Initialized' : 'InitializeFailure'
    VLLog.printLog(`InitStatus:OralEvaluateInitStatusV2.${status}`)
    dismiss()
    this.isBusy = false
    const state = OralEvaluateEngineInitStatusWithParam.fromParam(status, param)
    state.engineReady = initialized
    this.setEngineState(param.engineType, state)
    return status
  }

  /** Called by the task's own `start`. */
  async start(task: EvaluateTask): Promise<VLMethodChannelResult> {
    const engineType = task.engineType.value
    VLLog.i(tag, `start(): initStatus = ${this.getEngineState(engineType)}, engineType=${engineType}`)
    if (this.isStarting) {
      VLLog.i(tag, 'start(): 正在启动录音，忽略本次请求')
      return failed(this.limitActionError)
    }
    this.isStarting = true
    try {
      if (!this.isIntialized(engineType)) {
        VLLog.i(tag, 'start(): 本地引擎状态未就绪，尝试初始化后重试')
        const status = await this.initSDK(new InitSDKParam(engineType), true)
        if (status !== 'Initialized') return failed(new VLError(53001, '评测SDK初始化失败'))
      }
      return await this.startReady(task)
    } finally {
      this.isStarting = false
    }
  }

  async stopRecord(task: EvaluateTask): Promise<VLMethodChannelResult> {
    // A pupil who taps again and again would otherwise wait for ever.
    if (this.deadlines.has(task)) return this.call('end', task)
    this.expectResult(task)
    const deadline = this.deadlines.get(task)
    const reply = await this.call('end', task)
    const isRefused = reply.error && reply.error.code !== noAnswer
    // Unless the host has told of the result, or that it evaluates, all the same.
    if (isRefused && deadline && this.deadlines.get(task) === deadline) this.giveUp(task)
    return reply
  }

  cancel(task: EvaluateTask): Promise<VLMethodChannelResult> {
    this.expectWithin(patience.cancel, task, () => {
      this.rename(task)
      this.deliver(task, new OralEvaluateTaskStatusDataV2('Cancelled'))
    })
    return this.call('cancel', task)
  }

  private async startReady(task: EvaluateTask): Promise<VLMethodChannelResult> {
    // Status calls may overtake the reply.
    VLLog.i(tag, `FlutterEvaluatePlugin.addTaskId: ${task.taskId}`)
    this.tasks.set(task.taskId, task)
    this.startedTask = task
    const reply = await this.call('start', task)
    this.startedTask = null
    if (reply.data === true) return reply
    // Without a clear refusal the host may be recording, or begin later, and nobody would end it.
    if (!reply.error || reply.error.code === noAnswer) this.drop(task)
    this.forget(task)
    if (this.tasks.size === 0) {
      this.isEvaluating = false
      this.isBusy = false
    }
    return reply
  }

  /** Never throws: what the host refuses, or does not answer in time, comes back as an error to show. */
  private async invoke(method: HostMethod<Name>, args: unknown = null): Promise<VLMethodChannelResult> {
    const reply = await VLMethodChannelResult.fromCall(this.channel.invokeMethod(method, args))
    if (reply.error) VLLog.e(tag, `${method}: ${reply.error}`)
    const isLost = reply.error?.code === VLError.noAnswer
    return isLost ? failed(new VLError(noAnswer, '评测服务没有响应，请重试')) : reply
  }

  private _channelMethodCallHandler(method: ModuleMethod<Name>, args: unknown): null {
    if (!isMap(args)) return null
    VLLog.printLog(
      `FlutterEvaluatePlugin.callHandle => method: ${method}\narguments: ${JSON.stringify(args)}`,
    )
    if (method === 'updateEngineParams') this.updateEngineParams(args)
    const task = [...this.tasks.values()].find(each => this.hostIdOf(each) === String(args.taskId))
    if (method === 'statusChanged' && task) this.statusChanged(task, args)
    return null
  }

  /** What is read again after it was given up has another id, so that a late word of the host ends nothing. */
  private hostIdOf({ taskId }: EvaluateTask): string {
    const times = this.givenUp.get(taskId)
    return times ? `${taskId}~${times}` : taskId
  }

  private call(method: 'start' | 'end' | 'cancel', task: EvaluateTask): Promise<VLMethodChannelResult> {
    return this.invoke(method, { task: { ...task.dataMap, taskId: this.hostIdOf(task) } })
  }

  private updateEngineParams({ engineType, params }: JsonMap) {
    const changes = readMap(params)
    if (typeof engineType !== 'string' || !changes) return
    if (typeof changes.engineReady === 'boolean') this._applyEngineReady(engineType, changes.engineReady)
    if (changes.resetEngine === true) this.removeEngineState(engineType)
  }

  private _applyEngineReady(engineType: string, ready: boolean) {
    const userId = this.getEngineState(engineType)?.userId
    const status = ready ? 'Initialized' : 'Initializing'
    this.setEngineState(
      engineType,
      new OralEvaluateEngineInitStatusWithParam(status, engineType, userId, ready),
    )
    VLLog.i(tag, `updateEngineParams.engineReady: ${ready}, engineType: ${engineType}`)
  }

  private statusChanged(task: EvaluateTask, args: JsonMap) {
    if (typeof args.reqId === 'string' && args.reqId) task.reqId = args.reqId
    const statusData = readHostStatus(args)
    // Nobody can have cancelled it yet: the host ends what the page before this one recorded under the same id.
    if (statusData?.status === 'Cancelled' && task === this.startedTask) return
    if (statusData) this.deliver(task, statusData)
  }

  private deliver(task: EvaluateTask, statusData: OralEvaluateTaskStatusDataV2) {
    const { status, data } = statusData
    this.isEvaluating = !isFinalStatus(status)
    this.volume.next(status === 'Recording' ? this.measured(data) : null)
    if (this.isEvaluating) {
      this.isBusy = true
      if (status === 'Evaluating') this.expectResult(task)
      task.changeTaskStatus(statusData)
      return
    }
    if (status === 'EvaluateFailure') VLLog.printLog(`errorMsg:${data}`)
    // Before the screen hears of it, since it may start the same task again at once.
    this.forget(task)
    try {
      task.changeTaskStatus(statusData)
    } finally {
      this.isBusy = false
    }
  }

  /** A host without a meter sends 0 all the time. */
  private measured(volume: unknown): number | null {
    return volume === 0 && this.volume.value === null ? null : Number(volume)
  }

  private forget(task: EvaluateTask) {
    this.deadlines.get(task)?.()
    this.deadlines.delete(task)
    if (this.tasks.get(task.taskId) !== task) return
    this.tasks.delete(task.taskId)
    VLLog.i(tag, `FlutterEvaluatePlugin.removeTaskId: ${task.taskId}`)
  }

  /** What took longer to read may take longer on a bad line, and would cost more to read again. */
  private expectResult(task: EvaluateTask) {
    this.expectWithin(Math.max(patience.result, task.elapsed), task, () => this.giveUp(task))
  }

  /** No result will come. */
  private giveUp(task: EvaluateTask) {
    this.drop(task)
    this.deliver(task, new OralEvaluateTaskStatusDataV2('EvaluateFailure', evaluationFailed))
  }

  /** Nobody waits for the host. */
  private drop(task: EvaluateTask) {
    void this.call('cancel', task)
    this.rename(task)
  }

  /** Unless the same is being read again already. */
  private rename(task: EvaluateTask) {
    const { taskId } = task
    if (this.tasks.get(taskId) === task) this.givenUp.set(taskId, (this.givenUp.get(taskId) ?? 0) + 1)
  }

  /** Ends the task in the host's place when no final status comes. */
  private expectWithin(time: number, task: EvaluateTask, end: () => void) {
    if (this.tasks.get(task.taskId) !== task) return
    this.deadlines.get(task)?.()
    this.deadlines.set(task, afterAwake(time, end))
  }
}
