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

function line(figures: readonly Figure[]): string {
  const [{ name = '', unit = '', aim } = {}] = figures
  const value = median(figures.map(figure => figure.value))
  const told = (number: number) => number.toFixed(value < 10 ? 2 : 0)
  const runs =
    figures.length > 1 ? `, the median of ${figures.map(figure => told(figure.value)).join(', ')}` : ''
  const verdict = aim === undefined ? '' : ` (aim: at most ${aim}, ${value <= aim ? 'met' : 'missed'})`
  return `${name}: ${told(value)} ${unit}${runs}${verdict}`
}

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-gpu'] })
try {
  for (const measure of measures) {
    const runs = [await measure(browser)]
    if (runs[0]?.some(({ value, aim = Infinity }) => value > reserve * aim))
      runs.push(await measure(browser), await measure(browser))
    for (const index of runs[0]?.keys() ?? []) console.log(line(runs.flatMap(run => run[index] ?? [])))
  }
} finally {
  await browser.close()
}
