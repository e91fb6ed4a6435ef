import { type Backend, type Call, Refusal } from '../Backend.ts'
import { courseOf } from '../courses/courses.ts'
import { enrol, enrolledIn } from '../courses/enrolments.ts'
import { type Order, Orders, timeText } from '../orders.ts'

const courses: [name: string, amount: number, cover: string][] = [
  ['趣味自然拼读：从字母到单词', 199, 'cover-kite.jpg'],
  ['七年级英语同步精讲（上册）：课文朗读、重点语法与单元写作全解析', 299.5, 'cover-library.jpg'],
  ['听说考试四周冲刺', 99, 'cover-boat.jpg'],
]

/** More than fit on one page; every fourth waits for its payment. */
const samples = ({ data, backend }: Call): Order[] =>
  Array.from({ length: 24 }, (_, index) => {
    const [title, amount, cover] = courses[index % courses.length] ?? ['', 0, '']
    const isPaid = index % 4 !== 0
    const createAt = timeText(Date.now() - (index * 9 + 1) * 24 * 60 * 60_000)
    return {
      id: crypto.randomUUID(),
      orderSequence: 250_100_000 + index,
      createAt,
      payAt: isPaid ? createAt : null,
      orderState: isPaid ? 2 : 1,
      amount,
      title,
      userId: String(data.userId),
      appCourseName: title,
      coverUrl: `${backend.origin}/media/${cover}`,
      provinceName: '广东省',
      cityName: '广州市',
      countyName: '天河区',
      schoolName: '阳光实验学校',
      className: '2班',
      paymentType: isPaid ? '微信支付' : null,
      paymentTradeNo: isPaid ? `420000${index}20250901${index}8826173` : null,
      tradeNo: isPaid ? `VM${index}20250901` : null,
    }
  })

/** The orders with which pupils enrol in courses. */
export function addCourseOrders(backend: Backend): void {
  const orders = new Orders(samples)
  backend.route('/apiv2/shop/appCourseOrder/createOrder', call => {
    const { pupil, headers, data } = call
    const course = courseOf(data.id)
    if (!pupil || !course || typeof data.gradeId !== 'number') return new Refusal(30, '订单信息有误')
    if (enrolledIn(headers.udid, pupil.id).has(course.id)) return new Refusal(30, '您已经报名了这门课程')
    const { provinceName, cityName, schoolName } = pupil
    const { name: title, price: amount, cover } = course
    const fields = {
      title,
      amount,
      appCourseId: course.id,
      appCourseName: title,
      coverUrl: cover && `${backend.origin}/media/${cover}`,
      className: data.className,
      gradeId: data.gradeId,
      ...{ provinceName, cityName, schoolName },
    }
    const { id: orderId } = orders.create(call, fields, () => enrol(headers.udid, pupil.id, course.id))
    return { orderId }
  })
  backend.route('/apiv2/shop/appCourseOrder/getUserOrders', call => orders.page(call))
  backend.route(
    '/apiv2/shop/appCourseOrder/getOrderDetail',
    ({ data }) => orders.find(data.orderId) ?? new Refusal(30, '订单不存在'),
  )
  backend.route('/apiv2/shop/appCourseOrder/cancel', ({ data }) => {
    const order = orders.find(data.orderId)
    if (order?.orderState !== 1) return new Refusal(30, '订单无法取消')
    order.orderState = 3
    return true
  })
  backend.page('/course-order', orders.paymentPage)
}
