import { Axios } from 'axios'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { TransportError } from '../error/TransportError.ts'
import { DioClientInterceptors } from './DioClientInterceptors.ts'
import { sendRequest } from './sendRequest.ts'
import type { VLDioRequestTask } from './VLDioRequestTask.ts'
import { VLDioResponse } from './VLDioResponse.ts'

/** How long the back end may keep silent. */
const timeout = 10_000

const client = new Axios({ adapter: sendRequest, timeout })
DioClientInterceptors.shared.addTo(client)

export async function post(task: VLDioRequestTask, headers: Record<string, string>): Promise<VLDioResponse> {
  const { method, path: url, cancelToken, catchError } = task
  const signal = cancelToken ? { signal: cancelToken.signal } : {}
  try {
    return VLDioResponse.from(
      await client.request({ method, url, headers, extra: { taskConfig: task }, ...signal }),
    )
  } catch (error) {
    if (!catchError || !(error instanceof TransportError)) throw error
    VLLog.e('DioClient', `requestTask: error: ${error}`)
    return VLDioResponse.fromError(error)
  }
}
