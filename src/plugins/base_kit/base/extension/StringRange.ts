/** A stretch of a text that took the place of another one. */
export class StringRange {
  constructor(
    readonly start: number,
    readonly end: number,
    readonly text: string,
  ) {}

  toJson() {
    return { start: this.start, end: this.end, text: this.text }
  }
}
