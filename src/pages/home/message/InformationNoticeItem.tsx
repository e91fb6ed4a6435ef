import { TimeUtils } from '@/common/utils/TimeUtils.ts'
import { useToday } from '@/toolkit/useToday.ts'
import styles from './InformationNoticeItem.module.css'
import type { NoticeDetails } from './NoticeDetails.ts'
import { noticePicture } from './noticePicture.ts'
import { noticeRows } from './noticeRows.ts'

interface InformationNoticeItemProps {
  notice: NoticeDetails
  /** Whether there is more to see than the card tells. */
  leadsOn: boolean
  onTap: () => void
  /** Offers to delete the message, or no longer. */
  onMore: () => void
  onDelete: () => void
}

/** A message with what it is about. */
export function InformationNoticeItem({
  notice,
  leadsOn,
  onTap,
  onMore,
  onDelete,
}: InformationNoticeItemProps) {
  useToday()
  const { title, content, createAt, read, showDelete } = notice
  return (
    <article className={styles.card}>
      <button type="button" className={styles.open} disabled={!leadsOn && read === true} onClick={onTap}>
        <span className={styles.head}>
          <img src={noticePicture(notice.noticeCategory)} alt="" className={styles.picture} />
          <span className={styles.title}>{title}</span>
          {read !== true && <img src="assets/images/icon_new.png" alt="未读" className={styles.new} />}
          <time className={styles.time}>
            {TimeUtils.formatEndDate(createAt ?? '', { returnYear: false })}
          </time>
        </span>
        <strong className={styles.content}>{content}</strong>
        {noticeRows(notice).map(({ label, value, isUrgent, isName }) => (
          <span key={label} className={styles.row}>
            <span className={styles.label}>{label}</span>
            <span className={`${styles.value} ${isUrgent ? styles.urgent : ''} ${isName ? styles.name : ''}`}>
              {value}
            </span>
          </span>
        ))}
        {leadsOn && (
          <span className={styles.details}>
            查看详情
            <img src="assets/images/icon_right_gray_18.png" alt="" />
          </span>
        )}
      </button>
      <button
        type="button"
        aria-label="更多"
        aria-expanded={showDelete}
        className={styles.more}
        onClick={onMore}
      >
        <img src="assets/images/消息通知_更多.png" alt="" />
      </button>
      {showDelete && (
        <div className={styles.menu}>
          <img src="assets/images/消息通知_三角标.png" alt="" />
          <button type="button" className={styles.delete} onClick={onDelete}>
            删除
          </button>
        </div>
      )}
    </article>
  )
}
