import type { JsonMap } from '@/platform/json.ts'

/**
 * Names that the back end has not settled yet, for the sale of study cards and the notice of a school. What
 * turns out different is changed here alone.
 */
export const shopContract = {
  /** Answers the study cards on offer. */
  products: {
    path: '/apiv2/shop/product/findList',
    body: (userId: string | null): JsonMap => ({ userId }),
    keys: { id: 'id', name: 'name', photo: 'photo', remark: 'remark', price: 'price' },
  },
  createOrder: {
    path: '/apiv2/shop/order/createOrder',
    body: (userId: string, productId: string, gradeId: number): JsonMap => ({ userId, productId, gradeId }),
    orderIdKey: 'orderId',
  },
  /** Asked for and answered in pages, as course orders are. */
  orders: {
    path: '/apiv2/shop/order/getUserOrders',
    keys: {
      id: 'id',
      createAt: 'createAt',
      orderSequence: 'orderSequence',
      orderState: 'orderState',
      amount: 'amount',
      productName: 'productName',
      productId: 'productId',
      gradeId: 'gradeId',
    },
  },
  schoolNotice: { titleKey: 'title', contentKey: 'content' },
}
