import { forgiving, jsonRecord, lenientDecimal, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { shopContract } from '@/publicModel/shopContract.ts'

const fields = forgiving({
  id: lenientText,
  name: lenientText,
  photo: text,
  remark: text,
  price: lenientDecimal,
})

/** A study card on offer. */
export class ShopProduct extends jsonRecord(fields, shopContract.products.keys) {
  /** One without a name or a price cannot be bought with open eyes. */
  get isForSale(): boolean {
    return Boolean(this.id && this.name) && this.price !== null
  }
}
