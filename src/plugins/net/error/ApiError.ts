import { type ResponseData, sessionEndedState } from '../response/ResponseData.ts'

/** A refusal of the back end, for callers that accept only success. */
export class ApiError extends Error {
  override readonly name = 'ApiError'

  constructor(
    readonly state: string,
    readonly note: string,
    readonly data: unknown = null,
  ) {
    super(note)
  }

  static fromResponse({ state, note, data }: ResponseData): ApiError {
    return new ApiError(String(state ?? ''), note ?? '', data)
  }

  /** Whether the pupil knows already: by the server's note, or by the request to log in again. */
  get isTold(): boolean {
    return this.note !== '' || this.state === String(sessionEndedState)
  }

  override toString(): string {
    const data = typeof this.data === 'string' ? this.data : JSON.stringify(this.data)
    return `Response: state = ${this.state}, note = ${this.note}, data = ${data}`
  }
}
