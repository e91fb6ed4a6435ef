import { HttpFailure, type HttpFailureKind, sendHttp } from '@/platform/HttpTransport.ts'
import { TransportError, type TransportErrorKind } from '../error/TransportError.ts'
import { decodeJson } from './decodeJson.ts'
import type { Reply, RequestOptions } from './RequestOptions.ts'
import { VLDioResponse } from './VLDioResponse.ts'

const kinds: Record<HttpFailureKind, TransportErrorKind> = {
  connectTimeout: 'connectTimeout',
  timeout: 'receiveTimeout',
  cancelled: 'cancel',
  network: 'other',
}

/** Milliseconds that a text takes on a slow line. */
export const sendingTime = (text: string): number => Math.round(text.length / 5)

/** Carries a request over the module's own transport. */
export async function sendRequest(options: RequestOptions): Promise<Reply> {
  const { baseURL, url, headers, data: body, signal } = options
  const timeout = options.timeout + sendingTime(body ?? '')
  try {
    const reply = await sendHttp({ method: 'POST', url: baseURL + url, headers, body, timeout, signal })
    const { status, text } = reply
    const response = { status, headers: reply.headers, data: await decodeJson(text), config: options }
    if (signal?.aborted) throw new HttpFailure('cancelled')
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
