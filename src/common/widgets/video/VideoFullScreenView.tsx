import { useEffect, useState } from 'react'
import { useVideoValue } from './useVideoValue.ts'
import styles from './VideoFullScreenView.module.css'
import { VideoNotice } from './VideoNotice.tsx'
import { VideoPicture } from './VideoPicture.tsx'
import { VideoPlayIcon } from './VideoPlayIcon.tsx'
import { VideoProgressRow } from './VideoProgressRow.tsx'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

interface VideoFullScreenViewProps {
  controller: VLVideoPlayerController
  canSeek: boolean
  onBack(): void
  onPlayOrPause(): void
}

const restingTime = 3000

/** A video with controls that a tap brings up. While it plays they leave by themselves. */
export function VideoFullScreenView({
  controller,
  canSeek,
  onBack,
  onPlayOrPause,
}: VideoFullScreenViewProps) {
  const isPlaying = useVideoValue(controller, value => value.isPlaying)
  const isWaiting = useVideoValue(
    controller,
    value => value.errorDescription !== null || value.isBuffering || !value.isInitialized,
  )
  const [isAsked, ask] = useState(true)
  useEffect(() => {
    if (!isPlaying || !isAsked) return
    const timer = setTimeout(() => ask(false), restingTime)
    return () => clearTimeout(timer)
  }, [isPlaying, isAsked])
  const isShown = isAsked || !isPlaying
  return (
    <div className={styles.page}>
      <VideoPicture controller={controller} />
      <button
        type="button"
        className={styles.surface}
        aria-label={isShown ? '隐藏控制栏' : '显示控制栏'}
        onClick={() => ask(!isShown)}
      />
      <VideoNotice controller={controller} />
      {isShown && (
        <div className={styles.controls}>
          <button type="button" className={styles.back} aria-label="返回" onClick={onBack}>
            <img src="assets/images/public/icon_back_white.png" alt="" />
          </button>
          {!isWaiting && (
            <button
              type="button"
              className={styles.play}
              aria-label={isPlaying ? '暂停' : '播放'}
              onClick={onPlayOrPause}
            >
              <VideoPlayIcon isPlaying={isPlaying} />
            </button>
          )}
          <VideoProgressRow controller={controller} canSeek={canSeek} />
        </div>
      )}
    </div>
  )
}
