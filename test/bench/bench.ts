import { chromium } from 'playwright-core'
import { findChromium } from '../../scripts/chromium.ts'
import { feedbackMemory } from './feedbackMemory.ts'
import { firstScreen } from './firstScreen.ts'
import { lessonPicture } from './lessonPicture.ts'
import { listScrolling } from './listScrolling.ts'
import { type Figure, type Measure, median } from './Measure.ts'
import { markedText } from './markedText.ts'
import { paperAnswer } from './paperAnswer.ts'
import { quizAnswer } from './quizAnswer.ts'
import { replyDecoding } from './replyDecoding.ts'
import { paces } from './slowPage.ts'
import { textTaps } from './textTaps.ts'

const measures: Measure[] = [
  firstScreen,
  replyDecoding,
  markedText,
  listScrolling,
  lessonPicture,
  quizAnswer,
  textTaps,
  paperAnswer,
  feedbackMemory,
]

/** Of its aim, above which a figure has no reserve: one slow hour of the machine could make it miss. */
const reserve = 0.9

/** Of the times that the speed of this machine was measured, so many may have been disturbed. */
const mostDisturbed = 0.2

/** Why this machine can't tell whether an aim is missed, by what was found since the given measurement of its speed. */
function doubts(since: number): string | null {
  const found = paces.slice(since)
  if (median(found.map(({ factor }) => factor)) < 1 && found.length > 0) return 'this machine is too slow'
  const disturbed = found.filter(({ isEven }) => !isEven).length
  return disturbed > mostDisturbed * found.length ? 'this machine is too restless' : null
}

function line(figures: readonly Figure[], doubt: string | null): string {
  const [{ name = '', unit = '', aim } = {}] = figures
  const value = median(figures.map(figure => figure.value))
  const told = (number: number) => number.toFixed(value < 10 ? 2 : 0)
  const runs =
    figures.length > 1 ? `, the median of ${figures.map(figure => told(figure.value)).join(', ')}` : ''
  const missed = doubt ? `no verdict: ${doubt}` : 'missed'
  const verdict = aim === undefined ? '' : ` (aim: at most ${aim}, ${value <= aim ? 'met' : missed})`
  return `${name}: ${told(value)} ${unit}${runs}${verdict}`
}

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-gpu'] })
try {
  for (const measure of measures) {
    const since = paces.length
    const runs = [await measure(browser)]
    if (runs[0]?.some(({ value, aim = Infinity }) => value > reserve * aim))
      runs.push(await measure(browser), await measure(browser))
    const doubt = doubts(since)
    for (const index of runs[0]?.keys() ?? []) {
      const figures = runs.flatMap(run => run[index] ?? [])
      console.log(line(figures, doubt))
    }
  }
  const factors = paces.map(({ factor }) => factor)
  const told = [median(factors), Math.min(...factors), Math.max(...factors)].map(each => each.toFixed(1))
  console.log(
    `A cheap phone is slower than this machine by a factor of ${told[0]} (${told[1]} to ${told[2]})`,
  )
} finally {
  await browser.close()
}
