import type { CSSProperties } from 'react'
import type { StringRange } from '@/plugins/base_kit/base/extension/StringRange.ts'
import { findGroups, replaceGroups } from '@/plugins/base_kit/base/extension/textGroups.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog, VLLogType } from '@/plugins/base_kit/VLLog.ts'
import { LabelInfo } from './LabelInfo.ts'
import { RichStyle, type TextStyle } from './RichStyle.ts'
import type { StyleType } from './StyleType.ts'

type LabelScanner = (text: string) => LabelInfo[]

export interface PlainTextOptions {
  /** Resolves bracketed alternatives, to the reference or with `returnRef` false to what is shown. */
  isOriginalText?: boolean
  returnRef?: boolean
  /** Takes one mark of each kind off the end. */
  removePunctuation?: boolean
  /** Drops the pinyin. */
  removeRt?: boolean
  removeTextRanges?: StringRange[] | null
  type?: StyleType | null
}

const tagNames = ['i', 'b', 'c', 'l', 'r', 'blockquote', 'u', 'u2', 'ruby', 'rt']
const tags = new Set(tagNames.flatMap(name => [`<${name}>`, `</${name}>`]))
const anyLabel = /<\/?(?:[ibclrut]|u2|ruby|rt|blockquote)>|<br\/?>|[[\]]/
/** Of a centred or right-aligned line, behind which a text goes on without a break of its own. */
const lineEnd = /(\S)<\/[cr]>(?!\s|<br|$)/g
const hiddenTags = /<\/?(?:[iblcru]|u2|ruby|blockquote)>|<br\/>/g

const grey = '#999999'

const looks: Partial<Record<StyleType, CSSProperties>> = {
  italics: { fontStyle: 'italic' },
  bold: { fontWeight: 700 },
  underline: { textDecoration: 'underline' },
  underlines: { textDecoration: 'underline double' },
}

/** Tags inside these are part of the one thing that is shown. */
const undivided = new Set<StyleType>(['blank', 'image', 'ruby'])

/** Long enough to pass the shortest closing tag; what is left of a longer one is no tag. */
const closingStep = 4

/** Finds pairs of tags. A closing tag ahead of its opening one gives a label that ends before it starts. */
const pairsOf =
  (name: string, type: StyleType, { includesClosing = false } = {}): LabelScanner =>
  text => {
    const labels: LabelInfo[] = []
    const [opening, closing] = [`<${name}>`, `</${name}>`]
    let start = text.indexOf(opening)
    let end = text.indexOf(closing)
    while (start >= 0 && end >= 0) {
      labels.push(new LabelInfo(start, includesClosing ? end + closing.length : end, type))
      const next = end + closingStep
      if (start < next) start = text.indexOf(opening, next)
      end = text.indexOf(closing, next)
    }
    return labels
  }

/** Reads the markup of question texts into runs, one for each stretch with one look. */
export class MarkupParser {
  static readonly getItalicLabel = pairsOf('i', 'italics')
  static readonly getBoldLabel = pairsOf('b', 'bold')
  static readonly getCenterLabel = pairsOf('c', 'center')
  static readonly getRightLabel = pairsOf('r', 'right')
  static readonly getUnderLineLabel = pairsOf('u', 'underline')
  static readonly getUnderLine2Label = pairsOf('u2', 'underlines')
  static readonly getRubyLabel = pairsOf('ruby', 'ruby')
  static readonly getBlankLabel = pairsOf('t', 'blank', { includesClosing: true })

  /** Bracketed alternatives. A "]" ahead of the next "[" ends the search. */
  static getBracketsLabel(text: string): LabelInfo[] {
    const labels: LabelInfo[] = []
    let from = 0
    for (;;) {
      const start = text.indexOf('[', from)
      const end = text.indexOf(']', from)
      if (start < 0 || end < start) return labels
      from = end + 1
      if (text.slice(start, end).includes('/')) labels.push(new LabelInfo(start, from, 'color'))
    }
  }

  static getImageLabel(text: string): LabelInfo[] {
    return findGroups(text, '<image', '>').map(({ start, end }) => new LabelInfo(start, end, 'image'))
  }

  /** A block quote is an indentation, no run of its own. */
  static getBlockquoteLabel(text: string): string {
    if (!text.includes('<blockquote>')) return text
    return text.replaceAll('<blockquote>', '\t'.repeat(5)).replaceAll('</blockquote>', '')
  }

  static getRichStyleList(text: string, style: TextStyle = null): RichStyle[] {
    const source = MarkupParser.getBlockquoteLabel(VLString.setPhones(text))
    const labels = scanners.flatMap(scan => scan(source))
    if (labels.length === 0) {
      return [new RichStyle({ text: MarkupParser.convertRemoveLabel(source), type: 'normal', style })]
    }
    labels.sort((one, other) => one.start - other.start)
    const outermost: LabelInfo[] = []
    for (const label of labels) {
      const last = outermost.at(-1)
      if (!last || !MarkupParser.setLabelPosition(last, label)) outermost.push(label)
    }
    const runs: RichStyle[] = []
    MarkupParser.parseLabel(runs, outermost, source, 0, source.length, style)
    return runs
  }

