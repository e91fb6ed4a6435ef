/** Of a score in the computer room. Nothing out of nothing counts as full marks. */
export function examScoreColor(score: number, totalScore: number): number {
  const rate = (score / totalScore) * 100
  if (rate < 60) return 0xfff13a3a
  return rate < 85 ? 0xffffa800 : 0xff1dc060
}
