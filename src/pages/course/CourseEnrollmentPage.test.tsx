import { beforeEach, expect, test } from 'vitest'
import { comeBackToApp } from '@/common/base/fixtures/comeBackToApp.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { PupilRoutes } from '@/common/base/PupilRoutes.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { CourseEnrollmentPage } from './CourseEnrollmentPage.tsx'

const detail = '/apiv2/student/appCourse/detail'
const clazz = '/apiv2/common/clazz/getClazzById'
const create = '/apiv2/shop/appCourseOrder/createOrder'
const orders = '/apiv2/shop/appCourseOrder/getUserOrders'

let host: FakeHost
let answers: Record<string, (body: unknown) => unknown>

beforeEach(() => {
  host = new FakeHost()
  answers = {
    [detail]: () => ({ state: 11, data: { id: 'c1', name: 'Course', sellPrice: '99' } }),
    [clazz]: () => ({ state: 11, data: { name: '不一班', gradeId: '2' } }),
    [create]: () => ({ state: 11, data: { data: { orderId: 42 } } }),
  }
  host.backend = (path, body) => answers[path]?.(body) ?? { state: 11 }
  logIn('7', { className: '2班' })
})

test('two quick taps open one sheet, which stays until the order has its answer', async () => {
  let answer = (_: unknown) => {}
  answers[create] = () => new Promise(resolve => (answer = resolve))
  const { tap, button, shows, hides, navigator, view } = showScreen(new CourseEnrollmentPage(' c1 '))
  await expect.poll(() => button('  ¥99  立即报名')).toBeTruthy()
  button('  ¥99  立即报名')?.click()
  button('  ¥99  立即报名')?.click()
  await shows('八年级')
  await shows('课程报名¥99')
  expect(host.bodiesOf(clazz)).toEqual([{ id: '3' }])
  await tap('确定')
  await expect.poll(() => host.bodiesOf(create)).toHaveLength(1)
  await navigator.maybePop()
  button('关闭')?.click()
  expect(view.querySelectorAll('[role=dialog]')).toHaveLength(1)
  answer({ state: 11, data: { orderId: 'o1' } })
  await shows('家长管控')
  expect(host.bodiesOf(create)).toEqual([
    { userId: '7', studentId: '7', id: 'c1', gradeId: 2, className: '不一班' },
  ])
  await hides('虚拟课程一旦激活')
})

test('an order is made once, though its answer is lost or its sheet is closed', async () => {
  const made = { id: 'o1', appCourseId: 'c1', gradeId: 2, className: '不一班', orderState: 1 }
  const differences = [{ className: 'other' }, { appCourseId: 'c2' }, { gradeId: 3 }]
  const others = [...differences.map((more, index) => ({ ...made, id: `other${index}`, ...more })), 7]
  answers[orders] = () => {
    const mine = host.bodiesOf(create).length > 0 ? [made] : []
    return { state: 11, data: { pageContents: [...others, ...mine] } }
  }
  answers[create] = () => Promise.reject(new Error('lost'))
  const { tap, button, shows, hides } = showScreen(new CourseEnrollmentPage('c1'))
  await tap('  ¥99  立即报名')
  await tap('确定')
  await expect.poll(() => host.toasts).toContain('生成订单失败，请稍后重试')
  await expect.poll(() => button('关闭')?.disabled).toBe(false)
  for (const closed of ['虚拟课程一旦激活', '家长管控']) {
    await tap('关闭')
    await hides(closed)
    await tap('  ¥99  立即报名')
    await tap('确定')
    await shows('家长管控')
  }
  await tap('关闭')
  await tap('  ¥99  立即报名')
  await shows('虚拟课程一旦激活')
  // A parent pays while the pupil is about to order again.
  answers[detail] = () => ({ state: 11, data: { id: 'c1', registered: true } })
  comeBackToApp()
  await hides('虚拟课程一旦激活')
  await shows('我已报名')
  expect(host.bodiesOf(create)).toHaveLength(1)
})

test('a pupil enrols although their orders cannot be had, but not a second time after a lost answer', async () => {
  answers[orders] = () => ({ state: 30, note: '暂无订单' })
  answers[create] = () => Promise.reject(new Error('lost'))
  const { tap, shows } = showScreen(new CourseEnrollmentPage('c5'))
  await tap('  ¥99  立即报名')
  await tap('确定')
  await expect.poll(() => host.toasts).toEqual(['生成订单失败，请稍后重试'])
  answers[create] = () => ({ state: 11, data: { orderId: 'o1' } })
  await tap('确定')
  await expect.poll(() => host.toasts).toEqual(['生成订单失败，请稍后重试', '暂无订单'])
  answers[orders] = () => ({ state: 11, data: { pageContents: [] } })
  await tap('确定')
  await shows('家长管控')
  expect(host.bodiesOf(create)).toHaveLength(2)
})

