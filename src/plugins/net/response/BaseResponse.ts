import type { JsonMap } from '@/platform/json.ts'
import { readState } from './readState.ts'

interface BaseResponseFields {
  state: number
  note?: string
  data?: unknown
}

/** The envelope as a plain record. */
export class BaseResponse {
  readonly state: number
  readonly note: string
  readonly data: unknown

  constructor({ state, note = '', data = null }: BaseResponseFields) {
    this.state = state
    this.note = note
    this.data = data
  }

  /** Null without a state. */
  static fromJson(map: JsonMap): BaseResponse | null {
    const state = readState(map)
    const { note, data } = map
    return state === null
      ? null
      : new BaseResponse({ state, data, note: typeof note === 'string' ? note : '' })
  }

  toJson(): JsonMap {
    const { state, data, note } = this
    return { state, ...(data === null ? {} : { data }), note }
  }
}
