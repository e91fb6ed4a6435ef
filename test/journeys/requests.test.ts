import { expect, test } from 'vitest'
import type { Trouble } from '../../standin/backend/Troubles.ts'
import { Phone } from './Phone.ts'

const path = '/apiv2/student/home/getNoticeContent'
const channel = 'velmoStudent.Method'

async function open() {
  const phone = await Phone.open({ sample: 'requests', pupil: 'junior' })
  await phone.top.getByText('pupil: 林小雨').waitFor()
  return phone
}

test('the back end accepts the sign of both kinds of body, and the server tells why it refuses', async () => {
  const phone = await open()
  await phone.tap('Load')
  await phone.top.getByText('load: 11').waitFor()
  await phone.tap('Log in')
  await phone.top.getByText('log in: 11').waitFor()
  expect(await phone.requests('/user/login/account')).toMatchObject([
    { loginAccount: 'linxiaoyu', mac: '', userId: '1001', sessionId: expect.stringMatching(/^1001-/) },
  ])
  await phone.tap('Log in wrongly')
  await phone.toasted('账号或密码错误')

  const logs = (await phone.calls('flutter_vlBaseMC_plugin', 'SendLog')).map(call =>
    JSON.stringify(call.args),
  )
  expect(logs.some(log => log.includes('请求参数') && log.includes('linxiaoyu'))).toBe(true)
  expect(logs.filter(log => log.includes('123456') || /1001-[\da-f]{8}/.test(log))).toEqual([])
  expect(phone.errors).toEqual([])
  await phone.close()
})

const failures: [name: string, trouble: Omit<Trouble, 'path'>, shown: string][] = [
  ['no network', { drop: true }, 'TransportError [other]'],
  [
    'an error status',
    { status: 500, raw: '{"state": 30, "note": "服务器繁忙"}' },
    'TransportError [response]',
  ],
  ['a web page in place of the reply', { raw: '<html>Free Wi-Fi</html>' }, 'RequestException{errorCode: 200'],
  ['half a reply', { raw: '{"state": 11, "da' }, 'RequestException{errorCode: 200'],
]

test('every failure reaches the screen in one form, and reports begin with the third', async () => {
  const phone = await open()
  for (const [index, [name, trouble, shown]] of failures.entries()) {
    await phone.trouble({ path, ...trouble })
    await phone.tap('Load')
    const outcome = phone.top.locator('p').nth(index + 1)
    expect(await outcome.textContent(), name).toContain(shown)
  }
  const reports = await phone.calls(channel, 'reportError')
  expect(reports.map(({ args }) => Object(args).errorCode)).toEqual(['20900', '20900'])

  await phone.trouble({ path, status: 500, raw: '{"state": 30, "note": "服务器繁忙"}' })
  await phone.tap('Catch')
  await phone.top.getByText('catch: 30').waitFor()
  await phone.toasted('服务器繁忙')
  await phone.close()
})

test('a very large reply is read like any other', async () => {
  const phone = await open()
  const list = Array.from({ length: 20_000 }, (_, id) => ({
    id,
    text: 'A sentence to be read aloud, 一句话。',
  }))
  await phone.trouble({ path, raw: JSON.stringify({ state: 11, data: { list } }) })
  await phone.tap('Load')
  await phone.top.getByText('load: 11').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a server that keeps silent is given up after ten seconds', async () => {
  const phone = await open()
  await phone.trouble({ path, delay: 15_000 })
  await phone.tap('Load')
  await phone.screen.getByRole('progressbar').waitFor()
  await phone.shot('global-loading')
  await phone.top.getByText('load: TransportError [receiveTimeout]').waitFor()
  await expect.poll(() => phone.screen.getByRole('progressbar').count()).toBe(0)
  await phone.close()
})

test('an ended session logs the pupil out and asks for the log-in page', async () => {
  const phone = await open()
  await phone.page.getByRole('button', { name: "End the pupil's session" }).tap()
  await phone.tap('Load')
  await phone.toasted('请重新登陆')
  await phone.page.getByRole('heading', { name: 'account.exit' }).waitFor()
  await phone.page.getByRole('button', { name: '王子轩 (wangzixuan)' }).tap()
  await phone.tap('Load')
  await phone.top.getByText('load: 11').waitFor()
  expect((await phone.requests(path)).length).toBeGreaterThan(0)
  await phone.close()
})

test('a closed screen cancels its requests, a covered one does not', async () => {
  const phone = await open()
  await phone.trouble({ path, delay: 1000, times: 2 })
  await phone.tap('Catch')
  await phone.tap('Push')
  await phone.top.getByText('pupil: 林小雨').waitFor()
  await phone.tap('Load')
  await phone.back()
  await phone.toasted('load: TransportError [cancel]')
  await phone.top.getByText('catch: 11').waitFor()
  await expect.poll(() => phone.screen.getByRole('progressbar').count()).toBe(0)
  await phone.close()
})

test('two requests share one loading layer, which leaves with the one that brought it', async () => {
  const phone = await open()
  await phone.trouble({ path, delay: 1000 })
  await phone.trouble({ path, delay: 3000 })
  await phone.tap('Load two')
  await phone.screen.getByRole('progressbar').waitFor()
  expect(await phone.screen.getByRole('progressbar').count()).toBe(1)
  await phone.top.getByText('first: 11').waitFor()
  await phone.screen.getByRole('progressbar').waitFor({ state: 'detached' })
  expect(await phone.top.getByText('second: 11').count()).toBe(0)
  await phone.top.getByText('second: 11').waitFor()
  await phone.close()
})
