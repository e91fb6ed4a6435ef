import type { CSSProperties, ReactNode } from 'react'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import type { Insets } from '@/toolkit/ScreenMetrics.ts'
import { BlankFillSpan } from './BlankFillSpan.tsx'
import { BlankInfo } from './BlankInfo.tsx'

export class BlankFillType {
  constructor(readonly maxLines: number) {}
}

/** A blank that the pupil types into. */
export class BlankFillInfo extends BlankInfo {
  fillType = new BlankFillType(1)
  /** Called when the typing ends; `isDone` is true after the keyboard's action key. */
  onEditingComplete: ((info: BlankFillInfo, isDone: boolean) => void) | null = null
  enabled = true
  /** Logical pixels; null centres the text in the box. */
  contentPadding: Insets | null = null
  textAlign: CSSProperties['textAlign'] = 'center'
  readonly focusNode = new FocusNode()

  constructor(
    infoId: string | null,
    { text = null, width = null }: { text?: string | null; width?: number | null } = {},
  ) {
    super(null, text, { infoId, width })
  }

  requestFocus(): void {
    if (!this.enabled || !this.focusNode.canRequestFocus) return
    this.state = 'editing'
    this.focusNode.requestFocus()
  }

  override createSpan(): ReactNode {
    return new BlankFillSpan(this).toElement()
  }
}
