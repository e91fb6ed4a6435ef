import type { Reading, ScoredWord } from './Reading.ts'

/** This engine counts time in steps of ten milliseconds. */
const steps = (milliseconds: number) => Math.round(milliseconds / 10)

const span = ({ start, end }: { start: number; end: number }) => ({ start: steps(start), end: steps(end) })

const common = ({ overall, length }: Reading) => ({
  version: '1.4.2',
  res: 'eng.wrd.G4',
  engineType: 'singsound',
  rank: 100,
  precision: 0.1,
  overall,
  pron: overall,
  wavetime: length,
  systime: length + 180,
  pretime: 12,
  delaytime: 64,
  forceout: 0,
  info: { tipId: 0, clip: 0, snr: 21.5, volume: 1834 },
})

function word(reading: Reading) {
  const details = reading.words.map(each => ({
    ...span(each),
    char: each.word,
    score: each.score,
    dur: steps(each.end - each.start),
    accent: '0',
    stress: [{ char: each.word, ref: 1, score: 1 }],
    syllable: [{ ...span(each), char: each.word, score: each.score }],
    phone: each.phones.map(phone => ({ ...span(phone), char: phone.code, score: phone.score })),
  }))
  return { ...common(reading), details }
}

const sentenceWord = (each: ScoredWord) => ({
  ...span(each),
  char: each.word,
  score: each.score,
  dur: steps(each.end - each.start),
  fluency: each.score,
  accent: '0',
  stressref: 0,
  stressscore: 0,
  senseref: 0,
  sensescore: 0,
  toneref: 0,
  tonescore: 0,
  liaisonref: 0,
  liaisonscore: 0,
})

/** One entry for each phone that occurs, with its average score. */
export function phoneStatics({ words }: Reading) {
  const scores = new Map<string, number[]>()
  for (const { code, score } of words.flatMap(each => each.phones))
    scores.set(code, [...(scores.get(code) ?? []), score])
  return [...scores].map(([char, all]) => ({
    char,
    count: all.length,
    score: Math.round(all.reduce((sum, score) => sum + score, 0) / all.length),
  }))
}

function sentence(reading: Reading) {
  const { accuracy, integrity, fluency, speed, words } = reading
  return {
    ...common(reading),
    accuracy,
    integrity,
    fluency: { overall: fluency, pause: 0, speed },
    rhythm: { overall: fluency, stress: 80, tone: 0, sense: 80 },
    details: words.map(sentenceWord),
    statics: phoneStatics(reading),
  }
}

function paragraph(reading: Reading) {
  const { accuracy, integrity, fluency, speed, paragraphs } = reading
  const details = paragraphs.map(({ text, score, words }) => ({
    text,
    score,
    fluency: { overall: fluency, pause: 0, speed },
    snt_details: words.map(each => ({
      ...span(each),
      char: each.text,
      score: each.score,
      dur: steps(each.end - each.start),
      accent: '0',
      fake_pron: 0,
      dp_type: 0,
    })),
  }))
  return { ...common(reading), accuracy, integrity, fluency: { overall: fluency, pause: 0, speed }, details }
}

/** What the "singsound" engine reports, by what it was asked to score. */
export const singsound = {
  'en.word.score': word,
  'en.alpha.score': word,
  'en.sent.score': sentence,
  'en.pred.score': paragraph,
}
