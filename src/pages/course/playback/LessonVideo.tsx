import { useState } from 'react'
import { EchoGuard } from '@/toolkit/EchoGuard.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import { useStatusBarIcons } from '@/toolkit/useStatusBarIcons.ts'
import { CourseVideoControls } from '../widgets/CourseVideoControls.tsx'
import type { CoursePlaybackSession } from './CoursePlaybackSession.ts'
import { CourseVideoSurface, SurfaceNotice } from './CourseVideoSurface.tsx'
import type { CourseViewing } from './CourseViewing.ts'
import styles from './LessonVideo.module.css'
import { PlaybackRecovery } from './PlaybackRecovery.tsx'

interface LessonVideoProps {
  viewing: CourseViewing
  isEnrolled: boolean
  onBack: () => void
  onFullscreen: (session: CoursePlaybackSession) => void
  /** After a player that could not be given back has kept the pupil. */
  onRetryRelease: () => void
}

/** The lesson that plays, at the top of its page. */
export function LessonVideo({ viewing, onBack, ...player }: LessonVideoProps) {
  const session = useNotified(viewing, () => viewing.session)
  useStatusBarIcons('dark')
  const isPreparing = useNotified(viewing, () => viewing.isPreparing)
  return (
    <div className={styles.area}>
      {session && <Player session={session} {...player} />}
      {!session && (
        <SurfaceNotice text={isPreparing ? '正在准备视频…' : '暂无可播放视频'} isLoading={isPreparing} />
      )}
      <button type="button" aria-label="返回" className={styles.back} onClick={onBack}>
        <img src="assets/images/public/icon_back_black.png" alt="" />
      </button>
    </div>
  )
}

type PlayerProps = Omit<LessonVideoProps, 'viewing' | 'onBack'> & { session: CoursePlaybackSession }

function Player({ session, isEnrolled, onFullscreen, onRetryRelease }: PlayerProps) {
  const isStuck = useNotified(session, () => session.state.error?.type === 'releaseFailed')
  const isAtLimit = useNotified(session, () => session.isAtLimit)
  const [isControlled, setControlled] = useState(false)
  return (
    <>
      <CourseVideoSurface session={session} />
      <EchoGuard key={isControlled ? 'controls' : 'video'}>
        <button
          type="button"
          aria-label={isControlled ? '隐藏控制栏' : '显示控制栏'}
          className={styles.surface}
          onClick={() => setControlled(!isControlled)}
        />
      </EchoGuard>
      <PlaybackRecovery session={session} />
      {isStuck && (
        <div className={styles.stuck} role="alert">
          播放器释放失败
          <button type="button" onClick={onRetryRelease}>
            重试退出
          </button>
        </div>
      )}
      {isControlled && (
        <EchoGuard>
          <CourseVideoControls
            session={session}
            onFullscreen={isEnrolled ? () => onFullscreen(session) : null}
            allowSeeking={isEnrolled}
            allowPlayPause={!isAtLimit}
          />
        </EchoGuard>
      )}
    </>
  )
}
