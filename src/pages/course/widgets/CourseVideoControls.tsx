import { ControlButton, LessonPlayButton, PlayTime } from '../playback/ControlButton.tsx'
import type { CoursePlaybackSession } from '../playback/CoursePlaybackSession.ts'
import { ProgressSlider } from '../playback/ProgressSlider.tsx'
import styles from './CourseVideoControls.module.css'

interface CourseVideoControlsProps {
  session: CoursePlaybackSession
  /** Null where the lesson cannot fill the screen. */
  onFullscreen: (() => void) | null
  allowSeeking: boolean
  allowPlayPause: boolean
}

/** At the lower edge of a lesson in its page. */
export function CourseVideoControls(props: CourseVideoControlsProps) {
  const { session, onFullscreen, allowSeeking, allowPlayPause } = props
  return (
    <div className={styles.bar}>
      <LessonPlayButton session={session} isAllowed={allowPlayPause} className={styles.button} />
      <ProgressSlider session={session} canSeek={allowSeeking} className={styles.slider} />
      <PlayTime session={session} className={styles.time} />
      {onFullscreen && (
        <ControlButton
          label="全屏"
          icon="assets/images/public/icon_full_screen_white.png"
          className={styles.button}
          onTap={onFullscreen}
        />
      )}
    </div>
  )
}
