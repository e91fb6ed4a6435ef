import type { ReactNode } from 'react'
import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import type { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import styles from './EntryRow.module.css'
import { EntryStars } from './EntryStars.tsx'

interface EntryRowProps {
  work: EventsWorksModel
  /** Its place in a ranking, or the picture for it. */
  place?: ReactNode
  subtitle?: string | null
  hasArrow?: boolean
  /** Above it, to keep it from the row before. */
  hasLine?: boolean
  onTap: () => void
  /** Stands at the right, and takes its own taps. */
  children: ReactNode
}

/** An entry in a list, with whose it is. */
export function EntryRow(props: EntryRowProps) {
  const { work, place, subtitle, hasArrow = false, hasLine = false, onTap, children } = props
  return (
    <div className={`${styles.row} ${hasLine ? styles.ruled : ''}`}>
      {place && <span className={styles.place}>{place}</span>}
      <HeadPhoto url={work.headPhotoUrl} />
      <button type="button" className={styles.pupil} onClick={onTap}>
        <span className={styles.names}>
          <strong>{work.userName}</strong>
          {subtitle && <span>{subtitle}</span>}
        </span>
        <EntryStars score={work.score} />
      </button>
      <span className={styles.end}>{children}</span>
      {hasArrow && <img src="assets/images/icon_right_gray_18.png" alt="" className={styles.arrow} />}
    </div>
  )
}
