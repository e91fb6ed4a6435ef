import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { BlankFillResult } from '@/plugins/base_ui/widgets/textspan/BlankFillResult.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import styles from './PictureCell.module.css'

interface PictureCellProps {
  lib: WrittenLibModel
  isCurrent: boolean
  onTap: () => void
}

const pictureOf = ({ titleType }: WrittenLibModel) =>
  ImageUtils.setNetWorkImage(titleType?.textFileUrlList?.[0]?.fileUrl, {
    width: '100%',
    height: '100%',
    fit: 'contain',
  })

/** A picture with what the pupil has chosen for it. */
export function PictureCell({ lib, isCurrent, onTap }: PictureCellProps) {
  const isAnswered = VLString.isNotEmpty(lib.pictureAnswer)
  const look = isAnswered ? styles.answered : isCurrent ? styles.current : ''
  return (
    <button type="button" className={`${styles.cell} ${look}`} aria-current={isCurrent} onClick={onTap}>
      <span className={styles.number}>{lib.index}</span>
      <span className={styles.picture}>{pictureOf(lib)}</span>
      <span className={styles.label}>{isAnswered ? lib.pictureAnswer : '点击选择'}</span>
    </button>
  )
}

export const rightTextsOf = ({ titleType }: WrittenLibModel): string[] =>
  (titleType?.correctOptions ?? []).map(option => option.getText)

interface ReviewedPictureProps {
  lib: WrittenLibModel
  /** Its place in the question. */
  number: number
}

/** A picture with the pupil's choice and, where that is another one, the right one. */
export function ReviewedPicture({ lib, number }: ReviewedPictureProps) {
  const { pictureAnswer, answerResult } = lib
  const [right = ''] = rightTextsOf(lib)
  const isAnswered = VLString.isNotEmpty(pictureAnswer)
  const isRight = isAnswered && BlankFillResult.correct.equals(answerResult)
  const look = isRight ? styles.right : isAnswered ? styles.wrong : styles.open
  return (
    <div className={`${styles.cell} ${styles.reviewed} ${look}`}>
      <span className={styles.number}>{number}</span>
      <span className={styles.picture}>{pictureOf(lib)}</span>
      <span className={styles.label}>
        {!isRight && (
          <>
            <span className={styles.given}>{isAnswered ? pictureAnswer : '未作答'}</span>
            <span className={styles.arrow}>{'  →  '}</span>
          </>
        )}
        {right}
      </span>
    </div>
  )
}
