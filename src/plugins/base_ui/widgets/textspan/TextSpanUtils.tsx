import { Fragment, type ReactNode } from 'react'
import type { BlankInfo } from './BlankInfo.tsx'
import { CenterSpan } from './CenterSpan.tsx'
import { cleanWord } from './cleanWord.ts'
import { ImageSpan } from './ImageSpan.tsx'
import type { ImageSpanInfo } from './ImageSpanInfo.ts'
import { keepEnds } from './keepEnds.ts'
import { MarkupParser } from './MarkupParser.ts'
import { matchPieces } from './matchPieces.ts'
import { PinyinText } from './PinyinText.tsx'
import type { RichStyle, TextStyle } from './RichStyle.ts'
import { RightSpan } from './RightSpan.tsx'
import type { StyleType } from './StyleType.ts'
import styles from './spans.module.css'
import { TextRun } from './TextRun.tsx'
import { WordSpan } from './WordSpan.tsx'

interface Embedded {
  /** The n-th blank of the text shows the n-th entry, and the n-th picture likewise. */
  blankInfo?: readonly BlankInfo[] | null | undefined
  imageInfo?: readonly ImageSpanInfo[] | null | undefined
  imageSpanCallback?: ((info: ImageSpanInfo) => void) | null | undefined
}

export interface SpanListOptions extends Embedded {
  /** Takes the word or the run that was tapped. */
  onTapBlock?: ((word: string) => void) | undefined
}

export interface SpanOptions extends Embedded {
  textStyle?: TextStyle
}

/** Lines within the text take on from the same blanks and pictures. */
interface Drawing extends Pick<SpanListOptions, 'onTapBlock' | 'imageSpanCallback'> {
  blanks: Iterator<BlankInfo> | undefined
  images: Iterator<ImageSpanInfo> | undefined
}

/** A character of width zero keeps white space at the start of a run from being dropped. */
const zeroWidth = '\u200b'

function shownText(text: string): string {
  if (text.length > 1 && text.startsWith('\n')) return `\n${zeroWidth}${text.slice(1)}`
  return text.startsWith('\t') ? zeroWidth + text : text
}

const innerSpans = (run: RichStyle, drawing: Drawing) =>
  drawRuns(MarkupParser.getRichStyleList(run.text, run.style), { ...drawing, onTapBlock: undefined })

type Drawer = (run: RichStyle, drawing: Drawing) => ReactNode

const drawText: Drawer = (run, { onTapBlock }) => (
  <TextRun style={run.style} onTap={onTapBlock && (() => onTapBlock(cleanWord(run.text)))}>
    {shownText(run.text)}
  </TextRun>
)

const drawers: Partial<Record<StyleType, Drawer>> = {
  center: (run, drawing) => (
    <CenterSpan style={run}>
      {run.children ? drawRuns(matchPieces(run), drawing) : innerSpans(run, drawing)}
    </CenterSpan>
  ),
  right: (run, drawing) => (
    <RightSpan style={run} onTapBlock={drawing.onTapBlock}>
      {innerSpans(run, drawing)}
    </RightSpan>
  ),
  word: (run, drawing) => (
    <WordSpan style={run} onTapBlock={drawing.onTapBlock}>
      {innerSpans(run, drawing)}
    </WordSpan>
  ),
  ruby: run => <PinyinText data={run} textStyle={run.style} />,
  blank: (_, { blanks }) => blanks?.next().value?.createSpan(),
  image: (_, { images, imageSpanCallback }) => {
    const info = images?.next().value
    return info && <ImageSpan info={info} onTap={imageSpanCallback} />
  },
}

const drawRuns = (runs: readonly RichStyle[], drawing: Drawing): ReactNode[] =>
  keepEnds(runs).map(({ run, end }, index) => {
    const span = (drawers[run.type] ?? drawText)(run, drawing)
    if (!end) return <Fragment key={index}>{span}</Fragment>
    return (
      <span key={index} className={styles.unparted}>
        {span}
        {drawText(end, drawing)}
      </span>
    )
  })

/** Shows marked-up texts. The spans are parts of a line: put them into the element that holds the text. */
export class TextSpanUtils extends MarkupParser {
  static getSpan(text: string, { textStyle = null, ...embedded }: SpanOptions = {}): ReactNode[] {
    return TextSpanUtils.getSpanList(MarkupParser.getRichStyleList(text, textStyle), embedded)
  }

  static getSpanList(
    runs: readonly RichStyle[],
    { blankInfo, imageInfo, ...callbacks }: SpanListOptions = {},
  ): ReactNode[] {
    return drawRuns(runs, { ...callbacks, blanks: blankInfo?.values(), images: imageInfo?.values() })
  }
}
