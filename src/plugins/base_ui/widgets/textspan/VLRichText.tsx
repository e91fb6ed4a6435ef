import type { ReactNode } from 'react'
import { type ColorWordsOptions, colorWords } from './colorWords.ts'
import type { RichStyle, TextStyle } from './RichStyle.ts'
import { type SpanListOptions, TextSpanUtils } from './TextSpanUtils.tsx'
import type { WordItemScore } from './WordItemScore.ts'

type RichTextOptions = ColorWordsOptions & Pick<SpanListOptions, 'onTapBlock'>

/** A marked-up text with every word in the colour of its score. It colours once: make a new one for each drawing. */
export class VLRichText {
  private readonly wordScores: WordItemScore[]

  constructor(
    readonly text: string,
    wordScores: readonly WordItemScore[],
    private readonly style: TextStyle,
    private readonly options: RichTextOptions = {},
  ) {
    this.wordScores = wordScores.map(word => word.copyWith())
  }

  get richText(): ReactNode {
    return TextSpanUtils.getSpanList(this.getRichStyleList(), { onTapBlock: this.options.onTapBlock })
  }

  getRichStyleList(): RichStyle[] {
    const runs = TextSpanUtils.getRichStyleList(this.text.replaceAll('’', "'"), this.style)
    return this.wordScores.length === 0 ? runs : colorWords(runs, this.wordScores, this.options)
  }
}
