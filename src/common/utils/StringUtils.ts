import { findGroups } from '@/plugins/base_kit/base/extension/textGroups.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'

/** "a.m." and "3.5 km" begin as if they had a label. */
const unlabelled = /^(?:[a-z]\.[a-z]\.(?![a-z]\.)|\d\.\d)/i

export class StringUtils {
  /** The whole part of a number, or the whole number that a text holds; else 0. */
  static readInt(value: unknown): number {
    const isNumber = typeof value === 'number' && Number.isFinite(value)
    return isNumber ? Math.trunc(value) : JsonUtils.getInt2({ value }, 'value')
  }

  /** An option without its label: "A. apple" gives "apple". */
  static getBehind<T extends string | null | undefined>(text: T): T | string {
    const point = text?.indexOf('.') ?? -1
    if (!text || point < 0 || point > 1 || unlabelled.test(text)) return text
    return text.slice(point + 1).trim() || text
  }

  /** Unlike that of `VLString`, takes the text "null" for a text. */
  static isNotEmpty(text: string | null | undefined): text is string {
    return text !== null && text !== undefined && text !== ''
  }

  static isChinese(text: string): boolean {
    return /[\u4e00-\u9fff]/.test(text)
  }

  /** Thousands as "1.5K". */
  static unitConversion(count: number | null | undefined): string {
    if (!count || count < 1000) return String(count ?? 0)
    return `${VLDouble.vlToStringAsFixedAndTrimmingZero(count / 1000)}K`
  }

  /** A whole number below `max` other than `exclude`, unless there is no other. */
  static getRandom(max: number, exclude: number): number {
    if (max <= 1) return 0
    const isInRange = exclude >= 0 && exclude < max
    const drawn = Math.floor(Math.random() * (isInRange ? max - 1 : max))
    return isInRange && drawn >= exclude ? drawn + 1 : drawn
  }

  /** "[do/does]" becomes "do". */
  static convertRemoveText(text: string): string {
    return VLString.convertRemoveText(text)
  }

  /** What stands between brackets. */
  static getSubList(text: string): string[] {
    return findGroups(text, '[', ']').map(each => each.content)
  }
}
