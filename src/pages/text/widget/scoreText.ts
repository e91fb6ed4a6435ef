/** With one decimal at least: "85.0", "72.5". */
export const scoreText = (score: number): string =>
  Number.isInteger(score) ? score.toFixed(1) : String(score)
