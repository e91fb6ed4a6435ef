import type { ReactNode } from 'react'
import type { TextStyle } from '@/plugins/base_ui/widgets/textspan/RichStyle.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'

/** One word that looks as if it could be tapped. */
export class OralEvaluatedItemRichWordV2 {
  constructor(
    readonly text: string,
    readonly style: TextStyle,
  ) {}

  get richText(): ReactNode {
    return (
      <span style={{ cursor: 'pointer' }}>{TextSpanUtils.getSpan(this.text, { textStyle: this.style })}</span>
    )
  }
}
