import { chromium } from 'playwright-core'
import { findChromium } from '../../scripts/chromium.ts'
import { feedbackMemory } from './feedbackMemory.ts'
import { firstScreen } from './firstScreen.ts'
import { lessonPicture } from './lessonPicture.ts'
import { listScrolling } from './listScrolling.ts'
import type { Figure, Measure } from './Measure.ts'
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

function line({ name, value, unit, aim }: Figure): string {
  const figure = `${name}: ${value.toFixed(value < 10 ? 2 : 0)} ${unit}`
  if (aim === undefined) return figure
  return `${figure} (aim: at most ${aim}, ${value <= aim ? 'met' : 'missed'})`
}

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-gpu'] })
try {
  for (const measure of measures) {
    for (const figure of await measure(browser)) console.log(line(figure))
  }
} finally {
  await browser.close()
}
