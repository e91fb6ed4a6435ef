import { isOfType, type JsonMap, type JsonType, type JsonTypes } from '@/platform/json.ts'
import type { TransportError } from '../error/TransportError.ts'

/** The session has ended. */
export const sessionEndedState = 22
const successState = 11

/** Sent as a number or as its text. Throws when it is neither. */
function readState({ state = null }: JsonMap): number | null {
  if (state === null || typeof state === 'number') return state
  if (typeof state === 'string' && /^\s*[+-]?\d+\s*$/.test(state)) return Number(state)
  throw new SyntaxError(`The state of a reply is no number: ${state}`)
}

/** The envelope of every reply. */
export class ResponseData {
  /** Set when the request was made with `catchError` and failed; the rest then comes from the error's reply. */
  error: TransportError | null = null

  constructor(
    readonly state: number | null,
    readonly data: unknown = null,
    /** What the server tells the pupil. */
    readonly note: string | null = null,
  ) {}

  /** A state sent as text becomes a number in the map itself too. */
  static fromJson(map: JsonMap): ResponseData {
    const state = readState(map)
    if (state !== null) map.state = state
    const { data = null, note } = map
    return new ResponseData(state, data, typeof note === 'string' ? note : null)
  }

  get isSuccess(): boolean {
    return this.state === successState
  }

  /** The data of a success when it is of the given type. */
  dataWhenSuccess<T extends JsonType>(type: T): JsonTypes[T] | null {
    return this.isSuccess && isOfType(type, this.data) ? this.data : null
  }

  toString(): string {
    const { state, note, data, error } = this
    return `{state: ${state}, note: ${note}, data: ${JSON.stringify(data)}, error: ${error}}`
  }
}
