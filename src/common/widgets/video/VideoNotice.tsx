import { useEffect, useState } from 'react'
import { Spinner } from '@/toolkit/Spinner.tsx'
import { useVideoValue } from './useVideoValue.ts'
import styles from './VideoNotice.module.css'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

/** How long a video may keep the pupil waiting before they are offered to load it again. */
const patience = 10_000

/** Says that the video loads, that it takes long, or that it cannot be loaded, with a way on. */
export function VideoNotice({ controller }: { controller: VLVideoPlayerController }) {
  const hasFailed = useVideoValue(controller, ({ errorDescription }) => errorDescription !== null)
  const isWaiting = useVideoValue(controller, value => !value.isInitialized || value.isBuffering)
  // Not every web view tells that a video waits: on a dead line some only let its time stand still.
  const second = useVideoValue(controller, ({ isPlaying, position }) =>
    isPlaying ? Math.floor(position / 1000) : -1,
  )
  const [slowAt, setSlowAt] = useState<number | null>(null)
  const mayStand = (isWaiting || second >= 0) && !hasFailed
  const isSlow = mayStand && slowAt === second
  useEffect(() => {
    if (!mayStand || isSlow) return
    const timer = setTimeout(() => setSlowAt(second), patience)
    return () => clearTimeout(timer)
  }, [mayStand, isSlow, second])
  if (!isSlow && slowAt !== null) setSlowAt(null)
  const waits = (isWaiting || isSlow) && !hasFailed
  if (!waits && !hasFailed) return null

  const retry = () => {
    setSlowAt(null)
    void controller.retry()
  }
  return (
    <div className={styles.notice} role="status">
      {waits && (
        <span className={styles.spinner} role="progressbar" aria-label="加载中">
          <Spinner />
        </span>
      )}
      {(hasFailed || isSlow) && (
        <>
          <p>{hasFailed ? '视频加载失败，请检查网络后重试' : '网络有点慢，视频还在加载'}</p>
          <button type="button" className={styles.retry} onClick={retry}>
            重试
          </button>
        </>
      )}
    </div>
  )
}
