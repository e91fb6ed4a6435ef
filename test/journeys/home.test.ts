import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const host = 'velmoStudent.Method'
const summaryPath = '/apiv2/student/home/homePage'
const refused = JSON.stringify({ state: 30, data: null, note: '服务器正忙' })

const button = (phone: Phone, name: RegExp) => phone.top.getByRole('button', { name })
const tab = (phone: Phone, name: RegExp) => phone.top.getByRole('tab', { name })
const finish = (phone: Phone, id: string) =>
  phone.page.evaluate(done => window.standin.steerBackend('finish', { pupilId: '1001', id: done }), id)

test('the tab keeps up with what the pupil does', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.see('有1场模考待完成')
  await button(phone, /^Unit 3.*去完成/).waitFor()
  await phone.shot('home')
  const [icons] = await phone.calls('velmoStudent.System', 'setStatusBarIcons')
  expect(icons?.args).toBe('dark')

  await finish(phone, 'bag-unit')
  await phone.call(host, 'finishTask', { id: 'unit-text', flag: '30' })
  await phone.call(host, 'finishTask', { id: 'unit-text', flag: 30 })
  await button(phone, /^Unit 3.*已完成/).waitFor()
  expect(await phone.requests('/homework/findBagListV2ForHomePage')).toHaveLength(2)

  await tab(phone, /我的课程 ?3/).tap()
  await finish(phone, 'day5')
  await phone.call(host, 'finishCourseTask')
  await tab(phone, /我的课程 ?2/).waitFor()
  await tab(phone, /线上模考 ?1/).tap()
  await button(phone, /广州市.*去完成/).tap()
  await phone.page.getByRole('button', { name: 'Finish' }).click()
  await button(phone, /广州市.*已完成/).waitFor()
  expect(await tab(phone, /线上模考/).textContent()).toBe('线上模考')

  await button(phone, /最近消息 ?8条新消息/).tap()
  await button(phone, /^作业布置/)
    .first()
    .tap()
  await phone.arrivedAt('TaskBagDetailsPage')
  await phone.tap('返回')
  await phone.arrivedAt('InformationNoticePage')
  await phone.tap('返回')
  await button(phone, /最近消息 ?7条新消息/).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('each pupil has a tab of their own, and nobody has the banners', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.see('林小雨')
  await phone.see('最近消息')
  const logIn = (label: string) => phone.page.getByLabel('Log in as').selectOption({ label })
  await logIn('王子轩 (senior)')
  await button(phone, /小小配音家/).waitFor()
  await logIn('陈思琪 (expired)')
  // Until the assistant is known, the way leads to the study cards.
  await phone.page.waitForFunction(() => window.standin.store.get('assistantInfo'))
  await phone.tap('学习卡已过期')
  await phone.see('陈老师')
  await phone.tap('取消')

  await logIn('赵一鸣 (withoutClass)')
  await phone.see('暂无作业')
  await phone.tap('立即绑定')
  await phone.page.getByRole('button', { name: 'Bind 440100250001' }).click()
  await button(phone, /期中听说考试/).waitFor()

  await logIn('nobody')
  await phone.see('游客模式')
  await phone.see('暂无作业')
  expect(await phone.top.getByText('最近消息').count()).toBe(0)
  await phone.tap('收藏夹')
  await phone.see('您现在是游客身份，请登录后再使用此功能。')
  await phone.tap('取消')
  await phone.tap('每天朗读十分钟')
  await expect
    .poll(() => phone.calls(host, 'nativePath'))
    .toContainEqual(
      expect.objectContaining({
        args: {
          page: 'web',
          arguments: { url: 'https://h5.velmo.example/reading', title: '每天朗读十分钟' },
        },
      }),
    )
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a refusal costs one section, a lost network none for good', async () => {
  const damaged = { newBanners: [{ bannerLocation: 1 }] }
  const phone = await Phone.open({ pupil: 'junior', store: { basicInfo: damaged }, start: 'no page' })
  await phone.screen.getByRole('progressbar').waitFor()
  await phone.trouble({ path: summaryPath, raw: refused })
  await phone.trouble({ path: '/homework/findBagListV2ForHomePage', raw: refused })
  await phone.call('velmoStudent.Route', 'setInitRoute', '/page_home')
  await phone.see('加载失败，请下拉刷新')
  await phone.see('随身听')
  expect(await tab(phone, /线上模考/).textContent()).toBe('线上模考')
  await phone.trouble({ path: summaryPath, drop: true })
  await phone.tap('重新加载')
  await phone.see(/重新加载失败/)
  await phone.tap('重新加载')
  await button(phone, /最近消息 ?8条新消息/).waitFor()

  await phone.trouble({ path: '*', drop: true, times: 99 })
  await phone.swipe([180, 200], [180, 560])
  await phone.toasted('加载失败，请下拉刷新')
  await button(phone, /最近消息/).waitFor()
  // Without anything to show the whole tab offers to try again.
  await phone.page.getByLabel('Log in as').selectOption({ label: '陈思琪 (expired)' })
  await phone.see('加载失败，点击重试')
  await phone.trouble({ path: '*', times: 0 })
  await phone.tap('加载失败，点击重试')
  await button(phone, /^Unit 3.*去完成/).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
