import { isMap } from '@/platform/json.ts'
import { VLLog, VLLogType } from '@/plugins/base_kit/VLLog.ts'
import { ResponseException } from '../error/ResponseException.ts'
import { TransportError, type TransportErrorKind } from '../error/TransportError.ts'
import { ResponseData, sessionEndedState } from '../response/ResponseData.ts'
import { forLog } from './forLog.ts'
import { NetConfig } from './NetConfig.ts'
import type { Reply, RequestOptions } from './RequestOptions.ts'

const end = '\n<------------------------------------'

const described: Record<TransportErrorKind, (error: TransportError) => string> = {
  connectTimeout: () => '\n请求连接超时',
  sendTimeout: () => '\n请求发送超时',
  receiveTimeout: () => '\n请求接收超时',
  response: ({ response, message }) =>
    `\n服务端返回状态错误(${response?.statusCode ?? ''})\nmessage: ${message}`,
  cancel: () => '\n请求被取消',
  other: ({ message }) => `\n请求失败：\nmessage: ${message}`,
}

/** Late replies still come in after a log-out or for the pupil before. They say nothing of the present session. */
function isOfPresentSession({ headers }: RequestOptions): boolean {
  return (headers.authToken ?? '') === (NetConfig.shared.config?.sessionId ?? '')
}

/** Logs every exchange, ends the session when the back end says so, and gives every failure one form. */
export class RequestInterceptor {
  onResponse = (response: Reply): Reply => {
    const { status, data, config } = response
    const { requestLog = '', taskConfig } = config.extra
    const time = taskConfig ? `\n请求耗时：${taskConfig.stopTimer()}ms` : ''
    VLLog.printLog(`${requestLog}${time}\n请求状态码：${status}\n请求结果：\n${forLog(data)}${end}`, {
      logType: VLLogType.info,
    })
    if (status !== 200 || !isMap(data)) return this.throwError(response)
    const isEnded = ResponseData.fromJson(data).state === sessionEndedState
    if (isEnded && isOfPresentSession(config)) NetConfig.shared.config?.onSessionEnded()
    return response
  }

  throwError({ status, data, config }: Reply): never {
    const error = new ResponseException(status, typeof data === 'string' ? data : null)
    throw new TransportError({ kind: 'other', requestOptions: config, error })
  }

  onError = (error: unknown): never => {
    if (!(error instanceof TransportError)) throw error
    const { requestOptions, response, kind } = error
    const { requestLog = '' } = requestOptions.extra
    VLLog.printLog(`${requestLog}${described[kind](error)}${end}`, { logType: VLLogType.info })
    throw new TransportError({ kind, requestOptions, response, error })
  }
}
