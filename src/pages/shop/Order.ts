import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** What the lists show of an order, of a study card or of a course. */
export interface Order {
  readonly id: string | null
  readonly createAt: string | null
  /** The number that the pupil reads out when they ask about the order. */
  readonly orderSequence: number | string | null
  readonly orderState: number | null
  readonly productName: string | null
  amount: number | null
}

/** Where orders of one kind come from and lead to. */
export interface OrderKind<O extends Order> {
  /** Of the request for a page of them. */
  readonly path: string
  fromJson(json: unknown): O
  /** What a tap opens. Its result is {amountUpdated} when the amount of this order is no longer what the list shows. */
  open?(context: BuildContext, order: O): Promise<unknown>
}

/** Some of the pupil's orders are in another state now. */
export class OrdersChanged {
  constructor(
    /** Of their kind. */
    readonly path: string,
  ) {}
}
