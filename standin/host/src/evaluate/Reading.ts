import { phonesOf } from './phones.ts'

interface ScoredPhone {
  code: string
  score: number
  /** Milliseconds from the start of the recording. */
  start: number
  end: number
}

export interface ScoredWord {
  /** As it stands in the text. */
  text: string
  /** Without the punctuation around it. */
  word: string
  score: number
  phones: ScoredPhone[]
  start: number
  end: number
}

interface ScoredParagraph {
  text: string
  score: number
  words: ScoredWord[]
}

/** What an engine found out about a recording, before it is put into the engine's own form. */
export interface Reading {
  paragraphs: ScoredParagraph[]
  words: ScoredWord[]
  overall: number
  accuracy: number
  integrity: number
  fluency: number
  /** Words a minute. */
  speed: number
  /** The length of the recording in milliseconds. */
  length: number
}

interface Task {
  text: string
  /** Phone codes of single words, where the module knows them. */
  phones: Record<string, string>
  length: number
  /** The text is itself a row of phone codes. */
  isPhones: boolean
  scoreOf(word: string): number
}

const mean = (values: number[]) =>
  values.length === 0 ? 0 : Math.round(values.reduce((sum, value) => sum + value, 0) / values.length)

const within = (score: number) => Math.max(0, Math.min(100, score))

const trim = (text: string) => text.replace(/^[^\p{L}\p{N}]+|[^\p{L}\p{N}]+$/gu, '')

/** Scores every word of the text that was to be read, as if the recording held all of them in a steady pace. */
export function readAloud({ text, phones, length, isPhones, scoreOf }: Task): Reading {
  const lines = text.split('\n').filter(line => trim(line))
  const tokens = lines.map(line => (isPhones ? [line.trim()] : line.split(/\s+/).filter(trim)))
  const letters = tokens.flat().reduce((sum, token) => sum + token.length + 1, 0)
  const pace = length / Math.max(letters, 1)
  let at = 0

  const score = (token: string): ScoredWord => {
    const start = at
    const word = isPhones ? token : trim(token)
    at += (token.length + 1) * pace
    const codes = isPhones ? token.split(' ') : (phones[word]?.split(' ') ?? phonesOf(word))
    const step = (at - start) / Math.max(codes.length, 1)
    const total = within(scoreOf(word))
    const scored = codes.map((code, index) => ({
      code,
      // Around the score of the word, the middle phone exactly on it.
      score: within(Math.round(total + (index % 3 === 1 ? 0 : index % 3 === 0 ? 3 : -3))),
      start: start + index * step,
      end: start + (index + 1) * step,
    }))
    return { text: token, word, score: total, phones: scored, start, end: at }
  }

  const paragraphs = tokens.map((line, index) => {
    const words = line.map(score)
    return { text: lines[index] ?? '', score: mean(words.map(word => word.score)), words }
  })
  const words = paragraphs.flatMap(paragraph => paragraph.words)
  const overall = mean(words.map(word => word.score))
  return {
    paragraphs,
    words,
    overall,
    accuracy: overall,
    integrity: 100,
    fluency: within(overall + 2),
    speed: Math.round((words.length * 60_000) / Math.max(length, 1)),
    length: Math.round(length),
  }
}
