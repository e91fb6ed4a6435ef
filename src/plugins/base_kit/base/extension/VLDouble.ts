export class VLDouble {
  /** Rounded to one decimal; 0 for what is not a number. */
  static vlFixed(value: number): number {
    return Number.isNaN(value) ? 0 : Number(value.toFixed(1))
  }

  /** One decimal at most: "3", "2.5". */
  static vlToStringAsFixedAndTrimmingZero(value: number): string {
    return value.toFixed(1).replace(/\.0$/, '')
  }
}
