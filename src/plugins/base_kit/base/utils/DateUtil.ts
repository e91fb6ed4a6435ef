import { VLString } from '../extension/VLString.ts'

const parts: readonly [short: string, long: string, read: (date: Date) => number][] = [
  ['M', 'MM', date => date.getMonth() + 1],
  ['d', 'dd', date => date.getDate()],
  ['H', 'HH', date => date.getHours()],
  ['m', 'mm', date => date.getMinutes()],
  ['s', 'ss', date => date.getSeconds()],
  ['S', 'SSS', date => date.getMilliseconds()],
]

/** A date without a time is midnight here, not in Greenwich. */
export function parseDate(text: string): Date | null {
  const local = /^\d{4}-\d\d-\d\d$/.test(text.trim()) ? `${text.trim()}T00:00` : text.trim().replace(' ', 'T')
  const date = new Date(local)
  return /^\d{4}-\d\d-\d\d/.test(local) && !Number.isNaN(date.getTime()) ? date : null
}

export class DateUtil {
  static formatDate(date: Date, format: string): string {
    const year = String(date.getFullYear())
    const start = format.includes('yyyy')
      ? format.replaceAll('yyyy', year)
      : format.replaceAll('yy', year.slice(-2))
    return parts.reduce((text, [short, long, read]) => {
      const value = read(date)
      return text.includes(long)
        ? text.replaceAll(long, VLString.appendZero(value))
        : text.replaceAll(short, String(value))
    }, start)
  }

  /** Throws when the text is no date. */
  static formatDateStr(text: string, { format = 'yyyy-MM-dd HH:mm:ss' } = {}): string {
    const date = parseDate(text)
    if (!date) throw new RangeError(`"${text}" is no date`)
    return DateUtil.formatDate(date, format)
  }

  /** True for a date to come, and for a text that is no date. */
  static compareCurrentDate(text: string): boolean {
    const date = parseDate(text)
    return !date || date.getTime() > Date.now()
  }

  /** "2024/03/05" of any date text; a text that is no date stays. */
  static transformDateString(text: string | null | undefined): string | null {
    if (!text || text === 'null') return null
    const date = parseDate(text)
    return date ? DateUtil.formatDate(date, 'yyyy/MM/dd') : text
  }

  /** "mm:ss", or "hh:mm:ss" from an hour on. */
  static formatTime(seconds: number): string {
    return VLString.formatTime(seconds)
  }
}
