import { useNotified } from '@/toolkit/useNotified.ts'
import type { CoursePlaybackSession } from '../playback/CoursePlaybackSession.ts'
import { formatSpeed, type PlaybackSpeed, playbackSpeeds } from '../playback/CoursePlaybackState.ts'
import { CourseDrawer } from './CourseDrawer.tsx'
import styles from './SpeedDrawer.module.css'

interface SpeedDrawerProps {
  session: CoursePlaybackSession
  onClose: () => void
  onSelectSpeed: (speed: PlaybackSpeed) => void
}

/** How fast the lessons play. */
export function SpeedDrawer({ session, onClose, onSelectSpeed }: SpeedDrawerProps) {
  const speed = useNotified(session, () => session.state.speed)
  return (
    <CourseDrawer
      name="speed-drawer"
      title="播放倍速"
      isNarrow
      session={session}
      busyText="正在准备播放器，选择后将自动应用"
      onClose={onClose}
    >
      <div className={styles.speeds}>
        {playbackSpeeds.map(each => (
          <button
            key={each}
            type="button"
            className={each === speed ? styles.chosen : undefined}
            aria-pressed={each === speed}
            data-key={`speed-drawer-${each.toFixed(2)}`}
            onClick={() => onSelectSpeed(each)}
          >
            {formatSpeed(each)}
          </button>
        ))}
      </div>
    </CourseDrawer>
  )
}