  /** Puts the label into the other one, unless it starts behind it. Labels come in the order of their starts. */
  static setLabelPosition(parent: LabelInfo, label: LabelInfo): boolean {
    if (label.start >= parent.end) return false
    // Marks that cross would show their text twice.
    label.end = Math.min(label.end, parent.end)
    parent.children ??= []
    // Whatever the last child refuses lies behind the others too.
    const last = parent.children.at(-1)
    if (!last || !MarkupParser.setLabelPosition(last, label)) parent.children.push(label)
    return true
  }

  /** Cuts a stretch of the text at its labels and adds the runs. */
  static parseLabel(
    runs: RichStyle[],
    labels: readonly LabelInfo[],
    text: string,
    from: number,
    to: number,
    style: TextStyle,
  ): void {
    let cursor = from
    let lastType: StyleType | null = null
    const addPlain = (end: number, type: StyleType | null) => {
      const removeTextRanges: StringRange[] = []
      const plain = MarkupParser.convertRemoveLabel(text.slice(cursor, end), { type, removeTextRanges })
      if (plain !== '') runs.push(new RichStyle({ text: plain, type: 'normal', style, removeTextRanges }))
    }
    for (const label of labels) {
      if (label.end <= label.start) {
        VLLog.printLog('标签位置异常，不处理', { logType: VLLogType.warning })
        continue
      }
      addPlain(label.start, null)
      MarkupParser.addLabel(runs, label, text, style)
      cursor = label.end
      lastType = label.type
    }
    if (cursor < to) addPlain(to, lastType)
  }

  private static addLabel(runs: RichStyle[], label: LabelInfo, text: string, style: TextStyle): void {
    const { start, end, type, children } = label
    const body = text.slice(start, end)
    if (!children || undivided.has(type)) {
      const removeTextRanges: StringRange[] = []
      const plain = MarkupParser.convertRemoveLabel(body, { type, removeTextRanges })
      const isSpeaker = type === 'color' && plain.includes(':') && plain.includes('@')
      const look = MarkupParser.setTextStyle(type, style, plain)
      runs.push(
        new RichStyle({
          text: isSpeaker ? plain.replaceAll('@', '') : plain,
          type,
          style: look,
          removeTextRanges,
        }),
      )
      return
    }
    if (type === 'center' || type === 'right') {
      const line = body.replaceAll(/<\/?[cr]>/g, '')
      runs.push(new RichStyle({ text: line, type, style: MarkupParser.setTextStyle(type, style, line) }))
      return
    }
    MarkupParser.parseLabel(runs, children, text, start, end, MarkupParser.setTextStyle(type, style, text))
  }

  /** The look of a run of this type in surroundings of the given look. */
  static setTextStyle(type: StyleType, style: TextStyle, text: string): TextStyle {
    const look = type === 'color' && text.startsWith('@') ? { color: grey } : looks[type]
    return look ? { ...style, ...look } : style
  }

  /** The text without its markup. */
  static convertRemoveLabel(
    text: string,
    {
      isOriginalText = false,
      returnRef = true,
      removePunctuation = false,
      removeRt = false,
      removeTextRanges = null,
      type = null,
    }: PlainTextOptions = {},
  ): string {
    let plain = text.replaceAll(lineEnd, '$1 ').replaceAll(hiddenTags, '').replaceAll('<br>', '\n')
    if (removePunctuation) {
      for (const mark of '.?,!') if (plain.endsWith(mark)) plain = plain.slice(0, -1)
    }
    if (removeRt) plain = replaceGroups(plain, ['<rt>', '</rt>'], () => '')
    if (isOriginalText) plain = VLString.convertRemoveNum(plain, { returnRef })
    return type === 'color' ? VLString.convertRemoveText(plain, removeTextRanges) : plain
  }

  /** True when the whole text is one tag. */
  static isLabel(text: string): boolean {
    return tags.has(text)
  }

  static isContainLabel(text: string): boolean {
    return anyLabel.test(text)
  }
}

const scanners: readonly LabelScanner[] = [
  MarkupParser.getItalicLabel,
  MarkupParser.getBoldLabel,
  MarkupParser.getCenterLabel,
  MarkupParser.getRightLabel,
  MarkupParser.getUnderLineLabel,
  MarkupParser.getUnderLine2Label,
  MarkupParser.getRubyLabel,
  MarkupParser.getBracketsLabel,
  MarkupParser.getBlankLabel,
  MarkupParser.getImageLabel,
]
