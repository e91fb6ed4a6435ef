import type { AxiosResponse } from 'axios'
import { HttpFailure, type HttpFailureKind, sendHttp } from '@/platform/HttpTransport.ts'
import { TransportError, type TransportErrorKind } from '../error/TransportError.ts'
import { decodeJson } from './decodeJson.ts'
import type { RequestOptions } from './RequestOptions.ts'
import { VLDioResponse } from './VLDioResponse.ts'

const kinds: Record<HttpFailureKind, TransportErrorKind> = {
  connectTimeout: 'connectTimeout',
  timeout: 'receiveTimeout',
  cancelled: 'cancel',
  network: 'other',
}

/** Carries a request of the HTTP client over the module's own transport. */
export async function sendRequest(options: RequestOptions): Promise<AxiosResponse> {
  try {
    const { status, headers, text } = await sendHttp({
      method: 'POST',
      url: `${options.baseURL ?? ''}${options.url ?? ''}`,
      headers: Object.fromEntries(
        Object.entries(options.headers).map(([name, value]) => [name, String(value)]),
      ),
      body: options.data,
      timeout: options.timeout ?? 0,
      signal: options.signal instanceof AbortSignal ? options.signal : undefined,
    })
    const response = { status, headers, statusText: '', data: await decodeJson(text), config: options }
    if (status >= 200 && status < 300) return response
    throw new TransportError({
      kind: 'response',
      requestOptions: options,
      response: VLDioResponse.from(response),
      message: `Http status error [${status}]`,
    })
  } catch (error) {
    if (!(error instanceof HttpFailure)) throw error
    throw new TransportError({ kind: kinds[error.kind], requestOptions: options, error })
  }
}
