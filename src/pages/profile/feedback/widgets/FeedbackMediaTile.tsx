import { type CSSProperties, useState } from 'react'
import { localPicture, remotePicture, usePicture } from '@/plugins/base_ui/widgets/image/usePicture.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import styles from './FeedbackMediaTile.module.css'

interface FeedbackMediaTileProps {
  /** Of an edge, in logical pixels. */
  size: number
  /** A picture of the phone. */
  filePath?: string | null
  networkUrl?: string | null
  isVideo?: boolean
  durationText?: string | null
  /** While a video is processed, from 0 to 100. */
  progress?: number | null
  onTap?: (() => void) | null
  onDelete?: (() => void) | null
}

/** A picture or a video of a feedback. */
export function FeedbackMediaTile(props: FeedbackMediaTileProps) {
  const {
    size,
    filePath,
    networkUrl,
    isVideo = false,
    durationText,
    progress = null,
    onTap,
    onDelete,
  } = props
  const name = isVideo ? '视频' : '图片'
  const source = filePath || networkUrl
  return (
    <div
      className={`${styles.place} ${onDelete ? styles.deletable : ''}`}
      style={{ '--tile': `${size}PX` } as CSSProperties}
    >
      <button
        type="button"
        aria-label={isVideo ? '播放视频' : '查看图片'}
        className={`${styles.tile} ${isVideo ? styles.video : ''}`}
        disabled={!onTap}
        onClick={onTap ?? undefined}
      >
        {source ? (
          <Cover source={source} isLocal={Boolean(filePath)} isVideo={isVideo} />
        ) : (
          <Placeholder {...{ isVideo }} />
        )}
        {isVideo && progress === null && <VideoMask durationText={durationText} />}
        {progress !== null && <ProcessingMask progress={progress} />}
      </button>
      {onDelete && (
        <button type="button" aria-label={`删除${name}`} className={styles.delete} onClick={onDelete}>
          <svg viewBox="0 0 14 14" aria-hidden="true">
            <path d="M3 3l8 8M11 3l-8 8" />
          </svg>
        </button>
      )}
    </div>
  )
}

const Placeholder = ({ isVideo }: { isVideo: boolean }) =>
  !isVideo && <InlinePicture src="assets/images/profile/图片占位.png" className={styles.placeholder} />

interface CoverProps {
  source: string
  isLocal: boolean
  isVideo: boolean
}

function Cover({ source, isLocal, isVideo }: CoverProps) {
  const { address } = usePicture(source, isLocal ? localPicture : remotePicture)
  const [damaged, setDamaged] = useState<string | null>(null)
  if (!address || address === damaged) return <Placeholder isVideo={isVideo} />
  return <img src={address} alt="" className={styles.cover} onError={() => setDamaged(address)} />
}

const VideoMask = ({ durationText }: Pick<FeedbackMediaTileProps, 'durationText'>) => (
  <>
    <span className={styles.play}>
      <svg viewBox="0 0 28 28" aria-hidden="true">
        <path d="M9 6.500v15a1 1 0 0 0 1.500.9l12-7.500a1 1 0 0 0 0-1.800l-12-7.500A1 1 0 0 0 9 6.500z" />
      </svg>
    </span>
    {durationText && <time className={styles.duration}>{durationText}</time>}
  </>
)

const ProcessingMask = ({ progress }: { progress: number }) => (
  <span className={styles.processing}>
    <svg viewBox="0 0 32 32" aria-hidden="true" className={progress > 0 ? undefined : styles.turning}>
      <circle cx="16" cy="16" r="14" className={styles.track} />
      <circle
        cx="16"
        cy="16"
        r="14"
        pathLength="100"
        strokeDasharray={`${progress > 0 ? progress : 25} 100`}
      />
    </svg>
    {progress > 0 ? `处理中 ${Math.trunc(progress)}%` : '处理中'}
  </span>
)
