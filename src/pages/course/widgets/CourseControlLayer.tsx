import { useNotified } from '@/toolkit/useNotified.ts'
import { ControlButton, LessonPlayButton, PlayTime } from '../playback/ControlButton.tsx'
import type { CoursePlaybackSession } from '../playback/CoursePlaybackSession.ts'
import { ProgressSlider } from '../playback/ProgressSlider.tsx'
import styles from './CourseControlLayer.module.css'

interface CourseControlLayerProps {
  session: CoursePlaybackSession
  onBack: () => void
  onOpenLessons: () => void
  onOpenSpeeds: () => void
  onNext: () => void
  /** When the pupil plays, pauses or moves in the lesson. */
  onInteraction: () => void
}

/** The controls of a lesson that fills the screen. */
export function CourseControlLayer(props: CourseControlLayerProps) {
  const { session, onBack, onOpenLessons, onOpenSpeeds, onNext, onInteraction } = props
  const name = useNotified(session, () => session.currentLesson?.name.trim())
  const phase = useNotified(session, () => session.state.controllerPhase)
  return (
    <div className={styles.layer}>
      <header className={styles.top}>
        <ControlButton label="返回" icon="assets/images/public/icon_back_white.png" onTap={onBack} />
        <h1>{name || '课程全屏播放器'}</h1>
      </header>
      <footer className={styles.bottom}>
        <PlayTime session={session} className={styles.time} />
        <ProgressSlider session={session} className={styles.slider} onSeek={onInteraction} />
        <div className={styles.buttons}>
          <LessonPlayButton session={session} onTap={onInteraction} />
          <ControlButton
            label="下一课"
            icon="assets/images/course/icon_next_lesson.png"
            isEnabled={phase === 'ready' || phase === 'failed'}
            onTap={onNext}
          />
          <button type="button" className={styles.drawer} onClick={onOpenLessons}>
            目录
          </button>
          <button type="button" onClick={onOpenSpeeds}>
            倍速
          </button>
        </div>
      </footer>
    </div>
  )
}
