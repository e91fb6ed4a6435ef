import type { ReactNode } from 'react'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { scoreLevelOf } from '@/pages/expand/video/scoreLevelOf.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import styles from './DubSentenceCard.module.css'
import type { ExpandDubVideoRecordingPage_ClipModel } from './ExpandDubVideoRecordingPage_ClipModel.ts'

interface DubSentenceCardProps {
  clipModel: ExpandDubVideoRecordingPage_ClipModel
  text: ReactNode
  badge: ReactNode
  /** What a pupil does with the sentence. */
  children: ReactNode
  /** Null while the card is open. */
  onTap: (() => void) | null
}

/** One sentence of a dub, with its translation and its score. */
export function DubSentenceCard({ clipModel, text, badge, children, onTap }: DubSentenceCardProps) {
  const { sentence, options } = clipModel
  const translation = StringUtils.convertRemoveText(sentence.translatedText ?? '')
  const content = (
    <>
      <span className={styles.number}>
        <b>{options.index}</b>/{options.count}
      </span>
      <span className={styles.text}>{text}</span>
      <span className={styles.translation}>
        {TextSpanUtils.getSpan(translation, { textStyle: { fontSize: ScaleEdgeInset.vlSetWidth(14) } })}
      </span>
    </>
  )
  return (
    <li className={`${styles.card} ${onTap ? styles.closed : ''}`} aria-current={onTap === null}>
      {onTap ? (
        <button type="button" className={styles.sentence} onClick={onTap}>
          {content}
        </button>
      ) : (
        <div className={styles.sentence}>{content}</div>
      )}
      {badge}
      {children}
    </li>
  )
}

const badges = {
  Low: { picture: 'assets/images/expand/icon_Dub_Score_Low.png', color: '#ff3c30' },
  Middle: { picture: 'assets/images/expand/icon_Dub_Score_Middle.png', color: '#ffa516' },
  High: { picture: 'assets/images/expand/icon_Dub_Score_High.png', color: '#1dc060' },
}

export function DubScoreBadge({ score }: { score: number }) {
  const { picture, color } = badges[scoreLevelOf(score)]
  return (
    <span className={styles.badge} style={{ color }}>
      <img src={picture} alt="" />
      {score.toFixed(1)}分
    </span>
  )
}

export function DubScoreLock({ onTap }: { onTap: () => void }) {
  return (
    <button type="button" className={styles.lock} aria-label="查看得分" onClick={onTap}>
      <img src="assets/images/public/icon_task_lock.png" alt="" />
    </button>
  )
}
