import type { RequestOptions } from '../core/RequestOptions.ts'
import type { VLDioResponse } from '../core/VLDioResponse.ts'
import { ResponseException } from './ResponseException.ts'

/** "response" is a reply with an error status; "other" is anything without a proper name, such as no network. */
export type TransportErrorKind =
  'connectTimeout' | 'sendTimeout' | 'receiveTimeout' | 'response' | 'cancel' | 'other'

interface TransportErrorFields {
  kind: TransportErrorKind
  requestOptions: RequestOptions
  response?: VLDioResponse | null
  /** What went wrong beneath. */
  error?: unknown
  message?: string
}

/** An exchange with the back end that gave no usable reply. */
export class TransportError extends Error {
  override readonly name = 'TransportError'
  readonly kind: TransportErrorKind
  readonly requestOptions: RequestOptions
  readonly response: VLDioResponse | null
  readonly error: unknown

  constructor({
    kind,
    requestOptions,
    response = null,
    error = null,
    message = String(error ?? ''),
  }: TransportErrorFields) {
    super(message)
    this.kind = kind
    this.requestOptions = requestOptions
    this.response = response
    this.error = error
  }

  /** Leaving a screen cancels its requests, which is no failure. */
  static isCancel(error: unknown): boolean {
    return error instanceof TransportError && error.kind === 'cancel'
  }

  /** The server has replied, if only with an error status or with something unreadable. */
  get isReply(): boolean {
    const { kind, error } = this
    const isInner = error instanceof TransportError && error.isReply
    return kind === 'response' || error instanceof ResponseException || isInner
  }

  get isTimeout(): boolean {
    return this.kind.endsWith('Timeout')
  }

  override toString(): string {
    return `TransportError [${this.kind}]: ${this.message}`
  }
}
