import type { Reading } from './Reading.ts'
import { phoneStatics } from './singsound.ts'

const common = ({ overall, length }: Reading) => ({
  engineType: 'zhiyan',
  version: '3.0',
  rank: 100,
  overall,
  wavetime: length,
  info: { tipId: 0, clip: '0.0', snr: '18.2', volume: 41 },
})

/** This engine sends the whole word as one syllable, not as a list. */
function word(reading: Reading) {
  const details = reading.words.map(({ word: char, score, start, end, phones }) => ({
    char,
    score,
    start: Math.round(start),
    end: Math.round(end),
    syllable: { char, score, start: Math.round(start), end: Math.round(end) },
    phone: phones.map(phone => ({ char: phone.code, score: phone.score })),
  }))
  return { ...common(reading), details }
}

/** The score of a sentence comes as a text, its fluency as a bare number. */
function sentence(reading: Reading) {
  const { overall, accuracy, integrity, fluency, words } = reading
  const details = words.map(({ word: char, score, start, end }) => ({
    char,
    score,
    start: Math.round(start),
    end: Math.round(end),
    fluency: { overall: score },
  }))
  const scores = { overall: overall.toFixed(1), accuracy, integrity, fluency }
  return { ...common(reading), ...scores, details, statics: phoneStatics(reading) }
}

/** Words keep their punctuation, in its wide form, and their times have fractions. */
function chapter(reading: Reading) {
  const { accuracy, integrity, fluency, paragraphs } = reading
  const details = paragraphs.map(({ text, score, words }) => ({
    text,
    score,
    fluency,
    snt_details: words.map(each => ({
      char: each.text.replace(',', '，').replace("'", '’'),
      score: each.score,
      start: each.start / 10,
      end: each.end / 10,
      dur: (each.end - each.start) / 10,
    })),
  }))
  return { ...common(reading), accuracy, integrity, fluency, details }
}

/** What the "zhiyan" engine reports, by what it was asked to score: by its own names, or by those of the other engine. */
export const zhiyan = {
  word,
  sentence,
  chapter,
  'en.word.score': word,
  'en.alpha.score': word,
  'en.sent.score': sentence,
  'en.pred.score': chapter,
}
