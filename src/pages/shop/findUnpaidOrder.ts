import { asMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import type { Order, OrderKind } from './Order.ts'
import { shopTask } from './shopTask.ts'

export type Post = (task: VLDioRequestTask) => Promise<ResponseData>

interface Wanted<O extends Order> {
  userId: string
  /** What the pupil sees. An older order may ask for more. */
  price: number | null
  isSame: (order: O) => boolean
}

const waitsForPayment = 1

/**
 * The id of an order that the server has already, empty when there is none. The pupil may have closed an earlier order
 * before a parent got it, or have lost the answer to it: the same order then goes on.
 */
export async function findUnpaidOrder<O extends Order>(
  post: Post,
  { path, fromJson }: OrderKind<O>,
  { userId, price, isSame }: Wanted<O>,
): Promise<string> {
  const body = { userId, orderStateList: [waitsForPayment], page: 1, pageSize: 20 }
  const { data } = await post(shopTask(path, body))
  const orders = readList(asMap(data)?.pageContents, fromJson)
  const found = orders.find(
    order => isSame(order) && (order.amount ?? 0) <= (price ?? Number.POSITIVE_INFINITY),
  )
  return found?.id ?? ''
}
