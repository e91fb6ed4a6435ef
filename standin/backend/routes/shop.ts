/*
 * Sells study cards: lists the products, creates orders, and shows a pupil's orders and the page
 * for paying. One Orders object holds the orders for all these routes, and gets the samples
 * function as the source of earlier purchases.
 */
import { type Backend, type Call, Refusal } from '../Backend.ts'
import { type Order, Orders, timeText } from '../orders.ts'
import { cardOf, cardProducts, giveCard } from '../studyCards.ts'

/** Whoever comes with a card has once bought it. */
function samples({ pupil, headers }: Call): Order[] {
  // Without a pupil, or for a pupil without a card, there is no earlier purchase to show.
  const card = pupil && cardOf(pupil, String(headers.udid))
  if (!card) return []
  // The purchase is dated 365 days before the card expires: a card valid until 1 March 2027 was
  // bought on 1 March 2026.
  const bought = timeText(Date.parse(card.vipExpireDate) - 365 * 24 * 60 * 60_000)
  const { productName } = card
  return [
    {
      id: crypto.randomUUID(),
      orderSequence: 240_100_000 + Number(pupil.id),
      createAt: bought,
      payAt: bought,
      orderState: 2,
      amount: 398,
      title: productName,
      productName,
    },
  ]
}

/** The sale of study cards. */
export function addShop(backend: Backend): void {
  const orders = new Orders(samples)
  backend.route('/apiv2/shop/product/findList', () =>
    cardProducts.map(({ photo, ...product }) => ({
      ...product,
      photo: photo && `${backend.origin}/media/${photo}`,
    })),
  )
  backend.route('/apiv2/shop/order/createOrder', call => {
    const { pupil, data, headers } = call
    const product = cardProducts.find(({ id }) => id === data.productId)
    // The gradeId has to be a number; the same figure sent as a string is refused like an unknown
    // product.
    if (!pupil || !product || typeof data.gradeId !== 'number') return new Refusal(30, '订单信息有误')
    // Name and price come from the product list, so a price in the request has no effect on the
    // order.
    const { id: productId, name: productName, price: amount } = product
    const fields = { title: productName, productName, amount, productId, gradeId: data.gradeId }
    // The card is not given here. Orders receives the callback and decides when to run it.
    const order = orders.create(call, fields, () => giveCard(pupil, String(headers.udid), product))
    return { orderId: order.id }
  })
  backend.route('/apiv2/shop/order/getUserOrders', call => orders.page(call))
  // The method is passed on by itself, so it has to work without being called on orders.
  backend.page('/shop-order', orders.paymentPage)
}
