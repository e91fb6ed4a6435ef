import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import styles from './ControlButton.module.css'
import type { CoursePlaybackSession } from './CoursePlaybackSession.ts'

interface ControlButtonProps {
  label: string
  icon: string
  isEnabled?: boolean
  className?: string | undefined
  onTap: () => void
}

/** A small white button over a film. */
export const ControlButton = ({
  label,
  icon,
  isEnabled = true,
  className = '',
  onTap,
}: ControlButtonProps) => (
  <button
    type="button"
    aria-label={label}
    className={`${styles.button} ${className}`}
    disabled={!isEnabled}
    onClick={onTap}
  >
    <InlinePicture src={icon} className={styles.icon} />
  </button>
)

interface LessonPlayButtonProps {
  session: CoursePlaybackSession
  isAllowed?: boolean
  className?: string | undefined
  onTap?: () => void
}

export function LessonPlayButton({ session, isAllowed = true, className, onTap }: LessonPlayButtonProps) {
  const isPlaying = useNotified(session, () => session.state.playbackState === 'playing')
  const isReady = useNotified(session, () => session.state.controllerPhase === 'ready')
  const toggle = () => {
    onTap?.()
    void session.togglePlayback()
  }
  return (
    <ControlButton
      label={isPlaying ? '暂停' : '播放'}
      icon={isPlaying ? 'assets/images/course/icon_pause.png' : 'assets/images/course/icon_play.png'}
      isEnabled={isReady && isAllowed}
      className={className}
      onTap={toggle}
    />
  )
}

/** "03:25/1:02:05" */
export function PlayTime({
  session,
  className,
}: {
  session: CoursePlaybackSession
  className?: string | undefined
}) {
  const text = useNotified(session, () => {
    const { position, duration } = session.state
    return `${timeText(Math.min(position, duration))}/${timeText(duration)}`
  })
  return <time className={className}>{text}</time>
}

function timeText(duration: number): string {
  const seconds = Math.floor(duration / 1000)
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60)]
  return `${hours ? `${hours}:` : ''}${VLString.appendZero(minutes)}:${VLString.appendZero(seconds % 60)}`
}
