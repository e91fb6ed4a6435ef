/** Durations are milliseconds, exact to the microsecond. */
export class VLDuration {
  static seconds(seconds: number): number {
    return (Math.sign(seconds) * Math.round(Math.abs(seconds) * 1_000_000)) / 1000
  }

  static vlSeconds(duration: number): number {
    return Math.trunc(duration) / 1000
  }
}
