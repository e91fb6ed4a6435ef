import { activityStatusLabels } from '@/pages/events/models/ActivityStatus.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './EventCard.module.css'

/** An event on its own picture. One that does not run lies behind a veil. */
export function EventCard({ event, onTap }: { event: EventsTaskModel; onTap: () => void }) {
  const { coverUrl, title, period, studentCount, worksCount, activityMaterialType, isReading } = event
  const status = event.getActivityStatus()
  const isRunning = status === 'doing'
  return (
    <button type="button" className={styles.card} onClick={onTap}>
      <span className={styles.cover}>{ImageUtils.fill(coverUrl, 'assets/images/events/banner.png')}</span>
      <span className={styles.text}>
        <strong className={styles.title}>{title}</strong>
        {period}
        <span className={styles.counts}>
          <span>
            <img src="assets/images/events/icon_参与人数.png" alt="参与人数" />
            {studentCount ?? 0}
          </span>
          <span>
            <img src="assets/images/events/icon_作品数量.png" alt="作品数量" />
            {worksCount ?? 0}
          </span>
        </span>
      </span>
      <span className={`${styles.status} ${isRunning ? styles.doing : ''}`}>
        活动{activityStatusLabels[status]}
      </span>
      <span className={`${styles.type} ${isReading ? styles.reading : ''}`}>
        {activityMaterialType?.label}
      </span>
      {!isRunning && <span className={styles.veil} />}
    </button>
  )
}
