import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { asMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { isKnownFailure } from '@/plugins/net/error/isKnownFailure.ts'
import { ResponseData, sessionEndedState } from '@/plugins/net/response/ResponseData.ts'
import type { Order, OrderKind } from './Order.ts'
import { shopTask } from './shopTask.ts'

export type Orderer = Pick<AppWidgetStateNetRequest, 'postTask' | 'postTaskResponse'>

interface Wanted<O extends Order> {
  userId: string
  /** What the pupil sees. An older order may ask for more. */
  price: number | null
  isSame: (order: O) => boolean
  create: VLDioRequestTask
  /** Empty for a reply without one. */
  readId: (data: unknown) => string
}

const waitsForPayment = 1

/** Orders of which nobody knows whether the server has them, by what was sent. */
const unclear = new Set<string>()

/**
 * Gives the id of an order, which is empty when the server has answered without one. The pupil may have closed an
 * earlier order before a parent got it, or have lost the answer to it: the same order then goes on.
 */
export async function orderOnce<O extends Order>(
  screen: Orderer,
  { path, fromJson }: OrderKind<O>,
  { userId, price, isSame, create, readId }: Wanted<O>,
): Promise<string> {
  const key = JSON.stringify([create.path, create.data])
  const mayBeThere = unclear.has(key)
  const find = async () => {
    const search = shopTask(path, { userId, orderStateList: [waitsForPayment], page: 1, pageSize: 20 })
    const reply = mayBeThere
      ? await screen.postTask(search, { returnSuccessOnly: true })
      : ResponseData.fromJson((await screen.postTaskResponse(search)).data ?? {})
    const { state, data } = reply
    if (state === sessionEndedState) throw ApiError.fromResponse(reply)
    const isFit = (order: O) => isSame(order) && (order.amount ?? 0) <= (price ?? Number.POSITIVE_INFINITY)
    return readList(asMap(data)?.pageContents, fromJson).find(isFit)?.id ?? ''
  }
  const known = await find().catch(error => {
    // Before the first try there is nothing to order twice, and nothing to tell.
    if (mayBeThere || isKnownFailure(error)) throw error
    return ''
  })
  unclear.delete(key)
  if (known) return known
  unclear.add(key)
  try {
    const id = readId((await screen.postTask(create, { returnSuccessOnly: true })).data)
    if (id) unclear.delete(key)
    return id
  } catch (error) {
    if (error instanceof ApiError) unclear.delete(key)
    throw error
  }
}
