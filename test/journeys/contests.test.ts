import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const button = (phone: Phone, name: string | RegExp) => phone.top.getByRole('button', { name }).first()

/** What the back end holds of the pupil's own. */
async function ownEntries(phone: Phone): Promise<{ id: string; score: number }[]> {
  const all = await phone.page.evaluate(() => window.standin.steerBackend('entries'))
  return (Array.isArray(all) ? all : []).filter(({ userId }) => userId === '1002')
}

/** From the home tab to what can be read or dubbed for a contest. */
async function openMaterials(phone: Phone, contest: string) {
  // The banners change places by themselves.
  await phone.top.getByText(contest).first().dispatchEvent('click')
  await phone.arrivedAt('EventListPage')
  await phone.top.getByText('梅若溪').waitFor()
  await phone.tap('立即参赛')
  await phone.arrivedAt('EntryMaterialPage')
}

async function read(phone: Phone, score: number) {
  await phone.arrivedAt('TextReadingPage')
  await phone.setSpeech({ score: score })
  await phone.tapUntil(button(phone, /点击录音|重新录音/), button(phone, /正在录音/))
  await phone.page.waitForTimeout(1000)
  const review = phone.screen.locator('[data-route=EventsReadingReviewPage]')
  await phone.tapUntil(button(phone, /正在录音/), review)
  await phone.arrivedAt('EventsReadingReviewPage')
}

test('a pupil enters a reading contest, hears the entry, finds it in the ranking and replaces it', async () => {
  const phone = await Phone.open({ pupil: 'senior' })
  await openMaterials(phone, '“声”入人心')
  await button(phone, 'At the Library').tap()
  await phone.arrivedAt('EventsReadingDetailPage')
  await phone.tap('开始朗读')

  await read(phone, 30)
  await phone.tap('发布作品')
  await phone.tap('我知道了')
  await phone.tap('重新朗读')
  await read(phone, 88)
  await phone.tapTwice(button(phone, '发布作品'))
  await phone.arrivedAt('EventsReadingWorksDetailPage')
  await phone.top.getByText('真诚点赞，手留余香').waitFor()
  const [first, ...others] = await ownEntries(phone)
  expect([first?.score, others]).toEqual([88, []])
  await phone.tap('播放')
  await phone.top.getByText('00:01').first().waitFor()

  await phone.tap('重新朗读')
  await phone.top.getByText('（当前排名: 5）').waitFor()
  await phone.tap('确定')
  await read(phone, 99)
  await phone.tap('发布作品')
  await phone.arrivedAt('EventsReadingWorksDetailPage')
  expect((await ownEntries(phone)).map(({ score }) => score)).toEqual([99])

  for (const page of ['EventsReadingWorksDetailPage', 'EventsReadingDetailPage', 'EntryMaterialPage']) {
    await phone.back()
    await phone.arrivedAt(page)
  }
  await button(phone, '重新朗读').waitFor()
  await phone.back()
  await phone.arrivedAt('EventListPage')
  await phone.swipe([180, 300], [180, 600], 100)
  await phone.top.getByRole('img', { name: '我' }).waitFor()
  await phone.top.getByText('王子轩').waitFor()

  // Everybody sees what the others have entered.
  await phone.tap('全部作品')
  await phone.arrivedAt('AllCompositionPage')
  await phone.top.getByText('梅若溪').first().tap()
  const seen = () => phone.requests('/apiv2/common/activityWorks/getUserWorksForStudent')
  await expect.poll(seen).toContainEqual(expect.objectContaining({ studentId: '2001' }))
  expect(phone.errors).toEqual([])
})

test('a dub outlasts a closed app and a lost answer, and is published once', async () => {
  let phone = await Phone.open({ pupil: 'senior' })
  const open = async () => {
    await openMaterials(phone, '小小配音家')
    await phone.tap('一口气版·雨中的公交站')
    await phone.arrivedAt('EventsDubDetailPage')
    await button(phone, '播放').waitFor()
    await phone.tap('开始配音')
    await phone.arrivedAt('ExpandDubVideoRecordingPage')
  }
  const review = async () => {
    await phone.top.getByText('预览(1/1)').tap()
    await phone.arrivedAt('EventsDubReviewPage')
  }
  await open()
  await phone.setSpeech({ score: 90 })
  const card = phone.top.locator('li').first()
  await phone.tapUntil(card.getByRole('button', { name: '点击录音' }), card.getByText(/^00:0\d$/))
  await card.getByText(/^\d+\.\d分$/).waitFor()
  await review()
  await phone.shot('dubreview')

  // The app ends before the publication, and then before the answer to it.
  phone = await phone.kill()
  await open()
  await review()
  await phone.trouble({ path: '/apiv2/student/activityWorks/save', mute: true })
  await phone.tap('发布作品')
  await expect.poll(async () => (await ownEntries(phone)).length).toBe(1)
  phone = await phone.kill()
  await open()
  await phone.top.getByText('预览(0/1)').waitFor()
  expect(await ownEntries(phone)).toHaveLength(1)
  await phone.back()
  await phone.back()
  await phone.tap('重新配音')
  await phone.arrivedAt('EventsDubWorksDetailPage')

  await phone.tap('分享')
  await phone.tap('分享到微信')
  const link = phone.page.getByText('/student/reading?activityWorksId=')
  await expect.poll(() => link.textContent()).toContain('shareType=VIDEO')
  expect(await link.textContent()).not.toMatch(/authToken|1002-/)
  expect(phone.errors).toEqual([])
}, 120_000)
