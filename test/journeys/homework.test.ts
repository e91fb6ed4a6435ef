import { expect, test } from 'vitest'
import { Phone, type PhoneOptions } from './Phone.ts'

const host = 'velmoStudent.Method'
const itemsPath = '/homework/findItemListByBagId'
const finishPath = '/homework/finishHomeworkBag'
const statistics = '/apiv2/common/statistics/dataCollect'

async function openLists(options: PhoneOptions = {}): Promise<Phone> {
  const phone = await Phone.open({ pupil: 'junior', ...options })
  await phone.openHomework()
  return phone
}

/** A row of the current list; its name says all that can be read on it. */
const row = (phone: Phone, ...texts: string[]) =>
  phone.top.getByRole('button', { name: new RegExp(texts.join('.*')) })

/** The pupil does the exercise on the host's page. */
const finishInHost = (phone: Phone) => phone.page.getByRole('button', { name: 'Finish' }).click()

const reopenBag = async (phone: Phone) => {
  await phone.openHomework()
  await row(phone, 'Unit 3 课后作业').tap()
}

test('a bag of three exercises, with the app closed between two of them', async () => {
  const mistakes = { itemId: 'unit-writing', falliblePoints: { words: ['kite'], soundmarks: [] } }
  const phone = await openLists({
    store: { 'WordErrorCache_1001_unit-writing': JSON.stringify({ data: mistakes }) },
  })
  await row(phone, 'Unit 3 课后作业', '去完成').tap()
  await row(phone, '朗读课文', '去完成').tap()
  await finishInHost(phone)
  await row(phone, '朗读课文', '86分').waitFor()

  await row(phone, '听力练习').tap()
  await phone.page.getByRole('button', { name: 'Finish' }).waitFor()
  await phone.page.evaluate(() =>
    window.standin.steerBackend('finish', { pupilId: '1001', id: 'unit-questions', score: 55 }),
  )
  await phone.page.getByRole('button', { name: 'Restart module' }).click()
  await reopenBag(phone)
  await row(phone, '听力练习', '55分').waitFor()
  expect(await phone.requests(finishPath)).toEqual([])

  await row(phone, '单元写作', '去完成').tap()
  await finishInHost(phone)
  await row(phone, '单元写作', '86分').waitFor()
  await expect
    .poll(() => phone.requests(statistics), { timeout: 10_000 })
    .toMatchObject([{ userId: '1001', falliblePointData: mistakes }])
  const bag = phone.screen.locator('[data-route=MoreTaskPage] button', { hasText: /Unit 3 课后作业.*已完成/ })
  await bag.waitFor({ state: 'attached' })
  await phone.call(host, 'finishTask', { id: 'unit-writing' })
  await expect.poll(async () => (await phone.requests(itemsPath)).length).toBeGreaterThanOrEqual(4)
  expect(await phone.requests(finishPath)).toEqual([{ bagId: 'bag-unit', userId: '1001' }])
  await phone.tap('返回')
  const handedOver = async () => (await phone.calls(host, 'task')).length
  const before = await handedOver()
  await row(phone, '旧版单词作业').tap()
  await row(phone, '第二单元单词').tap()
  await expect.poll(handedOver).toBe(before + 1)
  // Who leaves before the bag has loaded again has still done it.
  await phone.trouble({ path: itemsPath, delay: 2000 })
  await finishInHost(phone)
  await phone.tap('返回')
  await expect
    .poll(() => phone.requests(finishPath), { timeout: 10_000 })
    .toContainEqual({ bagId: 'bag-old-words', userId: '1001' })
  await row(phone, '全部题型').tap()
  await row(phone, '第三单元单词').tap()
  await phone.screen.locator('[data-route=WordHomeworkPage]').waitFor()
  expect(await handedOver()).toBe(before + 1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a lost network and a host that is too old', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  const lists = '/homework/findBagListV2ForHomePage'
  await row(phone, 'Unit 3').waitFor()
  await phone.trouble({ path: lists, drop: true })
  await phone.openHomework()
  await phone.tap('加载失败，点击重试')
  await phone.trouble({ path: itemsPath, drop: true })
  await row(phone, '国庆假期作业', '去补交').tap()
  await phone.tap('加载失败，点击重试')

  await phone.next(host, 'task', { error: { code: '404', message: 'unknown type' } })
  await row(phone, '可以补交').tap()
  await phone.top.getByText('当前版本暂不支持该作业，请更新后再试').waitFor()
  await phone.tap('我知道了')

  await row(phone, '可以补交').tap()
  await phone.trouble({ path: itemsPath, drop: true })
  await finishInHost(phone)
  await phone.toasted('加载失败，请下拉刷新')
  await row(phone, '可以补交', '已完成').waitFor()
  await phone.swipe([180, 200], [180, 560])
  await row(phone, '可以补交', '86分').waitFor()

  await row(phone, '学习卡没有包含').tap()
  await phone.tap('打电话')
  await expect.poll(() => phone.calls(host, 'callPhone')).toHaveLength(1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a pupil sees tasks as soon as they are in a class, and none once they were taken out of it', async () => {
  const phone = await openLists({ pupil: 'withoutClass' })
  await phone.tap('加入班级')
  await phone.page.getByRole('button', { name: 'Join 七年级2班' }).click()
  await row(phone, 'Unit 3 课后作业').waitFor()
  const removed = { state: 11, data: { isRemove: '1', itemList: [{ id: 'e', name: '模考' }] } }
  await phone.trouble({ path: '/homeworkExam/findMockExamListForHomePage', raw: JSON.stringify(removed) })
  await phone.top.getByRole('tab', { name: '线上模考' }).tap()
  await phone.top.getByText('暂无模考').waitFor()
  await phone.top.getByRole('tab', { name: '我的作业' }).tap()
  await phone.top.getByText('暂无作业').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('exams open when they may, and a course task goes on after each exercise', async () => {
  const phone = await openLists()
  await phone.top.getByRole('tab', { name: '线上模考' }).tap()
  for (const [name, reason] of [
    ['第二次月考', '成绩未公布，暂时不能查看'],
    ['期末听说', '当前考试未开始'],
    ['开学摸底', '当前考试已结束'],
  ] as const) {
    await row(phone, name).tap()
    await phone.toasted(reason)
  }
  expect(await phone.calls(host, 'exam.online')).toEqual([])
  await row(phone, '广州市', '去完成').tap()
  await finishInHost(phone)
  await row(phone, '广州市', '已完成').waitFor()
  await expect.poll(() => phone.requests(finishPath)).toEqual([{ bagId: 'bag-exam-new', userId: '1001' }])

  await phone.top.getByRole('tab', { name: '我的课程' }).tap()
  await row(phone, '第 5 天').tap()
  await phone.top.getByRole('article').filter({ hasText: '跟读短文' }).getByRole('button').tap()
  await finishInHost(phone)
  await row(phone, '跟读短文', '86分').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
