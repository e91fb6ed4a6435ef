import type { WordDetailsModel } from '../model/WordDetailsModel.ts'

/** One thing that a pupil puts together: a word, or a phonetic part of it. */
export interface SpellPage {
  word: WordDetailsModel
  /** Under which the answer is kept. */
  key: string
  /** In the right order. */
  parts: readonly string[]
  /** What is to be read; null for what is to be heard. */
  prompt: string | null
  /** Where the sound of a phonetic part lies. */
  audio?: string | null
}

/** The parts of a text between slashes. Brackets carry no meaning. */
export const partsOf = (text: string | null | undefined): string[] =>
  (text ?? '')
    .replace(/[[\]]/g, '')
    .split('/')
    .filter(part => part.trim() !== '')
