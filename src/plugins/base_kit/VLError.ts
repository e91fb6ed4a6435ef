import { asMap, type JsonMap, readMap } from '@/platform/json.ts'

interface VLErrorDetails {
  reason?: string | null
  errorInfo?: JsonMap | null
}

/** A failure with a code: of the host, or one of the module's own. */
export class VLError extends Error {
  /** The code of a call that the host has not answered. */
  static readonly noAnswer = -2

  override readonly name = 'VLError'
  readonly reason: string | null
  readonly errorInfo: JsonMap | null

  constructor(
    readonly code: number,
    message: string,
    { reason = null, errorInfo = null }: VLErrorDetails = {},
  ) {
    super(message)
    this.reason = reason
    this.errorInfo = errorInfo
  }

  /** Null unless the map, or the JSON text of one, has a whole number as "code" and a text as "message". */
  static from(value: unknown): VLError | null {
    const { code, message, reason, errorInfo } = readMap(value) ?? {}
    if (typeof code !== 'number' || !Number.isInteger(code) || typeof message !== 'string') return null
    return new VLError(code, message, {
      reason: typeof reason === 'string' ? reason : null,
      errorInfo: asMap(errorInfo),
    })
  }

  get detailMessage(): string {
    return `${this.message}(${this.code})${this.reason ?? ''}`
  }

  override toString(): string {
    return this.detailMessage
  }

  toJson(): JsonMap {
    const { code, message, reason, errorInfo } = this
    return { code, message, reason, errorInfo }
  }
}
