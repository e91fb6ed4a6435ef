/** Red below 60, amber below 85, else green. */
export function scoreColor(score: number): number {
  if (score < 60) return 0xffff3c30
  return score < 85 ? 0xffffa516 : 0xff1dc060
}
