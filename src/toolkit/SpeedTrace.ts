/** The speed is taken from the last moments only: a finger that has paused does not throw. */
const recent = 80

/** How fast a finger moves along one line, in its lengths a millisecond. */
export class SpeedTrace {
  private points: { place: number; time: number }[] = []

  clear(): void {
    this.points = []
  }

  add(place: number, time: number): void {
    this.points = [...this.points.filter(point => time - point.time < recent), { place, time }]
  }

  speedAt(now: number): number {
    const [first] = this.points.filter(({ time }) => now - time < recent)
    const last = this.points.at(-1)
    return first && last && last.time > first.time ? (last.place - first.place) / (last.time - first.time) : 0
  }
}
