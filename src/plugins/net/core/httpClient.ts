import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { TransportError } from '../error/TransportError.ts'
import { DioClientInterceptors } from './DioClientInterceptors.ts'
import { sendRequest } from './sendRequest.ts'
import type { VLDioRequestTask } from './VLDioRequestTask.ts'
import { VLDioResponse } from './VLDioResponse.ts'

/** How long the back end may keep silent. */
const timeout = 10_000

export async function post(task: VLDioRequestTask, headers: Record<string, string>): Promise<VLDioResponse> {
  const { path: url, cancelToken, catchError } = task
  const extra = { taskConfig: task }
  const options = { baseURL: '', url, headers, data: null, timeout, signal: cancelToken?.signal, extra }
  try {
    return VLDioResponse.from(await DioClientInterceptors.shared.pass(options, sendRequest))
  } catch (error) {
    if (!catchError || !(error instanceof TransportError)) throw error
    VLLog.e('DioClient', `requestTask: error: ${error}`)
    return VLDioResponse.fromError(error)
  }
}
