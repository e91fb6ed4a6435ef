import type { CSSProperties } from 'react'
import { useVideoValue } from './useVideoValue.ts'
import { VideoNotice } from './VideoNotice.tsx'
import { VideoPicture } from './VideoPicture.tsx'
import styles from './VideoPlayerView.module.css'
import { VideoPlayIcon } from './VideoPlayIcon.tsx'
import { VideoProgressRow } from './VideoProgressRow.tsx'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

interface VideoPlayerViewProps {
  controller: VLVideoPlayerController
  size: { width: number | undefined; maxHeight: CSSProperties['maxHeight'] }
  /** Null for a video without controls. */
  onTap: (() => void) | null
  showProgress: boolean
  onDragEnd: ((controller: VLVideoPlayerController) => void) | undefined
  onFullScreen: (() => void) | null
}

/** Until the shape of the video is known. */
const usualShape = 1 / 0.562

/** A video at its own shape, with its controls while it is paused. */
export function VideoPlayerView(props: VideoPlayerViewProps) {
  const { controller, onTap, onFullScreen } = props
  const isReady = useVideoValue(controller, value => value.isInitialized)
  const isPlaying = useVideoValue(controller, value => value.isPlaying)
  const isWaiting = useVideoValue(
    controller,
    value => value.errorDescription !== null || value.isBuffering || !value.isInitialized,
  )
  const shape = useVideoValue(controller, value => (value.isInitialized ? value.aspectRatio : usualShape))
  const box = { '--shape': shape, ...props.size }
  return (
    <div className={styles.player} style={box}>
      <VideoPicture controller={controller} />
      {onTap && (
        <button
          type="button"
          className={`${styles.control} ${isPlaying || isWaiting ? styles.faded : ''}`}
          aria-label={isPlaying ? '暂停' : '播放'}
          onClick={onTap}
        >
          <VideoPlayIcon isPlaying={isPlaying} />
        </button>
      )}
      <VideoNotice controller={controller} />
      {props.showProgress && isReady && !isPlaying && (
        <VideoProgressRow controller={controller} onDragEnd={props.onDragEnd}>
          {onFullScreen && (
            <button type="button" className={styles.fullScreen} aria-label="全屏" onClick={onFullScreen}>
              <img src="assets/images/public/icon_full_screen_white.png" alt="" />
            </button>
          )}
        </VideoProgressRow>
      )}
    </div>
  )
}
