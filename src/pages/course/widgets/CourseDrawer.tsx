import type { ReactNode } from 'react'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { Spinner } from '@/toolkit/Spinner.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import type { CoursePlaybackSession } from '../playback/CoursePlaybackSession.ts'
import styles from './CourseDrawer.module.css'

interface CourseDrawerProps {
  /** Begins the keys by which its parts are found from outside. */
  name: 'lesson-drawer' | 'speed-drawer'
  title: string
  isNarrow?: boolean
  session: CoursePlaybackSession
  /** While a lesson loads. */
  busyText: string
  onClose: () => void
  children: ReactNode
}

/** Slides in at the right edge of a lesson that fills the screen. */
export function CourseDrawer(props: CourseDrawerProps) {
  const { name, title, isNarrow = false, session, busyText, onClose, children } = props
  const isBusy = useNotified(session, () => session.isLoading)
  const message = useNotified(session, () => session.state.error?.message)
  const status = isBusy ? busyText : message
  return (
    <section className={`${styles.drawer} ${isNarrow ? styles.narrow : ''}`}>
      <header className={styles.header}>
        <h2>{title}</h2>
        <button type="button" aria-label={`关闭${title}`} onClick={onClose}>
          <InlinePicture src="assets/images/public/icon_close_white.png" />
        </button>
      </header>
      {status && (
        <p
          className={`${styles.status} ${isBusy ? '' : styles.error}`}
          role="status"
          data-key={`${name}-status`}
        >
          {isBusy ? (
            <Spinner />
          ) : (
            <InlinePicture src="assets/images/course/icon_error_orange.png" className={styles.icon} />
          )}
          {status}
        </p>
      )}
      <div className={styles.list}>{children}</div>
    </section>
  )
}
