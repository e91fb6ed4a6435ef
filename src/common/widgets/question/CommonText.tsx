import { ProcessMaterialTextTypeEnum } from '@/pages/enum/ProcessEnum.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import styles from './CommonText.module.css'

interface CommonTextProps {
  /** With markup. */
  text: string
  textType: ProcessMaterialTextTypeEnum | null
}

/** From so many letters on a text is written smaller, so that the pupil sees it whole while reading it aloud. */
const sizes = [
  { from: 120, size: styles.passage },
  { from: 30, size: styles.sentence },
]

/** The look of a text with markup. */
export const textLook = (text: string): string =>
  `${styles.text} ${sizes.find(({ from }) => VLString.removeLabel(text).length >= from)?.size ?? ''}`

/** A text of a practice step. */
export function CommonText({ text, textType }: CommonTextProps) {
  const isQuestion = textType === ProcessMaterialTextTypeEnum.question
  const look = isQuestion ? `${styles.text} ${styles.question}` : textLook(text)
  return <div className={look}>{TextSpanUtils.getSpan(text)}</div>
}
