import { md5 } from 'js-md5'
import { phoneTable } from './phoneTable.ts'
import { StringRange } from './StringRange.ts'
import { replaceGroups } from './textGroups.ts'

const brackets = ['[', ']'] as const
const braces = ['{', '}'] as const

const punctuation = new Set('。，?!.,？！、"”()（）')

const englishPunctuation: readonly (readonly [string, string])[] = [
  ['＇', "'"],
  ['’', "'"],
  ['，', ','],
  ['。', '.'],
  ['“', '"'],
  ['”', '"'],
  ['<br/>', '\n'],
  ['！', '!'],
  ['？', '?'],
  ['（', '('],
  ['）', ')'],
]

/** In this order, since taking one tag away can join the pieces of a later one. */
const labels =
  '<i> <b> <l> <b> <r> <c> <blockquote> <u> <u2> <ruby> <rt> <t> [ <br> </i> </b> </l> </blockquote> </r> </c> </blockquote> </u> </u2> </ruby> </rt> </t> ] <br/>'.split(
    ' ',
  )

const symbolOfCode = new Map(phoneTable)
/** Pupils and the back end write the symbol of "g" either way. */
const codeOfSymbol = new Map([...phoneTable.map(([code, symbol]) => [symbol, code] as const), ['g', 'g']])

/** With it iPhones part the letters typed on a Chinese keyboard, and it may stay in the text. */
const syllableGap = '\u2006'

const decimal = /^[+-]?(\d+(?:\.\d*)?|\.\d+)(e[+-]?\d+)?$/i

/** Operations on texts. A text is blank when it is null, empty or exactly "null". */
export class VLString {
  static isNotEmpty(text: string | null | undefined): text is string {
    return text != null && text !== '' && text !== 'null'
  }

  static toDouble(text: string): number | null {
    const trimmed = text.trim()
    return decimal.test(trimmed) ? Number(trimmed) : null
  }

  static ToDouble(value: unknown): number | null {
    if (typeof value === 'string') return VLString.toDouble(value)
    return typeof value === 'number' ? value : null
  }

  /** Every match of a regular expression. iOS 15 knows no look-behind: `findGroups` finds what lies between marks. */
  static getSubList(text: string, pattern: string | RegExp): string[] {
    const flags = pattern instanceof RegExp ? pattern.flags.replace('g', '') : ''
    return Array.from(text.matchAll(new RegExp(pattern, `${flags}g`)), match => match[0])
  }

  /** "[shown/reference]" becomes the reference, or what is shown with `returnRef` false. */
  static convertRemoveNum(text: string, { isSave = false, returnRef = true } = {}): string {
    if (!VLString.isNotEmpty(text)) return text
    return replaceGroups(text, brackets, content => {
      const parts = content.split('/')
      const [first = '', second = ''] = parts
      if (parts.length === 1) return null
      if (parts.length > 2) return ''
      if (VLString.isNotEmpty(second)) return returnRef ? second : first
      return isSave ? null : ''
    })
  }

  /** "[shown/reference]" becomes what is shown; `ranges` receives where each different group went. */
  static convertRemoveText(text: string, ranges?: StringRange[] | null): string {
    if (!VLString.isNotEmpty(text)) return text
    const seen = new Set<string>()
    return replaceGroups(text, brackets, (content, start) => {
      if (!content.includes('/')) return null
      const shown = content.slice(0, content.indexOf('/')).replaceAll('\\', '/')
      if (!seen.has(content)) ranges?.push(new StringRange(start, start + shown.length, shown))
      seen.add(content)
      return shown
    })
  }

  /**
   * "{shown?reference/phones}" and "{reference/phones}" become what is shown, or the reference with `isRef`;
   * `phones` receives the phones of each reference.
   */
  static setPhones(
    text: string,
    { isRef = false, phones }: { isRef?: boolean; phones?: Map<string, string> | null } = {},
  ): string {
    if (!VLString.isNotEmpty(text)) return text
    return replaceGroups(text, braces, content => {
      const [shown = '', annotation = ''] = content.includes('?') ? content.split('?') : ['', content]
      if (!annotation.includes('/')) return shown
      const [reference = '', code = ''] = annotation.split('/')
      phones?.set(reference, code)
      return isRef || !content.includes('?') ? reference : shown
    })
  }

  /** Takes the punctuation at both ends off a word, one mark an element. */
  static endsWithPunctuation(text: string): string[] {
    if (!VLString.isNotEmpty(text)) return []
    let start = 0
    let end = text.length
    while (end - start > 1 && VLString.isPunctuation(text.charAt(start))) start++
    while (end - start > 1 && VLString.isPunctuation(text.charAt(end - 1))) end--
    return [...text.slice(0, start), text.slice(start, end), ...text.slice(end)]
  }

