/** How good a score is. One that is no number counts as the best. */
export const scoreLevelOf = (score: number): 'Low' | 'Middle' | 'High' =>
  score < 60 ? 'Low' : score < 85 ? 'Middle' : 'High'
