import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import styles from './PictureCell.module.css'

interface PictureCellProps {
  lib: WrittenLibModel
  isCurrent: boolean
  onTap: () => void
}

export const pictureOf = ({ titleType }: WrittenLibModel) =>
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
