/** A reply with a success status that is no envelope. */
export class ResponseException extends Error {
  override readonly name = 'ResponseException'

  constructor(
    readonly errorCode: number,
    readonly errorMessage: string | null = null,
  ) {
    super(errorMessage ?? '')
  }

  override toString(): string {
    return `RequestException{errorCode: ${this.errorCode}, errorMessage: ${this.errorMessage ?? ''}}`
  }
}
