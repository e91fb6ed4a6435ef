import { afterEach, beforeEach, expect, test } from 'vitest'
import { Phone } from './Phone.ts'

let phone: Phone

beforeEach(async () => {
  phone = await Phone.open({ sample: 'resources' })
})
afterEach(() => phone.close())
const host = 'velmoStudent.Method'

/** Puts a film into the object storage, which then keeps the phone waiting for it. */
async function offerFilm(name: string, delay: number) {
  const url = await phone.page.evaluate(async key => {
    const address = `${window.standinOrigins.backend.replace('localhost', 'media.localhost')}/${key}.mp4`
    const body = JSON.stringify({ url: address, method: 'PUT', headers: {}, body: 'film'.repeat(50_000) })
    await fetch('/relay', { method: 'POST', body })
    return address
  }, name)
  await phone.trouble({ path: `/media/${name}.mp4`, device: undefined, delay })
  await phone.top.getByLabel('url').fill(url)
}

const said = () => phone.screen.locator('output').textContent()

test('a film is downloaded once, and the exercise takes the place of the download', async () => {
  await offerFilm('once', 700)
  await phone.tap('download')
  await phone.top.getByText('练习数据加载中，请稍后').waitFor()
  await phone.shot('download')
  await phone.top.getByText('练习', { exact: true }).waitFor()
  expect(await said()).toBe('1 false')
  await phone.back()
  await phone.tap('download')
  await phone.top.getByText('练习', { exact: true }).waitFor()
  expect(await said()).toBe('1 false, 1 false')
  expect(phone.errors).toEqual([])
})

test('giving a download up closes its screen alone and is told once', async () => {
  await offerFilm('given-up', 1500)
  await phone.tap('download')
  await phone.top.getByText('练习数据加载中，请稍后').waitFor()
  await phone.back()
  await phone.back()
  await phone.top.getByRole('button', { name: 'share' }).waitFor()
  expect(await said()).toBe('none true')
})

test('a link is shared without the session of the pupil', async () => {
  await phone.tap('share')
  await phone.top.getByText('分享平台').waitFor()
  await phone.page.waitForTimeout(400)
  await phone.shot('share')
  await phone.tap('分享到QQ')
  await phone.top.getByRole('button', { name: 'share' }).waitFor()
  const [call, ...more] = await phone.calls(host, 'nativePath')
  expect(more).toEqual([])
  expect(call?.args).toEqual({
    page: 'qq.share',
    arguments: {
      type: 'URL',
      url: 'https://h5.velmo.example/home?id=1',
      title: '《Unit 1》练习报告',
      description: '分享练习报告',
    },
  })
})
