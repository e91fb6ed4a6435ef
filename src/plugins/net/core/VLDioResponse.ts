import { asMap, type JsonMap } from '@/platform/json.ts'
import { TransportError } from '../error/TransportError.ts'
import type { Reply, RequestExtra, RequestOptions } from './RequestOptions.ts'

interface VLDioResponseFields {
  data: unknown
  headers?: Record<string, unknown>
  requestOptions: RequestOptions
  statusCode?: number | null
  extra?: RequestExtra
  error?: TransportError | null
}

/** A reply of the back end, or with `catchError` what came in place of one. */
export class VLDioResponse {
  /** Null when the body is no JSON object. */
  readonly data: JsonMap | null
  readonly headers: Record<string, unknown>
  readonly requestOptions: RequestOptions
  readonly statusCode: number | null
  readonly extra: RequestExtra
  /** Set when the request was made with `catchError` and failed. */
  readonly error: TransportError | null

  constructor({
    data,
    headers = {},
    requestOptions,
    statusCode = null,
    extra = {},
    error = null,
  }: VLDioResponseFields) {
    this.data = asMap(data)
    this.headers = headers
    this.requestOptions = requestOptions
    this.statusCode = statusCode
    this.extra = extra
    this.error = error
  }

  static from({ data, headers, config, status }: Reply): VLDioResponse {
    return new VLDioResponse({
      data,
      headers,
      requestOptions: config,
      statusCode: status,
      extra: config.extra,
    })
  }

  /** The response that a caller gets who lets the client catch the error. */
  static fromError(error: TransportError): VLDioResponse {
    const { response, requestOptions, error: inner } = error
    return new VLDioResponse({
      data: null,
      ...response,
      requestOptions,
      error: inner instanceof TransportError ? inner : error,
    })
  }
}
