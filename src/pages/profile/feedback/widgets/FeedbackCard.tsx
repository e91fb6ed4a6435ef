import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { FeedbackModel } from '../model/FeedbackModel.ts'
import type { FeedbackRemoteMedia } from '../utils/FeedbackMediaUtils.ts'
import styles from './FeedbackCard.module.css'
import { FeedbackMediaTile } from './FeedbackMediaTile.tsx'

type Open = (medium: FeedbackRemoteMedia, group: readonly FeedbackRemoteMedia[]) => void

interface FeedbackCardProps {
  feedback: FeedbackModel
  onDelete: () => void
  /** With the media beside which it stands. */
  onOpen: Open
}

/** One feedback, and the answer to it. */
export function FeedbackCard({ feedback, onDelete, onOpen }: FeedbackCardProps) {
  const { createAtText, content, mediaList, replyContent, replyTimeText, replyMediaList } = feedback
  return (
    <article className={styles.card}>
      <header className={styles.head}>
        <time>{createAtText}</time>
        <button type="button" aria-label="删除反馈" onClick={onDelete}>
          <img src="assets/images/profile/反馈_删除.png" alt="" />
        </button>
      </header>
      <p className={styles.text}>{content}</p>
      <Media media={mediaList} size={73} onOpen={onOpen} />
      {(VLString.isNotEmpty(replyContent) || replyMediaList.length > 0) && (
        <section className={styles.reply}>
          <header className={styles.head}>
            <strong>客服回复</strong>
            <time>{replyTimeText}</time>
          </header>
          <p className={styles.text}>{replyContent}</p>
          <Media media={replyMediaList} size={64} onOpen={onOpen} />
        </section>
      )}
    </article>
  )
}

interface MediaProps {
  media: readonly FeedbackRemoteMedia[]
  /** In design lengths. */
  size: number
  onOpen: Open
}

const Media = ({ media, size, onOpen }: MediaProps) =>
  media.length > 0 && (
    <div className={styles.media}>
      {media.map((medium, index) => (
        <FeedbackMediaTile
          key={index}
          size={ScaleEdgeInset.vlSetWidth(size)}
          isVideo={medium.type === 'video'}
          networkUrl={medium.type === 'video' ? medium.videoCoverUrl : medium.url}
          onTap={() => onOpen(medium, media)}
        />
      ))}
    </div>
  )
