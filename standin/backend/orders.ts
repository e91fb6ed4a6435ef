/*
 * Keeps orders in memory from their making to their payment. `create` puts a sale at the head of
 * its owner's list, the payment page looks it up by id alone, marks it as paid and runs its
 * callback, and `page` and `find` then show the new state, as they hand out the same order
 * objects. Lists are filled with samples when an owner is first met in `create` or `page`. Until
 * then `find` and the payment page do not know that owner's sample orders.
 */
import type { RequestListener } from 'node:http'
import type { Call } from './Backend.ts'

export interface Order {
  id: string
  orderSequence: number
  createAt: string
  payAt: string | null
  /** 1: waits for the payment. 2: paid. 3: cancelled. */
  orderState: number
  amount: number
  /** What is bought. */
  title: string
  [key: string]: unknown
}

interface Sale {
  order: Order
  /**
   * Runs at most once, when the order goes from state 1 to state 2. Sample orders have none.
   */
  onPaid?: () => void
}

/**
 * The Swedish locale writes dates as "2025-01-31 14:05:00", in the time zone of the process, so
 * that texts sort in the order of time.
 */
export const timeText = (time = Date.now()) => new Date(time).toLocaleString('sv')

/** Whose orders a call is about: a pupil's on one phone, so that tests do not meet. */
const ownerOf = ({ data, headers }: Call) => `${headers.udid} ${data.userId}`

/** The orders of one kind, which a pupil makes and a parent pays. */
export class Orders {
  private readonly sales = new Map<string, Sale[]>()
  /**
   * Counted up before use, so the first order made gets 250900001. All owners share the count.
   */
  private lastNumber = 250_900_000

  constructor(private readonly samples: (call: Call) => Order[]) {}

  create(call: Call, fields: { title: string; amount: number; [key: string]: unknown }, onPaid?: () => void) {
    // `fields` comes last, so a field with the name of a default, such as `payAt`, wins over it.
    const order = {
      id: crypto.randomUUID(),
      orderSequence: ++this.lastNumber,
      createAt: timeText(),
      payAt: null,
      orderState: 1,
      ...fields,
    }
    // `of` adds the samples first, so a new order stands before them.
    this.of(call).unshift(onPaid ? { order, onPaid } : { order })
    return order
  }

  find(id: unknown): Order | undefined {
    return this.saleOf(id)?.order
  }

  /** A page of the caller's orders, the latest first. */
  page(call: Call) {
    const { orderStateList, page, pageSize } = call.data
    // Without a list of states nothing is found. The states are compared strictly, so "1" does not
    // match 1.
    const states = Array.isArray(orderStateList) ? orderStateList : []
    const found = this.of(call)
      .map(({ order }) => order)
      .filter(({ orderState }) => states.includes(orderState))
    const [number, size] = [Number(page), Number(pageSize)]
    // `total` counts all that match, not just this page. Page 2 with a size of 10 takes places 10
    // to 19; a missing page or size gives an empty page.
    return { total: found.length, pageContents: found.slice((number - 1) * size, number * size) }
  }

  /** What stands behind the payment link. Whoever opens it has paid. */
  readonly paymentPage: RequestListener = (request, response) => {
    // The request holds only a path, and `URL` needs a base to parse it; the host plays no part.
    const id = new URL(request.url ?? '', 'http://pay').searchParams.get('orderId')
    const sale = this.saleOf(id)
    // Only a waiting order is paid, so loading the page again neither moves `payAt` nor runs
    // `onPaid` twice.
    if (sale?.order.orderState === 1) {
      Object.assign(sale.order, { orderState: 2, payAt: timeText(), paymentType: '微信支付' })
      sale.onPaid?.()
    }
    response.writeHead(sale ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' })
    response.end(paymentPage(sale?.order))
  }

  private saleOf(id: unknown) {
    // Looks through the lists of all owners, since whoever opens the link brings only the order's
    // id. The first match wins, so ids must differ between owners too.
    return [...this.sales.values()].flat().find(({ order }) => order.id === id)
  }

  private of(call: Call): Sale[] {
    const owner = ownerOf(call)
    const sales = this.sales.get(owner) ?? this.samples(call).map(order => ({ order }))
    this.sales.set(owner, sales)
    return sales
  }
}

const results: Record<number, string> = { 2: '支付成功', 3: '订单已取消' }

/**
 * Gets the order after the change of state, so a payment just made already shows its success.
 * Without an order only the heading is filled.
 */
const paymentPage = (order: Order | undefined) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>家长支付</title>
<body style="margin: 0; padding: 48px 24px; font: 16px/1.6 system-ui, sans-serif; text-align: center">
<h1>${order ? (results[order.orderState] ?? '无法支付') : '订单不存在'}</h1>
${order ? `<p>${order.title}</p><p style="font-size: 32px">¥${order.amount}</p><p>订单号 ${order.orderSequence}</p>` : ''}
</body>
</html>`
