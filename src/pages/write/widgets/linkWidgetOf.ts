import type { VLLineItem } from '@/common/widgets/question/VLLineItem.ts'
import { VLLinkWidget } from '@/common/widgets/question/VLLinkWidget.tsx'
import type { WriteModel } from '../model/WriteModel.ts'

type LinkData = ReturnType<WriteModel['dataOfReviewLink']>

interface LinkOptions {
  /** Gets all lines after each change. Without it the lines are only to be looked at. */
  onFinished?: (lines: VLLineItem[]) => void
  /** Milliseconds until the first lines are drawn. */
  delay?: number
}

/** The two columns of a matching question with their lines. */
export const linkWidgetOf = (
  { first: left, second: right, third: lines }: LinkData,
  { onFinished, delay = 800 }: LinkOptions = {},
): VLLinkWidget => new VLLinkWidget(right, left, !onFinished, lines, delay, onFinished ?? null)
