import { expect, inject, test } from 'vitest'
import { Phone } from './Phone.ts'

const isOnTop = (phone: Phone, name: string) =>
  phone.screen.locator(`[data-route=${name}]:not([inert])`).count()

/** Two taps on one place, as a child does who thinks that the first was not felt. */
async function tapAgain(phone: Phone, name: string, pause: number) {
  const box = await phone.top.getByRole('button', { name }).first().boundingBox()
  const place = [(box?.x ?? 0) + (box?.width ?? 0) / 2, (box?.y ?? 0) + (box?.height ?? 0) / 2] as const
  await phone.page.touchscreen.tap(...place)
  await phone.page.waitForTimeout(pause)
  await phone.page.touchscreen.tap(...place)
}

test.each([60, 150, 300])('the second tap of a double tap after %i ms does nothing', async pause => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.top.getByRole('button', { name: '查看更多' }).first().waitFor()
  await tapAgain(phone, '查看更多', pause)
  await phone.arrivedAt('MoreTaskPage')
  await phone.page.waitForTimeout(600)
  expect(await isOnTop(phone, 'MoreTaskPage')).toBe(1)
  await tapAgain(phone, '返回', pause)
  await phone.page.waitForTimeout(600)
  expect(await phone.screen.locator('[data-route]').count()).toBe(1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('the finger of a long press does not press the button that has come under it', async () => {
  const phone = await Phone.open({ pupil: 'junior', store: { 'resource pack exam-imitate-real-5': 'here' } })
  await phone.tap('备考')
  await phone.tap('模仿朗读')
  await phone.top.getByText('2021 年').waitFor()
  await phone.swipe([250, 476], [250, 476], 1500)
  await phone.page.waitForTimeout(500)
  expect(await phone.calls('velmoStudent.Method', 'resource.delete')).toEqual([])
  await phone.tap('确定')
  await phone.toasted('删除成功')
  await phone.close()
})

test('what one pupil has opened closes when another one logs in, and stays when they come back', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  const logIn = (label: string) => phone.page.getByLabel('Log in as').selectOption({ label })
  await phone.openHomework()
  await phone.top.getByRole('button', { name: /每日单词打卡/ }).tap()
  await phone.arrivedAt('TaskBagDetailsPage')
  await logIn('nobody')
  await phone.page.waitForTimeout(500)
  await logIn('林小雨 (junior)')
  await phone.page.waitForTimeout(500)
  expect(await isOnTop(phone, 'TaskBagDetailsPage')).toBe(1)
  await logIn('王子轩 (senior)')
  await expect.poll(() => phone.screen.locator('[data-route]').count()).toBe(1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('the second tap of a double tap does not press the button that has come in place of the first', async () => {
  const answered = (questionId: string) => ({ questionId, answer: true, selectedOptionId: 'o1' })
  const kept = [answered('plan-short-1'), { ...answered('plan-short-2'), evaluatedResult: {} }]
  const store = { '1001_Phonetic-Practice-plan-short': JSON.stringify(kept) }
  const phone = await Phone.open({ pupil: 'junior', store })
  await phone.openHomework()
  await phone.top.getByRole('button', { name: /音标小课堂/ }).tap()
  await phone.top.getByRole('button', { name: /音标计划小练习/ }).tap()
  await phone.tap('f')
  await phone.tapTwice(phone.top.getByRole('button', { name: '提交' }))
  await phone.top.getByRole('button', { name: '完成' }).waitFor()
  await phone.page.waitForTimeout(600)
  expect(await isOnTop(phone, 'PhoneticPracticePage')).toBe(1)
  expect(await phone.answers()).toEqual({})
  await phone.tap('完成')
  await phone.arrivedAt('ReportWebViewPage')
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('among words read before a double tap turns one page, and the way back from leaving goes to the open one', async () => {
  const read = ['kite', 'breakfast', 'look-forward-to-hearing-from-you'].map(name => ({
    wordId: `w-${name}`,
    score: 80,
    result: { overall: 80 },
  }))
  const phone = await Phone.open({
    sample: `wordQuiz&backend=${encodeURIComponent(inject('standins').backend)}`,
    pupil: 'junior',
    store: { 'word_answer_linxiaoyu_quiz-words': JSON.stringify({ wordReading: read }) },
  })
  const word = (name: string) => phone.top.getByRole('heading', { name }).waitFor()
  await phone.tap('朗读单词 作业')
  await phone.tap('3/5 单词列表')
  await phone.top.getByRole('button', { name: /^1 ?kite/ }).tap()
  await word('kite')
  await tapAgain(phone, '左滑读下一个', 250)
  await phone.page.waitForTimeout(600)
  await word('breakfast')
  await phone.back()
  await phone.see(/你还有 2 个单词没练习完哦~/)
  await phone.back()
  await word('extraordinarily')
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('two taps share the poster of a banner once', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  const share = phone.top.getByRole('button', { name: '分享到微信' })
  await phone.tapUntil(phone.top.getByRole('button', { name: '邀请好友来配音' }), share)
  await phone.tapTwice(share)
  await phone.page.getByRole('heading', { name: 'wx.share' }).waitFor()
  expect(await phone.calls('velmoStudent.Method', 'nativePath')).toHaveLength(1)
  await phone.page.getByRole('button', { name: '‹ Back' }).click()
  await phone.tap('取消')
  await share.waitFor({ state: 'detached' })
  expect(phone.errors).toEqual([])
  await phone.close()
})
