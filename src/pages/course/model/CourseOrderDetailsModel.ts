import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import {
  exactNumber,
  forgiving,
  jsonRecord,
  lenientDecimal,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'

const fields = forgiving({
  id: text,
  createAt: text,
  updateAt: text,
  orderSequence: exactNumber,
  payAt: text,
  orderState: lenientDecimal,
  amount: lenientDecimal,
  userId: text,
  userName: text,
  schoolId: text,
  schoolName: text,
  gradeId: lenientDecimal,
  clazzId: text,
  className: text,
  paymentType: text,
  appCourseId: text,
  appCourseName: text,
  coverUrl: text,
  provinceName: text,
  cityName: text,
  countyName: text,
  tradeNo: text,
  paymentTradeNo: text,
})

/** One order of a course with all that is known of it. What cannot be read is left out. */
export class CourseOrderDetailsModel extends jsonRecord(fields) {
  get isUnpaid(): boolean {
    return this.orderState === 1
  }

  get isPaid(): boolean {
    return this.orderState === 2
  }

  get isCancelled(): boolean {
    return this.orderState === 3
  }

  /** Where the pupil goes to school. */
  get buildLocationInfo(): string {
    const { provinceName, cityName, countyName, schoolName, className } = this
    return [provinceName, cityName, countyName, schoolName, className]
      .filter(each => VLString.isNotEmpty(each))
      .join('')
  }
}
