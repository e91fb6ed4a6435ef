import type { ReactNode } from 'react'
import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { TimeUtils } from '@/common/utils/TimeUtils.ts'
import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { useToday } from '@/toolkit/useToday.ts'
import styles from './TaskCard.module.css'

interface TaskCardProps {
  picture: string
  name: string | null
  /** Both as the server has sent them. The start counts until it has come. */
  dateStart?: string | null
  dateEnd?: string | null
  /** What stands at the end of the row. */
  end: ReactNode
  onTap: (() => void) | null
}

const told = (text: string) => TimeUtils.formatEndDate(text, { returnYear: false })

const isToCome = (date: Date) => date.getTime() > Date.now()

function timeOf(dateStart: string, dateEnd: string): [text: string, date: Date] | null {
  const start = parseDate(dateStart)
  if (start && isToCome(start)) return [`${told(dateStart)} 开始`, start]
  const end = parseDate(dateEnd)
  return end && [`${told(dateEnd)} 截止`, end]
}

/** A homework bag, a course task, an exam, or one exercise of them. */
export function TaskCard({ picture, name, dateStart, dateEnd, end, onTap }: TaskCardProps) {
  useToday()
  const Card = onTap ? 'button' : 'article'
  const time = timeOf(dateStart ?? '', dateEnd ?? '')
  const isUrgent = time && isToCome(time[1]) && DateUtil.isTodayBy(time[1])
  return (
    <Card className={styles.card} {...(onTap && { type: 'button', onClick: onTap })}>
      <InlinePicture src={picture} className={styles.picture} />
      <div className={styles.text}>
        <h2 className={styles.name}>{name}</h2>
        {time && <time className={`${styles.time} ${isUrgent ? styles.urgent : ''}`}>{time[0]}</time>}
      </div>
      {end}
    </Card>
  )
}
