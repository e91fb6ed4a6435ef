import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import type { ExpandExtendedReadingModel } from '@/pages/expand/models/ExpandExtendedReadingModel.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { useLongPress } from '@/toolkit/useLongPress.ts'
import styles from './ExtendedReadingCard.module.css'

interface ExtendedReadingCardProps {
  reading: ExpandExtendedReadingModel
  onTap: () => void
  /** Gives false when there is nothing to do. */
  onLongPress: () => Promise<boolean>
}

/** A text to read beyond the lessons, on its picture. */
export function ExtendedReadingCard({ reading, onTap, onLongPress }: ExtendedReadingCardProps) {
  const { photoUrl, shortName, name, englishName, dateOfList, score, totalScore } = reading
  return (
    <button type="button" className={styles.card} onClick={onTap} {...useLongPress(onLongPress)}>
      {ImageUtils.fill(photoUrl, 'assets/images/ic_default_avatar.png')}
      <span className={styles.texts}>
        <strong>{shortName ?? name}</strong>
        <span lang="en">{englishName}</span>
        <span className={styles.figures}>
          <time>{dateOfList}</time>
          {score !== null && (
            <span className={styles.score}>
              <CustomRatingBar score={score} totalScore={totalScore ?? 100} />
            </span>
          )}
        </span>
      </span>
    </button>
  )
}
