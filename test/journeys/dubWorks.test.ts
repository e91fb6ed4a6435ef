import { expect, test } from 'vitest'
import { openCatalogue, openShortDub, record, startDubbing } from './dubs.ts'
import { Phone } from './Phone.ts'

test('a pupil finds a film in the catalogue, dubs it, and publishes, finds, likes and shares dubs', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openShortDub(phone)
  await startDubbing(phone)
  await record(phone, 0)
  await phone.top.getByText('预览(1/1)').tap()
  await phone.arrivedAt('ExpandDubVideoReviewPage')
  await phone.tap('仅保存作品')
  await phone.arrivedAt('ExpandDubMyWorksUnpublishedWorksDetailPage')
  await phone.tap('发布作品')
  await phone.arrivedAt('ExpandDubMyWorksPublishedWorksDetailPage')
  await phone.top.getByText('真诚点赞，手留余香').waitFor()

  // The film with its ranking lies below, and has the new dub.
  await phone.back()
  await phone.arrivedAt('ExpandDubVideoDetailPage')
  await phone.top.getByRole('button', { name: /林小雨/ }).waitFor()
  await phone.back()
  await phone.tap('我的作品')
  await phone.top.getByText('一口气版·雨中的公交站').waitFor()
  await phone.back()
  await phone.back()

  await phone.top.getByText('小小风筝', { exact: true }).tap()
  await phone.top.getByText('梅若溪').tap()
  await phone.top.getByText('已有23人点赞').waitFor()
  await phone.tap('点赞')
  await phone.top.getByText('已有24人点赞').waitFor()
  await phone.tap('分享')
  await phone.tap('分享到微信')
  await phone.page.getByText('/student/works?worksId=works-2001').waitFor()
  await phone.page.getByRole('button', { name: '‹ Back' }).click()
  await phone.back()
  // The ranking has heard of the like.
  await phone.top
    .getByRole('button', { name: /梅若溪/ })
    .getByText('24')
    .waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('the albums above the catalogue make way on the way down, and are there again on the way up', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openCatalogue(phone)
  const topOf = async (text: string) => (await phone.top.getByText(text).first().boundingBox())?.y ?? 0
  const [albums, filters] = [await topOf('好朋友的一天'), await topOf('难度')]
  const swipe = (from: number, to: number) => phone.swipe([180, from], [180, to], 100)
  await swipe(600, 150)
  await swipe(600, 150)
  await expect.poll(() => topOf('难度')).toBeLessThan(filters - 200)
  const hidden = await topOf('难度')
  await swipe(300, 400)
  await expect.poll(() => topOf('难度')).toBeGreaterThan(hidden + 50)
  await swipe(300, 600)
  await expect.poll(() => topOf('好朋友的一天')).toBe(albums)
  expect(await topOf('难度')).toBe(filters)
  await phone.close()
})
