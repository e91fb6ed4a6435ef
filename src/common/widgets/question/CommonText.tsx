import { ProcessMaterialTextTypeEnum } from '@/pages/enum/ProcessEnum.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import styles from './CommonText.module.css'

interface CommonTextProps {
  /** With markup. */
  text: string
  textType: ProcessMaterialTextTypeEnum | null
}

/** A text of a practice step. */
export function CommonText({ text, textType }: CommonTextProps) {
  const isQuestion = textType === ProcessMaterialTextTypeEnum.question
  return (
    <div className={`${styles.text} ${isQuestion ? styles.question : ''}`}>{TextSpanUtils.getSpan(text)}</div>
  )
}
