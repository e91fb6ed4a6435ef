import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import type { CoursePlaybackSession } from './CoursePlaybackSession.ts'
import styles from './PlaybackRecovery.module.css'

interface PlaybackRecoveryProps {
  session: CoursePlaybackSession
  onRetry?: () => void
  /** Only where the phone has been turned. */
  onRetryOrientation?: () => void
}

/** Says what has failed, with a way on: in place of the picture, or above it where there still is one. */
export function PlaybackRecovery({ session, onRetry, onRetryOrientation }: PlaybackRecoveryProps) {
  const canReload = useNotified(session, () => session.canReload)
  const error = useNotified(session, () => session.state.error)
  const isBlank = useNotified(session, () => session.state.controllerPhase === 'failed')
  const canTurn = error?.type === 'orientationFailed' && onRetryOrientation
  if (!canReload && !canTurn) return null
  const reload = () => {
    onRetry?.()
    void session.retryInitialization()
  }
  return (
    <div className={isBlank ? styles.blank : styles.panel} role="alert" data-key="course-playback-error">
      {isBlank && <InlinePicture src="assets/images/course/icon_error.png" className={styles.icon} />}
      <span>{error?.message ?? '暂无可播放视频'}</span>
      <button type="button" onClick={canReload ? reload : onRetryOrientation}>
        {canReload ? '重试播放' : '重试全屏方向'}
      </button>
    </div>
  )
}
