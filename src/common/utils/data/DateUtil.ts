import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { DateUtil as BaseDateUtil, parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'

/** Dates and durations as the pupil reads them. */
export class DateUtil extends BaseDateUtil {
  /** Null for an empty text; a text that is no date stays. */
  static override transformDateString(
    text: string | null | undefined,
    { transformDateFormat = 'yyyy/MM/dd HH:mm' } = {},
  ): string | null {
    if (!text || text === 'null') return null
    const date = parseDate(text)
    return date ? DateUtil.formatDate(date, transformDateFormat) : text
  }

  /** "1时2分05秒" */
  static override formatTime(seconds: number): string {
    const hours = Math.floor(seconds / 3600)
    const minutes = Math.floor((seconds % 3600) / 60)
    return `${hours > 0 ? `${hours}时` : ''}${minutes}分${VLString.appendZero(Math.floor(seconds % 60))}秒`
  }

  static isTodayBy(date: Date): boolean {
    return date.toDateString() === new Date().toDateString()
  }
}
