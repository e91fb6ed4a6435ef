import { type Orderer, orderOnce } from '@/pages/shop/orderOnce.ts'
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
export function createCourseOrder(screen: Orderer, order: CourseOrder): Promise<string> {
  const { userId, courseId: id, price, gradeId, className } = order
  const isSame = (known: CourseOrderModel) =>
    known.appCourseId === id &&
    (known.className ?? className) === className &&
    (known.gradeId ?? gradeId) === gradeId
  const body: JsonMap = { userId, studentId: userId, id, gradeId, className }
  const create = shopTask('/apiv2/shop/appCourseOrder/createOrder', body)
  const readId = (data: unknown) => String((asMap(asMap(data)?.data) ?? asMap(data))?.orderId ?? '')
  return orderOnce(screen, courseOrders, { userId, price, isSame, create, readId })
}
