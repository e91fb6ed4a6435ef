import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { FeedbackLocalMedia } from '../model/FeedbackLocalMedia.ts'
import { FeedbackMediaUtils } from '../utils/FeedbackMediaUtils.ts'
import { CountedCard } from './CountedCard.tsx'
import { FeedbackMediaTile } from './FeedbackMediaTile.tsx'
import styles from './MediaSection.module.css'

interface MediaSectionProps {
  media: readonly FeedbackLocalMedia[]
  most: number
  /** While they are sent. */
  isLocked: boolean
  onAdd: () => void
  onOpen: (medium: FeedbackLocalMedia) => void
  onDelete: (medium: FeedbackLocalMedia) => void
}

const note = '为了更好地定位和解决问题，请尽量上传相关截图、照片或录屏视频。最多5个，视频限1个且不超过5分钟。'

/** What the pupil has added to a feedback, and the way to add more. */
export function MediaSection({ media, most, isLocked, onAdd, onOpen, onDelete }: MediaSectionProps) {
  const size = ScaleEdgeInset.vlSetWidth(70)
  return (
    <CountedCard title="请提供相关问题的截图、图片或视频" count={media.length} most={most}>
      <p className={styles.note}>{note}</p>
      <div className={`${styles.tiles} ${isLocked ? styles.locked : ''}`}>
        {media.map((medium, index) => (
          <FeedbackMediaTile
            key={index}
            size={size}
            isVideo={medium.type === 'video'}
            filePath={medium.type === 'video' ? medium.coverPath : medium.path}
            durationText={FeedbackMediaUtils.formatDuration(medium.durationMs)}
            progress={medium.status === 'processing' ? medium.progress : null}
            onTap={isLocked ? null : () => onOpen(medium)}
            onDelete={isLocked ? null : () => onDelete(medium)}
          />
        ))}
        {media.length < most && (
          <button type="button" aria-label="添加图片或视频" className={styles.add} onClick={onAdd}>
            <svg viewBox="0 0 24 24" aria-hidden="true">
              <path d="M12 4v16M4 12h16" />
            </svg>
          </button>
        )}
      </div>
    </CountedCard>
  )
}
