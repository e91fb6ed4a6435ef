import type { VLDioRequestTask } from './VLDioRequestTask.ts'

/** What travels with a request through the interceptors. */
export interface RequestExtra {
  taskConfig?: VLDioRequestTask
  /** The request half of the log of the exchange. */
  requestLog?: string
}

/** A request on its way through the interceptors. */
export interface RequestOptions {
  readonly baseURL: string
  readonly url: string
  readonly headers: Readonly<Record<string, string>>
  readonly data: string | null
  /** How long the back end may keep silent, in milliseconds. */
  readonly timeout: number
  readonly signal: AbortSignal | undefined
  readonly extra: RequestExtra
}

/** What has come back, on its way through the interceptors. */
export interface Reply {
  readonly status: number
  readonly headers: Readonly<Record<string, string>>
  /** Decoded, or the text of what is no JSON. */
  readonly data: unknown
  readonly config: RequestOptions
}
