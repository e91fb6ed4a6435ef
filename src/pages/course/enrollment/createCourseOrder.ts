import { findUnpaidOrder, type Post } from '@/pages/shop/findUnpaidOrder.ts'
import { shopTask } from '@/pages/shop/shopTask.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { type CourseOrderModel, courseOrders } from '../model/CourseOrderModel.ts'

export interface CourseOrder {
  userId: string
  courseId: string
  price: number | null
  gradeId: number
  className: string
}

/** Orders a course, and gives the id of the order; it is empty when the server has answered without one. */
export async function createCourseOrder(post: Post, order: CourseOrder): Promise<string> {
  const { userId, courseId: id, price, gradeId, className } = order
  const isSame = (known: CourseOrderModel) =>
    known.appCourseId === id &&
    (known.className ?? className) === className &&
    (known.gradeId ?? gradeId) === gradeId
  const known = await findUnpaidOrder(post, courseOrders, { userId, price, isSame })
  if (known) return known
  const body: JsonMap = { userId, studentId: userId, id, gradeId, className }
  const { data } = await post(shopTask('/apiv2/shop/appCourseOrder/createOrder', body))
  const reply = asMap(asMap(data)?.data) ?? asMap(data)
  return String(reply?.orderId ?? '')
}
