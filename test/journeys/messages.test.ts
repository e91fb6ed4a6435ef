import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const service = '/apiv2/student/userNotice'
const host = 'velmoStudent.Method'

const tapMessages = (phone: Phone) => phone.top.getByRole('button', { name: /最近消息/ }).tap()

async function openMessages(): Promise<Phone> {
  const phone = await Phone.open({ pupil: 'junior' })
  await tapMessages(phone)
  return phone
}

const card = (phone: Phone, text: string) => phone.top.locator('article').filter({ hasText: text })
const open = (phone: Phone, text: string) => card(phone, text).getByRole('button', { name: text }).tap()

async function remove(phone: Phone, text: string) {
  await card(phone, text).getByRole('button', { name: '更多' }).tap()
  await card(phone, text).getByRole('button', { name: '删除' }).tap()
  await card(phone, text).waitFor({ state: 'detached' })
}

const pull = (phone: Phone) => phone.swipe([180, 200], [180, 560])
const pages = async (phone: Phone) =>
  (await phone.requests(`${service}/findList`)).map(body => Object(body).page)

test('a message is read once and leads to what it is about', { timeout: 120_000 }, async () => {
  const phone = await openMessages()
  const unread = card(phone, '王老师布置了新的作业').getByAltText('未读')
  await phone.trouble({ path: `${service}/batchRead`, drop: true })
  await open(phone, '王老师布置了新的作业')
  await phone.toasted('网络开了小差~')
  await unread.waitFor()

  for (const _ of [1, 2]) {
    await open(phone, '王老师布置了新的作业')
    await phone.top.getByRole('heading', { name: 'Unit 3 课后作业' }).waitFor()
    await phone.tap('返回')
  }
  expect(await unread.count()).toBe(0)
  expect(await phone.requests(`${service}/batchRead`)).toEqual([{ userId: '1001', noticeIds: ['notice-0'] }])

  await open(phone, '你的作业被打回了')
  await phone.top.getByRole('heading', { name: '国庆假期作业' }).waitFor()
  await phone.tap('返回')

  // The exams stand on the second page.
  await phone.top.getByText('上拉加载').scrollIntoViewIfNeeded()
  await open(phone, '你的模考已被点评')
  await phone.page.getByRole('button', { name: 'Finish' }).click()
  await expect
    .poll(() => phone.requests('/homework/finishHomeworkBag'))
    .toEqual([{ bagId: 'bag-exam-done', userId: '1001' }])
  await open(phone, '模考时间有变化')
  await phone.toasted('当前考试未开始')
  await open(phone, '你还有模考没有完成')
  await phone.top.getByRole('heading', { name: '线上模考' }).waitFor()
  await phone.tap('返回')
  await open(phone, 'Please finish your homework')
  await phone.toasted('作业已被老师删除')
  expect(await phone.calls(host, 'exam.online')).toHaveLength(1)

  const unreadCount = await phone.top.getByAltText('未读').count()
  await phone.tap('返回')
  await phone.top.getByText(`${unreadCount}条新消息`).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('deleted messages stay away, and the others all come', { timeout: 120_000 }, async () => {
  const phone = await openMessages()
  await card(phone, '王老师布置了新的作业').waitFor()

  // The refresh began before the message was deleted, and ends after.
  const old = { id: 'notice-1', title: '作业点评', content: '你的作业已被点评' }
  const reply = { state: 11, data: { pageContents: [old, { id: 'notice-2', content: '你的作业收到' }] } }
  await phone.trouble({ path: `${service}/findList`, delay: 2500, raw: JSON.stringify(reply) })
  await pull(phone)
  await remove(phone, '你的作业已被点评')
  await expect.poll(() => phone.top.locator('article').count(), { timeout: 10_000 }).toBe(1)
  await pull(phone)
  await card(phone, '王老师布置了新的作业').waitFor()

  for (const text of ['你的作业收到', '你的作业被打回了', '老师撤回了']) await remove(phone, text)
  const footer = phone.top.getByText(/上拉加载|没有更多数据了/)
  await expect
    .poll(
      async () => {
        await footer.scrollIntoViewIfNeeded({ timeout: 500 }).catch(() => {})
        return phone.top.getByText('没有更多数据了!').count()
      },
      { timeout: 30_000 },
    )
    .toBe(1)
  await phone.top.getByText('王老师布置了第 1 次课后作业').waitFor()
  expect(await pages(phone)).toEqual([1, 1, 1, 2, 3, 4, 5])
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a lost network, a refused page, and a pupil who leaves meanwhile', { timeout: 120_000 }, async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  const list = `${service}/findList`
  await phone.trouble({ path: list, delay: 1500 })
  await tapMessages(phone)
  await phone.tap('返回')
  await phone.trouble({ path: list, drop: true })
  await tapMessages(phone)
  await phone.tap('加载失败，点击重试')
  await card(phone, '王老师布置了新的作业').waitFor()
  expect(await phone.calls('flutter_vlBaseMC_plugin', 'toast')).toHaveLength(1)

  await phone.trouble({ path: list, raw: JSON.stringify({ state: 30, note: '请稍后再试' }) })
  await phone.top.getByText('上拉加载').scrollIntoViewIfNeeded()
  await phone.toasted('请稍后再试')
  await phone.trouble({ path: list, raw: JSON.stringify({ state: 11, data: { pageContents: 5 } }) })
  await phone.top.getByText('王老师布置了新的作业').scrollIntoViewIfNeeded()
  await pull(phone)
  await phone.toasted('网络开了小差~')
  await card(phone, '王老师布置了新的作业').waitFor()

  await phone.trouble({ path: list, raw: JSON.stringify({ state: 11, data: {} }) })
  await pull(phone)
  await phone.top.getByText('暂无消息').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('the exams of a pupil show once their number is bound, with scores and reports', {
  timeout: 120_000,
}, async () => {
  const path = '/apiv2/student/exam/findExamListV2'
  const phone = await Phone.open({ pupil: 'senior' })
  const section = phone.top.locator('section').filter({ hasText: '机房考试' })
  await section.getByRole('button', { name: '查看更多' }).tap()
  // The home tab has a button of the same name.
  await phone.arrivedAt('AllExamRoomPage')
  await phone.trouble({ path, drop: true, times: 9 })
  await phone.tap('立即绑定')
  await phone.page.getByRole('button', { name: 'Bind 440100250001' }).click()
  await phone.tap('重新加载')
  await phone.top.getByText('抱歉！重新加载失败').waitFor()
  await phone.trouble({ path, times: 0 })
  await phone.tap('重新加载')

  const row = (text: string) => phone.top.getByRole('button', { name: text }).first()
  await row('Unit 1&2').tap()
  await phone.arrivedAt('ExamRoomScorePage')
  await phone.top.getByText('72.5/100.0分').waitFor()
  await phone.top.getByText('听选信息').waitFor()
  await phone.top.getByRole('img', { name: '3星' }).waitFor()
  await phone.tap('查看报告')
  await phone.page.frameLocator('iframe').last().getByText('听说考试报告').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
