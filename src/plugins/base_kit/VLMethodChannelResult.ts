import { HostError, LostAnswer } from '@/platform/HostTransport.ts'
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

function errorOf(thrown: unknown): VLError {
  if (thrown instanceof LostAnswer) return new VLError(VLError.noAnswer, thrown.message)
  const code = thrown instanceof HostError ? Number(thrown.code || unreadableError) : unreadableError
  const message = thrown instanceof Error ? thrown.message : String(thrown)
  return new VLError(Number.isInteger(code) ? code : unreadableError, message)
}

export interface ReadOptions {
  /** A map with neither "data" nor "error" is an empty result, not the data itself. */
  dataCanNull?: boolean
}

/** The outcome of one host call. */
export class VLMethodChannelResult {
  readonly data: unknown
  readonly error: VLError | null

  constructor({ data = null, error = null }: ResultFields = {}) {
    this.data = data
    this.error = error
  }

  /** Reads a reply of any form. */
  static from(reply: unknown, { dataCanNull = false }: ReadOptions = {}): VLMethodChannelResult {
    const map = readMap(reply)
    if (!map) return new VLMethodChannelResult({ data: reply })
    const { data = null, error = null } = map
    if (data !== null || error !== null)
      return new VLMethodChannelResult({ data, error: readError(error, data) })
    return new VLMethodChannelResult(dataCanNull ? {} : { data: map })
  }

  /** As `from`, for a call whose failure is to be a value too. */
  static async fromCall(call: Promise<unknown>, options?: ReadOptions): Promise<VLMethodChannelResult> {
    try {
      return VLMethodChannelResult.from(await call, options)
    } catch (error) {
      return new VLMethodChannelResult({ error: errorOf(error) })
    }
  }

  toJson(): JsonMap {
    return { data: this.data, error: this.error?.toJson() ?? null }
  }
}
