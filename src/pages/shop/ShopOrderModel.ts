import {
  forgiving,
  integer,
  jsonRecord,
  lenientDecimal,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { shopContract } from '@/publicModel/shopContract.ts'

const fields = forgiving({
  id: lenientText,
  createAt: text,
  orderSequence: lenientDecimal,
  orderState: integer,
  amount: lenientDecimal,
  productName: text,
})

/** An order of a study card. */
export class ShopOrderModel extends jsonRecord(fields, shopContract.orders.keys) {}
