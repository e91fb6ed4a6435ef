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
  const [isSlow, setSlow] = useState(false)
  const waits = isWaiting && !hasFailed
  useEffect(() => {
    if (!waits || isSlow) return
    const timer = setTimeout(() => setSlow(true), patience)
    return () => clearTimeout(timer)
  }, [waits, isSlow])
  if (!waits && isSlow) setSlow(false)
  if (!waits && !hasFailed) return null

  const retry = () => {
    setSlow(false)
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