  static isPunctuation(text: string): boolean {
    return punctuation.has(text)
  }

  /** "Apple" becomes "apple"; "iPhone" and "ABC" stay. */
  static isOnlyFirstCharUpperCase(text: string): string {
    const first = text.charAt(0)
    const rest = text.slice(1)
    const isCapitalised = first.toUpperCase() === first && rest.toLowerCase() === rest
    return isCapitalised ? text.toLowerCase() : text
  }

  static processList(texts: readonly string[]): string[] {
    return texts.map(VLString.isOnlyFirstCharUpperCase)
  }

  /** The symbol of an engine phone code. */
  static phoneticMapping(code: string | null | undefined): string {
    return VLString.isNotEmpty(code) ? (symbolOfCode.get(code) ?? code) : ''
  }

  /** The engine phone code of a symbol. */
  static phonemeMapping(symbol: string): string {
    return VLString.isNotEmpty(symbol) ? (codeOfSymbol.get(symbol.trim()) ?? symbol) : ''
  }

  static filterPhonetic(text: string | null | undefined): boolean {
    if (!VLString.isNotEmpty(text)) return true
    const symbol = text.trim()
    return symbol !== '\u0261' && codeOfSymbol.has(symbol)
  }

  /** Takes the pattern off both ends as often as it stands there. */
  static trimString(text: string, pattern: string): string {
    if (pattern === '') return text
    let start = 0
    let end = text.length
    while (start + pattern.length <= end && text.startsWith(pattern, start)) start += pattern.length
    while (start + pattern.length <= end && text.endsWith(pattern, end)) end -= pattern.length
    return text.slice(start, end)
  }

  static trimStrings(text: string, patterns: readonly string[]): string {
    let result = text
    for (let index = 0; index < patterns.length; index++) {
      const trimmed = VLString.trimString(result, patterns[index] ?? '')
      if (trimmed !== result) index = -1
      result = trimmed
    }
    return result
  }

  /** Replaces each key by its value, in the order given. */
  static replaceMap(text: string, replacements: Iterable<readonly [string, string]>): string {
    let result = text
    for (const [from, to] of replacements) result = result.replaceAll(from, () => to)
    return result
  }

  static replaceNonEnglishPunctuations(text: string): string {
    return VLString.replaceMap(text, englishPunctuation)
  }

  /** Teachers and phones write some signs in ways that a pupil cannot tell apart, not type or not even see. */
  static toPlainLetters(text: string): string {
    return text
      .replace(/[‘’ʼ`´′]/g, "'")
      .replace(/[‐‑–—−]+/g, '-')
      .replace(/[…⋯]+/g, '...')
      .replaceAll(syllableGap, '')
      .normalize('NFKD')
      .replace(/[\p{M}\p{Cf}]/gu, '')
      .toLowerCase()
  }

  /** Takes the markup's tags and brackets away and keeps what they hold. */
  static removeLabel(text: string): string {
    return labels.reduce((result, label) => result.replaceAll(label, ''), text)
  }

  static appendZero(value: number): string {
    return String(value).padStart(2, '0')
  }

  /** "mm:ss", or "hh:mm:ss" from an hour on. */
  static formatTime(seconds: number): string {
    const hours = Math.floor(seconds / 3600)
    const rest = [Math.floor((seconds % 3600) / 60), Math.floor(seconds % 60)]
    return (hours === 0 ? rest : [hours, ...rest]).map(VLString.appendZero).join(':')
  }

  /** "mm:ss", however many minutes there are. */
  static timeStringBySeconds(seconds: number): string {
    return `${VLString.appendZero(Math.floor(seconds / 60))}:${VLString.appendZero(Math.floor(seconds % 60))}`
  }

  /** "mm:ss" of milliseconds. */
  static timeStringByDuration(duration: number): string {
    return VLString.timeStringBySeconds(Math.floor(duration / 1000))
  }

  /** True for the number of an item, such as "12.". */
  static isNumber(text: string | null | undefined): boolean {
    return VLString.isNotEmpty(text) && /^\d.*\.$/s.test(text.trim())
  }

  static isNumeric(text: string): boolean {
    return /^-?\d+(\.\d+)?([eE][-+]?\d+)?$/.test(text)
  }

  /** Joins the texts; a separator follows whatever there is so far, even before an empty text. */
  static vlMerge(texts: readonly (string | null | undefined)[], separator: string): string {
    return texts.reduce<string>(
      (result, text) => (result === '' ? '' : result + separator) + (text ?? ''),
      '',
    )
  }

  static convertMD5(text: string): string {
    return md5(text)
  }

  static prettyJson(map: unknown): string {
    return JSON.stringify(map, null, 2)
  }
}
