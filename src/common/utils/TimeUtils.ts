import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { DateUtil } from './data/DateUtil.ts'

const hour = 3_600_000
const day = 24 * hour

/** Whole days from today's midnight to that of the date. The clock change makes a day an hour longer or shorter. */
function daysFromToday(date: Date): number {
  const midnight = new Date(date).setHours(0, 0, 0, 0)
  return Math.round((midnight - new Date().setHours(0, 0, 0, 0)) / day)
}

const names = new Map([
  [0, '今天'],
  [1, '明天'],
  [2, '后天'],
  [7, '一周后'],
  [-1, '昨天'],
  [-2, '前天'],
  [-7, '一周前'],
])

function nameOfDay(days: number): string | null {
  if (Math.abs(days) > 7) return null
  return names.get(days) ?? `${Math.abs(days)}${days > 0 ? '天后' : '天前'}`
}

export class TimeUtils {
  /** "明天08:30" within a week of today, else the date. Empty for what is no date. */
  static formatEndDate(text: string, { returnYear = true } = {}): string {
    const date = parseDate(text)
    if (!date) return ''
    const name = nameOfDay(daysFromToday(date))
    if (name) return name + DateUtil.formatDate(date, 'HH:mm')
    return DateUtil.formatDate(date, returnYear ? 'yyyy/MM/dd HH:mm' : 'MM/dd HH:mm')
  }

  /** Whether at least a whole hour, but less than a day, is left. */
  static lessOneDay(text: string): boolean {
    const left = (parseDate(text)?.getTime() ?? 0) - Date.now()
    return left >= hour && left < day
  }
}
