import { FormatUtil } from '@/common/utils/FormatUtil.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { forgiving, lenientDecimal } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** The server sends the members of courses now as one type, now as another. Nothing here fails. */

/** Whatever it is, as text; empty when there is none. */
export const courseText = { read: (value: unknown) => String(value), initial: () => '' }

/** A whole number, also as a text; 0 when there is none. */
export const courseCount = { read: (value: unknown) => StringUtils.readInt(value), initial: () => 0 }

const yes = new Set(['true', '1', 'yes'])

export const courseFlag = {
  read: (value: unknown) =>
    typeof value === 'number' ? value !== 0 : yes.has(String(value).trim().toLowerCase()),
  initial: () => false,
}

export const { price: coursePrice } = forgiving({ price: lenientDecimal })

/** "¥99", or nothing for a price that is not known. */
export const priceTextOf = (price: number | null): string =>
  price === null ? '' : FormatUtil.formatPrice(price)
