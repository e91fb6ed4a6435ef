import { asMap, type JsonMap, readMap } from '@/platform/json.ts'
import { VLError } from './VLError.ts'

/** The code of a failure that the host reported in a form that nobody can read. */
const unreadableError = -1

interface ResultFields {
  data?: unknown
  error?: VLError | null
}

function readError(error: unknown, data: unknown): VLError | null {
  const known = VLError.from(error)
  const text = typeof error === 'string' ? error : JSON.stringify(error)
  if (known || data !== null || ['', 'null', '{}', '[]', 'false'].includes(text)) return known
  // Without data this is a failed call, whatever the host wrote about it.
  const message = asMap(error)?.message
  return new VLError(unreadableError, typeof message === 'string' && message ? message : text)
}

/** The outcome of one host call. */
export class VLMethodChannelResult {
  readonly data: unknown
  readonly error: VLError | null

  constructor({ data = null, error = null }: ResultFields = {}) {
    this.data = data
    this.error = error
  }

  /** Reads a reply of any form. With `dataCanNull`, a map with neither "data" nor "error" is an empty result. */
  static from(reply: unknown, { dataCanNull = false } = {}): VLMethodChannelResult {
    const map = readMap(reply)
    if (!map) return new VLMethodChannelResult({ data: reply })
    const { data = null, error = null } = map
    if (data !== null || error !== null)
      return new VLMethodChannelResult({ data, error: readError(error, data) })
    return new VLMethodChannelResult(dataCanNull ? {} : { data: map })
  }

  toJson(): JsonMap {
    return { data: this.data, error: this.error?.toJson() ?? null }
  }
}
