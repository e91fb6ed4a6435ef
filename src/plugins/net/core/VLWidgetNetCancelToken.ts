import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import { ApiError } from '../error/ApiError.ts'
import { ResponseData, sessionEndedState } from '../response/ResponseData.ts'
import { DioClient } from './DioClient.ts'
import type { VLDioRequestTask } from './VLDioRequestTask.ts'
import type { VLDioResponse } from './VLDioResponse.ts'

/** Milliseconds that a toast stays. */
const toastTime = 2000

interface Running {
  /** What it asks. The data may change while it is sent. */
  question: string
  /** Answers the caller in place of the server. */
  answer(reply: VLDioResponse): void
}

/** Gives a screen, or a model that loads its own data, a register of its running requests. */
export function VLWidgetNetCancelToken<T extends Constructor>(Base: T) {
  abstract class NetRequester extends Base {
    /** The oldest first. */
    private readonly _requestingTasks = new Map<VLDioRequestTask, Running>()
    private _lastNote = { text: '', time: 0 }

    /** Whether the pupil is at what is asked for. Else nothing holds them up, and no refusal is told. */
    protected get isInFront(): boolean {
      return true
    }

    /** The bare response: the envelope is not read and nothing is shown. */
    async postTaskResponse(task: VLDioRequestTask): Promise<VLDioResponse> {
      task.cancelToken ??= new AbortController()
      task.showLoading &&= this.isInFront
      const question = task.path + JSON.stringify(task.data)
      const newer = new Promise<VLDioResponse>(answer =>
        this._requestingTasks.set(task, { question, answer }),
      )
      try {
        const reply = await Promise.race([DioClient.requestTask(task), newer])
        if (!task.outlivesScreen) this._answerEarlier(task, reply)
        return reply
      } finally {
        this._requestingTasks.delete(task)
      }
    }

    /** Who has asked the same before, and still waits, gets this reply too: their own would be older. */
    private _answerEarlier(task: VLDioRequestTask, reply: VLDioResponse) {
      const question = this._requestingTasks.get(task)?.question
      for (const [earlier, running] of this._requestingTasks) {
        if (earlier === task) return
        if (running.question !== question || !ResponseData.fromJson(reply.data ?? {}).isSuccess) continue
        earlier.dismissLoading()
        running.answer(reply)
      }
    }

    /** Shows what the server says to a failure. With `returnSuccessOnly` a failure is raised as an `ApiError`. */
    async postTask(task: VLDioRequestTask, { returnSuccessOnly = false } = {}): Promise<ResponseData> {
      const { data, error } = await this.postTaskResponse(task)
      const envelope = ResponseData.fromJson(data ?? {})
      envelope.error = error
      if (envelope.isSuccess) return envelope
      // Whoever ends a session says so, once for all requests.
      const isTold = envelope.state === sessionEndedState
      if (envelope.note && !isTold && (this.isInFront || task.outlivesScreen))
        this._tellRefusal(envelope.note)
      if (returnSuccessOnly) throw ApiError.fromResponse(envelope)
      return envelope
    }

    /** A busy server refuses all that a screen asks for in the same words, which the pupil reads once. */
    private _tellRefusal(text: string) {
      const time = performance.now()
      if (text === this._lastNote.text && time - this._lastNote.time < toastTime) return
      this._lastNote = { text, time }
      void FlutterVLBaseMCPlugin.shared.toast(text)
    }

    cancelRequestingTasks(): void {
      const tasks = [...this._requestingTasks.keys()]
      if (tasks.length === 0) return
      for (const task of tasks) {
        if (task.outlivesScreen) task.dismissLoading()
        else task.cancelToken?.abort('cancel')
      }
      VLLog.i('VLWidgetNetCancelToken', `取消${tasks.length}个请求任务`)
    }
  }
  return NetRequester
}
