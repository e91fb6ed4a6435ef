import {
  exactNumber,
  forgiving,
  jsonRecord,
  lenientDecimal,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { shopContract } from '@/publicModel/shopContract.ts'
import type { OrderKind } from './Order.ts'

const fields = forgiving({
  id: lenientText,
  createAt: text,
  orderSequence: exactNumber,
  orderState: lenientInteger,
  amount: lenientDecimal,
  productName: text,
  productId: lenientText,
  gradeId: lenientDecimal,
})

/** An order of a study card. */
export class ShopOrderModel extends jsonRecord(fields, shopContract.orders.keys) {}

export const shopOrders: OrderKind<ShopOrderModel> = {
  path: shopContract.orders.path,
  fromJson: json => ShopOrderModel.fromJson(json),
}
