/** To one decimal, halves up; 0 without any. */
export const meanScore = (scores: readonly (number | null)[]): number => {
  const sum = scores.reduce<number>((total, score) => total + (score ?? 0), 0)
  return Math.round((sum / scores.length) * 10) / 10 || 0
}
