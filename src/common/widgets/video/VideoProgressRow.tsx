import { type ReactNode, useEffect, useRef } from 'react'
import { watchKnob } from '@/common/widgets/watchKnob.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { useVideoValue } from './useVideoValue.ts'
import styles from './VideoProgressRow.module.css'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

interface VideoProgressRowProps {
  controller: VLVideoPlayerController
  /** False for a video whose sound comes from elsewhere and would stay behind. */
  canSeek?: boolean
  /** Takes the place of playing on after a drag. */
  onDragEnd?: ((controller: VLVideoPlayerController) => void) | undefined
  /** Stands at the end of the row. */
  children?: ReactNode
}

/** A video that is dragged to its very end would begin anew when it plays on. */
const beforeEnd = 100

/** How far the video is, on a line that can be tapped and dragged. */
export function VideoProgressRow(props: VideoProgressRowProps) {
  const { controller, canSeek = true, children } = props
  const position = useVideoValue(controller, value => value.position)
  const duration = useVideoValue(controller, value => value.duration)
  const share = duration > 0 ? Math.min(position / duration, 1) : 0
  const line = useRef<HTMLDivElement>(null)
  const dragEnd = useRef(props.onDragEnd)
  dragEnd.current = props.onDragEnd

  useEffect(() => {
    const element = line.current
    if (!element || !canSeek) return
    let wasPlaying = false
    return watchKnob(element, {
      onStart() {
        wasPlaying = controller.value.isPlaying
        if (wasPlaying) void controller.pause()
      },
      onMove(x) {
        const { left, width } = element.getBoundingClientRect()
        const fraction = Math.min(Math.max((x - left) / width, 0), 1)
        const end = controller.value.duration
        void controller.seekTo(Math.min(fraction * end, Math.max(end - beforeEnd, 0)))
      },
      onEnd() {
        if (wasPlaying || !dragEnd.current) void controller.play()
        dragEnd.current?.(controller)
      },
    })
  }, [controller, canSeek])

  return (
    <div className={styles.row}>
      <time>{VLString.timeStringByDuration(position)}</time>
      <div
        ref={line}
        className={`${styles.line} ${canSeek ? styles.draggable : ''}`}
        role="progressbar"
        aria-label="播放进度"
        aria-valuenow={Math.round(share * 100)}
      >
        <div className={styles.track}>
          <div className={styles.fill} style={{ transform: `scaleX(${share})` }} />
        </div>
        {canSeek && <div className={styles.knob} style={{ left: `${share * 100}%` }} />}
      </div>
      <time>{VLString.timeStringByDuration(duration)}</time>
      {children}
    </div>
  )
}
