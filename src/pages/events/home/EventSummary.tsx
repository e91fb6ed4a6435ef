import { useLayoutEffect, useRef, useState } from 'react'
import { activityStatusLabels } from '@/pages/events/models/ActivityStatus.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import styles from './EventSummary.module.css'

interface EventSummaryProps {
  eventTask: EventsTaskModel
  onTapDescription: () => void
}

/** An event at a glance: when it is, how many take part, and the beginning of what it is about. */
export function EventSummary({ eventTask, onTapDescription }: EventSummaryProps) {
  const { title, description, studentCount, period } = eventTask
  const status = eventTask.getActivityStatus()
  return (
    <header className={styles.summary}>
      <div className={styles.top}>
        <div className={styles.event}>
          <h2 className={styles.title}>
            <span>{title}</span>
            <small className={`${styles.status} ${status === 'doing' ? styles.doing : ''}`}>
              {activityStatusLabels[status]}
            </small>
          </h2>
          {period}
        </div>
        <div className={styles.pupils}>
          <img src="assets/images/events/活动榜单_img_参赛人数.png" alt="" />
          <b>{studentCount ?? 0}</b>
          <span>参赛人数</span>
        </div>
      </div>
      <Description text={description ?? ''} onTap={onTapDescription} />
    </header>
  )
}

/** One line, with an arrow where more follows. */
function Description({ text, onTap }: { text: string; onTap: () => void }) {
  const line = useRef<HTMLSpanElement>(null)
  const [exceeds, setExceeds] = useState(false)
  useLayoutEffect(() => {
    const span = line.current
    if (!span) return
    const observer = new ResizeObserver(() => setExceeds(span.scrollWidth > span.clientWidth))
    observer.observe(span)
    return () => observer.disconnect()
  }, [])
  return (
    <button type="button" className={styles.description} onClick={onTap}>
      <span ref={line}>{text}</span>
      {exceeds && <img src="assets/images/public/icon_next_white.png" alt="更多" />}
    </button>
  )
}
