import type { VLLineItem } from '@/common/widgets/question/VLLineItem.ts'
import { VLLinkWidget } from '@/common/widgets/question/VLLinkWidget.tsx'
import { VLMetaDataTreble } from '@/plugins/base_kit/base/extension/VLMetaData.ts'
import type { WriteModel } from '../model/WriteModel.ts'

type LinkData = ReturnType<WriteModel['dataOfReviewLink']>

interface LinkOptions {
  /** Gets all lines after each change. Without it the lines are only to be looked at. */
  onFinished?: (lines: VLLineItem[]) => void
  /** Milliseconds until the first lines are drawn. The pupil can join items from then on. */
  delay?: number
}

/** The two columns of a matching question with their lines. */
export const linkWidgetOf = (
  { first: left, second: right, third: lines }: LinkData,
  { onFinished, delay = lines.length > 0 ? 800 : 0 }: LinkOptions = {},
): VLLinkWidget => new VLLinkWidget(right, left, !onFinished, lines, delay, onFinished ?? null)

/** The two columns with a line for each right answer. */
export function rightLinksOf(question: WriteModel): LinkData {
  const { first, second } = question.dataOfReviewLink(true)
  const lines = question.libs.flatMap(({ id, titleType }, index) => {
    const [right] = titleType?.correctOptions ?? []
    const label = String(index + 1)
    return right ? { leftId: id ?? '', rightId: right.id ?? '', isRight: true, label } : []
  })
  return new VLMetaDataTreble(first, second, lines)
}
