import { useVideoValue } from '@/common/widgets/video/useVideoValue.ts'
import { VideoPicture } from '@/common/widgets/video/VideoPicture.tsx'
import type { VLVideoPlayerController } from '@/common/widgets/video/VLVideoPlayerController.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { Spinner } from '@/toolkit/Spinner.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import type { CoursePlaybackSession } from './CoursePlaybackSession.ts'
import styles from './CourseVideoSurface.module.css'

/** The picture of the lesson that plays, or a word on why there is none. */
export function CourseVideoSurface({ session }: { session: CoursePlaybackSession }) {
  const controller = useNotified(session, () => session.controller)
  const phase = useNotified(session, () => session.state.controllerPhase)
  const isLoading = useNotified(session, () => session.isLoading)
  return (
    <div className={styles.surface}>
      {/* Below the notice too: a video without a place stops, and the lesson before goes on until the next is there. */}
      {controller && <Picture controller={controller} />}
      {(isLoading || phase === 'idle') && <SurfaceNotice text="正在加载视频…" isLoading />}
      {phase === 'unavailable' && <SurfaceNotice text="暂无可播放课时" />}
    </div>
  )
}

function Picture({ controller }: { controller: VLVideoPlayerController }) {
  const isBuffering = useVideoValue(controller, value => value.isBuffering)
  return (
    <>
      <VideoPicture controller={controller} />
      {isBuffering && (
        <span className={styles.buffering} role="progressbar" aria-label="缓冲中">
          <Spinner />
        </span>
      )}
    </>
  )
}

interface SurfaceNoticeProps {
  text: string
  isLoading?: boolean
}

/** Covers the picture. */
export function SurfaceNotice({ text, isLoading = false }: SurfaceNoticeProps) {
  return (
    <div className={styles.notice} role="status">
      {isLoading ? (
        <span className={styles.spinner}>
          <Spinner />
        </span>
      ) : (
        <InlinePicture src="assets/images/course/icon_videos.png" className={styles.icon} />
      )}
      {text}
    </div>
  )
}
