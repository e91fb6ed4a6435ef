import { createRoot } from 'react-dom/client'
import { expect, test } from 'vitest'
import { CustomRatingBar } from './CustomRatingBar.tsx'

test.each([
  [null, 100, 0],
  [50, 0, 0],
  [0, 100, 1],
  [19.9, 100, 1],
  [20, 100, 2],
  [59, 100, 3],
  [60, 100, 4],
  [4, 5, 5],
  [130, 100, 5],
])('a score of %s out of %s fills %s stars', (score, totalScore, stars) => {
  const place = document.createElement('div')
  createRoot(place).render(<CustomRatingBar score={score} totalScore={totalScore} />)
  expect(place.querySelector(`[aria-label="${stars}星"]`)).toBeTruthy()
})
