import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import type { OptionsTypeModel } from '../../model/OptionsTypeModel.ts'
import type { WrittenLibModel } from '../../model/WrittenLibModel.ts'
import styles from './LibResult.module.css'
import { resultLooks, unanswered } from './results.ts'

const lettersOf = (options: readonly OptionsTypeModel[]) => options.map(option => option.letter).join(' ')

function givenAnswer({ titleType, blankInfoList, fillText }: WrittenLibModel): string {
  const { selectedOptions = [], answerWordList = [] } = titleType ?? {}
  if (selectedOptions.length > 0) return lettersOf(selectedOptions)
  const parts =
    blankInfoList.length > 0 ? blankInfoList.map(({ text }) => text) : answerWordList.map(({ word }) => word)
  return parts.length > 0 ? VLString.vlMerge(parts, ' ') : (fillText ?? '')
}

function rightAnswer({ titleType, writtenType }: WrittenLibModel): string {
  const { correctOptions = [], answers = [], splitWordOfAnswer = [] } = titleType ?? {}
  if (correctOptions.length > 0) return lettersOf(correctOptions)
  const known = answers.filter(answer => answer !== '')
  if (known.length > 0) return known.join(writtenType === WrittenTypesEnum.multiChoice ? ' ' : '/')
  return writtenType === WrittenTypesEnum.makeSentence
    ? splitWordOfAnswer.map(({ word }) => word).join(' ')
    : ''
}

/** Whether the answer to a lib is right, the answer itself and the right one. */
export function LibResult({ lib }: { lib: WrittenLibModel }) {
  const look = resultLooks[lib.answerResult?.text ?? ''] ?? unanswered
  return (
    <>
      <p className={styles.banner} style={{ color: look.color, background: look.ground }}>
        <img src={look.icon} alt="" />
        {look.banner}
      </p>
      <div className={styles.answer}>
        我的答案{'  '}
        <span style={{ color: look.color }}>
          {look === unanswered ? '未作答' : TextSpanUtils.getSpan(givenAnswer(lib))}
        </span>
      </div>
      <div className={styles.answer}>
        正确答案{'  '}
        <span className={styles.right}>{TextSpanUtils.getSpan(rightAnswer(lib))}</span>
      </div>
    </>
  )
}
