import { argbToCss } from '@/toolkit/color.ts'
import { MarkupParser } from './MarkupParser.ts'
import { RichStyle, type TextStyle } from './RichStyle.ts'
import type { StyleType } from './StyleType.ts'

interface ScoredWord {
  readonly word: string
  /** 0xAARRGGBB */
  readonly color: number
}

export interface ColorWordsOptions {
  /** The text to look for; the word without its markup when not given. */
  wordOf?: (word: string) => string
  /** What the text may hold instead: "read" for "red". */
  spellings?: ReadonlyMap<string, string>
  /** Leaves the words alone that took the place of a bracketed alternative. */
  skipsAlternatives?: boolean
}

const indent = ' '.repeat(8)

/** These stay whole, since they are drawn by views of their own, and carry their coloured parts. */
const whole = new Set<StyleType>(['center', 'right', 'ruby'])

/** How many letters of a word end a run when the next one goes on with it, as in "<b>sh</b>ip". */
function lettersBefore(next: RichStyle | undefined, text: string, word: string): number {
  if (!next || whole.has(next.type)) return 0
  const isCutAt = (length: number) => {
    const rest = word.slice(length)
    return text.endsWith(word.slice(0, length)) && (next.text.startsWith(rest) || rest.startsWith(next.text))
  }
  let length = Math.min(word.length - 1, text.length)
  while (length > 0 && !isCutAt(length)) length--
  return Math.max(0, length)
}

/**
 * Lays scored words over the runs of a text. Words are looked for strictly in order: one that a run does not hold
 * waits for the next run, and so do all behind it. Used words leave the list.
 */
export function colorWords(
  runs: readonly RichStyle[],
  words: ScoredWord[],
  {
    wordOf = word => MarkupParser.convertRemoveLabel(word),
    spellings = new Map(),
    skipsAlternatives = false,
  }: ColorWordsOptions = {},
): RichStyle[] {
  const output: RichStyle[] = []
  let used = 0

  const find = (run: RichStyle, text: string, word: string, from: number): number => {
    let start = text.indexOf(word, from)
    while (skipsAlternatives && start >= 0) {
      const range = run.removeTextRanges?.find(({ start: first, end }) => first <= start && start < end)
      if (!range) break
      start = text.indexOf(word, range.end)
    }
    return start
  }

  for (const [index, run] of runs.entries()) {
    const { type, style } = run
    const isWhole = whole.has(type)
    // The pinyin behind the base text is no text to be read.
    const text = type === 'ruby' ? (run.text.split('<rt>')[0] ?? '') : run.text
    const pieces: RichStyle[] = isWhole ? [] : output
    const add = (start: number, end: number, look: TextStyle) =>
      pieces.push(new RichStyle({ text: text.slice(start, end), type, style: look }))
    let cursor = 0
    if (!isWhole && text.startsWith(indent)) {
      output.push(new RichStyle({ text: indent, type: 'normal' }))
      cursor = indent.length
    }
    for (let word = words[used]; word && cursor < text.length; word = words[used]) {
      let wanted = wordOf(word.word)
      let start = find(run, text, wanted, cursor)
      const spelling = spellings.get(wanted)
      const other = spelling ? find(run, text, spelling, cursor) : -1
      if (spelling && other >= 0 && (start < 0 || other < start)) [wanted, start] = [spelling, other]
      const colored = style && { ...style, color: argbToCss(word.color) }
      if (start < 0) {
        const letters = isWhole ? 0 : lettersBefore(runs[index + 1], text.slice(cursor), wanted)
        if (letters === 0) break
        const cut = text.length - letters
        if (cut > cursor) add(cursor, cut, style)
        add(cut, text.length, colored)
        cursor = text.length
        words[used] = { word: wanted.slice(letters), color: word.color }
        break
      }
      const between = text.slice(cursor, start)
      if (between !== '' && !isWhole) add(cursor, start, style)
      if (between !== '' && isWhole && !MarkupParser.isContainLabel(between)) add(cursor, start, colored)
      cursor = start + wanted.length
      if (text[cursor] === ' ') cursor++
      if (cursor > start) add(start, cursor, colored)
      used++
    }
    if (isWhole) output.push(new RichStyle({ text: run.text, type, style, children: pieces }))
    else if (cursor < text.length && !MarkupParser.isLabel(text.slice(cursor)))
      add(cursor, text.length, style)
  }
  words.splice(0, used)
  return output
}
