import { expect, test } from 'vitest'
import { shopOrders } from '@/pages/shop/ShopOrderModel.ts'
import { parseJson } from '@/platform/json.ts'
import { CourseOrderDetailsModel } from './CourseOrderDetailsModel.ts'
import { courseOrders } from './CourseOrderModel.ts'

test('pupils read the whole number of their order, however many digits it has', () => {
  const json = parseJson('{"orderSequence":202405010800123457,"amount":99}')
  const orders = [
    shopOrders.fromJson(json),
    courseOrders.fromJson(json),
    CourseOrderDetailsModel.fromJson(json),
  ]
  for (const order of orders) expect(order).toMatchObject({ orderSequence: '202405010800123457', amount: 99 })
})
