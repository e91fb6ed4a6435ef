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
  /**
   * What a tap opens. Its result is true when the list has to load again, and {amountUpdated} when only the amount
   * of this order has changed.
   */
  open?(context: BuildContext, order: O): Promise<unknown>
}
