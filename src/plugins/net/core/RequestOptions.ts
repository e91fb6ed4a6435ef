import type { InternalAxiosRequestConfig } from 'axios'
import type { VLDioRequestTask } from './VLDioRequestTask.ts'

/** What travels with a request through the interceptors. */
export interface RequestExtra {
  taskConfig?: VLDioRequestTask
  /** The request half of the log of the exchange. */
  requestLog?: string
}

declare module 'axios' {
  interface AxiosRequestConfig {
    extra?: RequestExtra
  }
}

export type RequestOptions = InternalAxiosRequestConfig
