import { shopTask } from '@/pages/shop/shopTask.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { CourseOrderModel } from '../model/CourseOrderModel.ts'

export interface CourseOrder {
  userId: string
  courseId: string
  gradeId: number
  className: string
}

type Post = (task: VLDioRequestTask) => Promise<ResponseData>

const waitsForPayment = 1

/** The order when the server has it already, by its id. */
async function findOrder(post: Post, { userId, courseId, gradeId, className }: CourseOrder) {
  const body = { userId, orderStateList: [waitsForPayment], page: 1, pageSize: 20 }
  const { data } = await post(shopTask('/apiv2/shop/appCourseOrder/getUserOrders', body))
  const orders = readList(asMap(data)?.pageContents, json => CourseOrderModel.fromJson(json))
  const found = orders.find(
    order =>
      order.appCourseId === courseId &&
      (order.className ?? className) === className &&
      (order.gradeId ?? gradeId) === gradeId,
  )
  return found?.id ?? ''
}

/**
 * Orders a course, and gives the id of the order; it is empty when the server has answered without one. The pupil may
 * have closed an earlier order before a parent got it, or have lost the answer to it: the same order then goes on.
 */
export async function createCourseOrder(post: Post, order: CourseOrder): Promise<string> {
  const known = await findOrder(post, order)
  if (known) return known
  const { userId, courseId: id, gradeId, className } = order
  const body: JsonMap = { userId, studentId: userId, id, gradeId, className }
  const { data } = await post(shopTask('/apiv2/shop/appCourseOrder/createOrder', body))
  const reply = asMap(asMap(data)?.data) ?? asMap(data)
  return String(reply?.orderId ?? '')
}
