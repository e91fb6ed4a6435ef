import { DateUtil, parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'

/** "2026-01-31 10:00:00"; a text that is no date stays as it is. */
export function orderTimeText(text: string | null): string {
  const date = text && parseDate(text)
  return date ? DateUtil.formatDate(date, 'yyyy-MM-dd HH:mm:ss') : (text ?? '')
}
