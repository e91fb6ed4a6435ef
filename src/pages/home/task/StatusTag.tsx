import { isJustHandedIn, placeOfBag } from '@/common/run/receipts.ts'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import { handedIn, type ItemStatus, isFinished } from '@/publicModel/itemStatus.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './StatusTag.module.css'

type Tone = 'todo' | 'late' | 'closed' | 'done'

const tags: Record<string, [text: string, tone: Tone]> = {
  '2': ['已结束', 'closed'],
  '7': ['去补交', 'late'],
  '10': ['未开始', 'closed'],
}

function tagOf(status: ItemStatus): [text: string, tone: Tone] {
  return isFinished(status) ? ['已完成', 'done'] : (tags[String(status)] ?? ['去完成', 'todo'])
}

export const isClosed = (status: ItemStatus): boolean => tagOf(status)[1] === 'closed'

/** What a pupil reads who taps an item that is closed; null for any other. */
export const whyClosed = (status: ItemStatus, what: '作业' | '考试'): string | null =>
  isClosed(status) ? `当前${what}${tagOf(status)[0]}` : null

interface StatusTagProps {
  status: ItemStatus
  /** Takes the place of the usual one, of an item that cannot be opened. */
  text?: string
  /** Of a finished item, when the pupil may see it. */
  score?: number | null
  isLocked?: boolean
  /** Makes a button of the tag, where the row around it is none. */
  onTap?: (() => void) | null
}

/** What stands at the end of a row: the score, or what is to do. */
export function StatusTag({ status, text, score = null, isLocked = false, onTap = null }: StatusTagProps) {
  if (isFinished(status) && score !== null) {
    return (
      <span className={styles.score} style={{ color: argbToCss(scoreColor(score)) }}>
        <b>{VLDouble.vlToStringAsFixedAndTrimmingZero(score)}</b>分
      </span>
    )
  }
  const [label, tone] = text ? [text, 'closed'] : tagOf(status)
  const showsLock = isLocked && (tone === 'todo' || tone === 'late')
  const tag = (
    <span className={`${styles.tag} ${showsLock ? styles.locked : styles[tone]}`}>
      {showsLock && <img src="assets/images/public/icon_vip_lock.png" alt="未开通" />}
      {label}
    </span>
  )
  if (!onTap) return tag
  return (
    <button type="button" className={styles.button} onClick={onTap}>
      {tag}
    </button>
  )
}

/** For a whole bag of homework, or a course task. */
export const BagStatusTag = ({ id, status }: { id: string | null; status: ItemStatus }) =>
  status !== null && <StatusTag status={isJustHandedIn(placeOfBag(id)) ? handedIn : status} />
