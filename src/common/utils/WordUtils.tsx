import type { CSSProperties, ReactNode } from 'react'
import { asMap, parseJson } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { TextRun } from '@/plugins/base_ui/widgets/textspan/TextRun.tsx'
import { StringUtils } from './StringUtils.ts'

const partsOfSpeech = [
  'n.',
  'v.',
  'vt.',
  'vi.',
  'adj.',
  'adv.',
  'prep.',
  'pron.',
  'conj.',
  'art.',
  'num.',
  'pl.',
  'modal v.',
  'aux.v.',
  'interj.',
  'det.',
  'abbr.',
  'pt.',
  'pp.',
  'vt. & vi.',
]

const defaultStyle = (): CSSProperties => ({ color: '#333333', fontSize: ScaleEdgeInset.vlSetWidth(16) })

type Text = string | null | undefined

/** The meanings of words, as word cards and lists show them. */
export class WordUtils {
  /** The first part in brackets, with them. */
  static getDerivativeWords(text: Text): string | null {
    const [first] = StringUtils.getSubList(text ?? '')
    return first === undefined ? null : `[${first}]`
  }

  /** The meaning in the words of the textbook, else the standard one, else that of the dictionary. */
  static showTranslate(
    paraphrase: Text,
    standardParaphrase: Text,
    textBookParaphrase: Text,
    translate: Text,
    { style = defaultStyle() }: { style?: CSSProperties } = {},
  ): ReactNode[] | null {
    const chosen = [textBookParaphrase, standardParaphrase].find(VLString.isNotEmpty)
    if (chosen) return WordUtils.showParaphrase(chosen, style)
    const entries = VLString.isNotEmpty(translate) ? WordUtils.getTranslate(translate, style) : null
    return entries?.length ? entries : WordUtils.showParaphrase(paraphrase, style)
  }

  /** Null for what is no list of entries. */
  static getTranslate(json: Text, style: CSSProperties): ReactNode[] | null {
    if (!json) return []
    const list = parseJson(json)
    const entries = Array.isArray(list) ? list.map(asMap) : [null]
    if (entries.includes(null)) return null
    return entries.flatMap((entry, index) => [
      <TextRun key={`${index} pos`} style={style}>
        {WordUtils.getPos(String(entry?.pos ?? ''))}
      </TextRun>,
      <TextRun key={`${index} text`} style={style}>{`${entry?.translate ?? ''}\n`}</TextRun>,
    ])
  }

  /** "n. " for the code "0". */
  static getPos(code: Text): string | null {
    if (!code) return code ?? null
    const name = partsOfSpeech[Number(code)]
    return name ? `${name} ` : ''
  }

  static showParaphrase(text: Text, style: CSSProperties): ReactNode[] | null {
    if (!text) return null
    const shown = text.trim().replaceAll('；', ';').replaceAll('，', ',')
    return [<TextRun key="paraphrase" style={style}>{` ${shown}`}</TextRun>]
  }
}
