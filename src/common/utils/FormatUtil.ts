import { Constants } from '@/common/config/Constants.ts'

export class FormatUtil {
  /** "¥99", "¥99.5" */
  static formatPrice(price: number, { prefix = '¥' } = {}): string {
    return `${prefix}${price}`
  }

  static formatFileSize(size: number | null | undefined): string {
    if (!size || size < 0) return '0 B'
    const units = Constants.sizeUnit
    const power = Math.max(
      0,
      units.findLastIndex((_, index) => size >= 1024 ** index),
    )
    return `${FormatUtil.formatNum(size / 1024 ** power)} ${units[power]}`
  }

  /** At most two decimals, and none for hardly more than a whole number. */
  static formatNum(value: number): string {
    const decimals = String(value).split('.')[1]
    if (decimals?.length === 1) return String(value)
    return (value * 100) % 100 >= 0.5 ? value.toFixed(2) : value.toFixed(0)
  }
}