test('whoever tries a lesson can enrol there, but orders nothing that a parent pays meanwhile', async () => {
  const data = { id: 'c1', catalogs: [{ id: 'a', name: 'Lesson a', vodVideoId: 'a' }] }
  answers[detail] = () => ({ state: 11, data })
  const { tap, shows, hides } = showScreen(new CourseEnrollmentPage('c1'))
  await tap('课程目录')
  await tap('Lesson a')
  await tap('去报名')
  await shows('八年级')
  answers[detail] = () => ({ state: 11, data: { ...data, registered: true } })
  await tap('确定')
  await hides('虚拟课程一旦激活')
  expect(host.bodiesOf(create)).toEqual([])
})

test('an older order that asks for more than the course costs now is not taken up', async () => {
  const old = { id: 'o1', appCourseId: 'c1', gradeId: 2, className: '不一班', orderState: 1, amount: 199 }
  answers[orders] = () => ({ state: 11, data: { pageContents: [old] } })
  const { tap, shows } = showScreen(new CourseEnrollmentPage('c1'))
  await tap('  ¥99  立即报名')
  await tap('确定')
  await shows('家长管控')
  expect(host.bodiesOf(create)).toHaveLength(1)
})

test('nothing is ordered for a pupil in whose place another one has logged in', async () => {
  let answer = (_: unknown) => {}
  answers[orders] = () => new Promise(resolve => (answer = resolve))
  const { tap, shows, hides, navigator } = showScreen(new CourseEnrollmentPage('c1', true))
  // As the first screen of the app, it stays.
  if (navigator.currentPage) PupilRoutes.release(navigator.currentPage)
  await tap('  ¥99  立即报名')
  await tap('确定')
  await expect.poll(() => host.bodiesOf(orders)).toHaveLength(1)
  logIn('8')
  answer({ state: 11, data: { pageContents: [] } })
  await hides('虚拟课程一旦激活')
  await shows('立即报名')
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(host.bodiesOf(create)).toEqual([])
  expect(host.toasts).toEqual([])
})

test('a pupil whose session has ended orders nothing, and only reads to log in again', async () => {
  const { tap, button, shows } = showScreen(new CourseEnrollmentPage('c6'))
  await tap('  ¥99  立即报名')
  await shows('八年级')
  host.backend = () => ({ state: 22 })
  await tap('确定')
  await expect.poll(() => host.toasts).toEqual(['请重新登陆'])
  await expect.poll(() => button('关闭')?.disabled).toBe(false)
  expect(host.bodiesOf(create)).toEqual([])
  expect(host.toasts).toHaveLength(1)
})

test('without a class on record the pupil names it', async () => {
  answers[clazz] = () => ({ state: 30, note: '班级不存在' })
  answers[create] = () => ({ state: 11, data: {} })
  const { tap, button, shows, view } = showScreen(new CourseEnrollmentPage('c1'))
  await tap('  ¥99  立即报名')
  await shows('请选择年级')
  expect(host.toasts).toEqual(['班级不存在'])
  await tap('年级请选择年级')
  await tap('高一')
  await tap('班级请输入班级')
  await expect.poll(() => view.querySelector('input')).toBeTruthy()
  const type = (text: string) => {
    const field = view.querySelector('input')
    if (field) field.value = text
  }
  type('  ')
  button('确定')?.click()
  await expect.poll(() => view.querySelector('input')).toBeNull()
  expect(button('确定')?.disabled).toBe(true)
  await tap('班级请输入班级')
  await expect.poll(() => view.querySelector('input')).toBeTruthy()
  type(' 5班 ')
  button('确定')?.click()
  await shows('班级5班')
  await expect.poll(() => view.querySelector('input')).toBeNull()
  await tap('确定')
  await expect.poll(() => host.toasts).toContain('生成订单失败，请重新报名')
  expect(host.bodiesOf(create)).toMatchObject([{ gradeId: 4, className: '5班' }])
})

test('a host that begins here always has a way back, and whoever logs in later finds the course', async () => {
  UserData.refreshLoggedUserData(null)
  let returns = 0
  const { tap, shows, navigator } = showScreen(new CourseEnrollmentPage('c1', true, () => returns++))
  await shows('去登录')
  await tap('取消')
  await tap('返回')
  await navigator.maybePop()
  expect(returns).toBe(2)
  await tap('加载失败，点击重试')
  await shows('去登录')
  logIn('7', { clazzId: null })
  await shows('立即报名')
  await tap('返回')
  expect(returns).toBe(3)
})
