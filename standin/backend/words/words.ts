import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

interface Phonetic {
  /** The phonemes of a syllable. */
  phonemes: string[]
  /** The name of its sound. */
  sound: string
}

export interface Word {
  id: string
  name: string
  /** A file of `units`, "-" and the number of the section in it. */
  section: string
  /** Empty for a phrase. */
  syllables: string[]
  marks: Record<Accent, string>
  phonetics: Record<Accent, Phonetic[]>
  meaning: string
  /** With its translation. */
  phrase: string
  example: [text: string, translation: string]
}

export type Accent = 'uk' | 'us'

const folder = fileURLToPath(new URL('./units/', import.meta.url))

/** "ˈb r e k-f ə s t" is "ˈbrekfəst" with the syllables [b, r, e, k] and [f, ə, s, t]. */
const markOf = (phonetic: string) => phonetic.replace(/[ -]/g, '')
const syllablesOf = (phonetic: string) =>
  phonetic.split('-').map(syllable => syllable.replace(/[ˈˌ]/g, '').split(' '))

function readWord(line: string, section: string): Word {
  const cells = line.split('|').map(cell => cell.trim())
  const [
    name = '',
    syllables = '',
    uk = '',
    us = '',
    meaning = '',
    phrase = '',
    example = '',
    translation = '',
  ] = cells
  const slug = name.replaceAll(' ', '-')
  const phonetics = (phonetic: string, accent: Accent) =>
    syllables === ''
      ? []
      : syllablesOf(phonetic).map((phonemes, index) => ({
          phonemes,
          sound: `part-${slug}-${accent}-${index + 1}`,
        }))
  const british = phonetics(uk, 'uk')
  return {
    id: `w-${slug}`,
    name,
    section,
    syllables: syllables.split('/').filter(Boolean),
    // A phrase is not cut into phonemes.
    marks: syllables ? { uk: markOf(uk), us: markOf(us || uk) } : { uk, us: us || uk },
    phonetics: { uk: british, us: us ? phonetics(us, 'us') : british },
    meaning,
    phrase,
    example: [example, translation],
  }
}

/** All words of the sample books. */
export const words: readonly Word[] = readdirSync(folder).flatMap(file =>
  readFileSync(folder + file, 'utf8')
    .split('---\n')
    .flatMap((section, index) =>
      section
        .trim()
        .split('\n')
        .map(line => readWord(line, `${file.replace('.txt', '')}-${index + 1}`)),
    ),
)
