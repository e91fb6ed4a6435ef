import type { OrderKind } from '@/pages/shop/Order.ts'
import { decimal, exactNumber, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** An order of a course, as the list of orders has it. */
export class CourseOrderModel extends jsonRecord({
  id: text,
  createAt: text,
  updateAt: text,
  orderSequence: exactNumber,
  payAt: text,
  orderState: integer,
  amount: decimal,
  userId: text,
  userName: text,
  schoolId: text,
  schoolName: text,
  gradeId: integer,
  clazzId: text,
  className: text,
  paymentType: text,
  appCourseId: text,
  appCourseName: text,
}) {
  get productName(): string | null {
    return this.appCourseName
  }
}

export const courseOrders: OrderKind<CourseOrderModel> = {
  path: '/apiv2/shop/appCourseOrder/getUserOrders',
  fromJson: json => CourseOrderModel.fromJson(json),
}
