import { shopTask } from '@/pages/shop/shopTask.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import type { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { CourseOrderModel } from '../model/CourseOrderModel.ts'

export interface CourseOrder {
  userId: string
  courseId: string
  gradeId: number
  className: string
}

type Post = (task: VLDioRequestTask) => Promise<ResponseData>

/** Orders to which no answer has come: the server may have them. */
const unanswered = new Set<string>()

const waitsForPayment = 1

/** The order when the server has it, by its id. */
async function findOrder(post: Post, { userId, courseId, gradeId, className }: CourseOrder) {
  const body = { userId, orderStateList: [waitsForPayment], page: 1, pageSize: 20 }
  const { data } = await post(shopTask('/apiv2/shop/appCourseOrder/getUserOrders', body))
  const orders = readList(asMap(data)?.pageContents, json => CourseOrderModel.fromJson(json))
  const found = orders.find(
    order =>
      order.appCourseId === courseId &&
      order.className === className &&
      (order.gradeId ?? gradeId) === gradeId,
  )
  return found?.id ?? ''
}

/**
 * Orders a course, and gives the id of the order; it is empty when the server has answered without one. An order whose
 * answer was lost is looked for, and not made again.
 */
export async function createCourseOrder(post: Post, order: CourseOrder): Promise<string> {
  const key = JSON.stringify(order)
  const known = unanswered.has(key) ? await findOrder(post, order) : ''
  unanswered.delete(key)
  if (known) return known
  const { userId, courseId: id, gradeId, className } = order
  const body: JsonMap = { userId, studentId: userId, id, gradeId, className }
  try {
    const { data } = await post(shopTask('/apiv2/shop/appCourseOrder/createOrder', body))
    const reply = asMap(asMap(data)?.data) ?? asMap(data)
    return String(reply?.orderId ?? '')
  } catch (error) {
    if (!(error instanceof ApiError)) unanswered.add(key)
    throw error
  }
}
