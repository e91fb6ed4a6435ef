import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, inject, test } from 'vitest'
import { sendFile } from '../../standin/sendFile.ts'
import { launch } from './Phone.ts'

const { backend, built } = inject('standins')
const hostPage = readFileSync('HOST.md', 'utf8')

/** The examples of HOST.md in a language, with the back end of this run. */
const examples = (language: string) =>
  [...hostPage.matchAll(/^```(\w*)\n(.*?)^```/gms)].flatMap(([, of, text = '']) =>
    of === language ? text.replace('http://localhost:4102', backend) : [],
  )

/** What an app serves: the bundle with the host's script in its page, under the policy that HOST.md names. */
const app = createServer((request, response) => {
  const path = request.url ?? '/'
  if (path === '/host.js') {
    response.writeHead(200, { 'content-type': 'text/javascript' }).end(examples('js').join('\n'))
  } else if (path === '/') {
    const policy = examples('')[0]?.trim().replaceAll('https:', `https: ${backend}`) ?? ''
    const html = readFileSync(join(built, 'module/index.html'), 'utf8')
    response.writeHead(200, { 'content-type': 'text/html', 'content-security-policy': policy })
    response.end(html.replace('<head>', '<head><script src="host.js"></script>'))
  } else sendFile(request, response, join(built, 'module', path))
})

beforeAll(() => new Promise<void>(resolve => app.listen(0, '127.0.0.1', resolve)))

afterAll(() => void app.close())

test('with the examples of HOST.md alone a pupil is logged in, reads a word and a sentence and sees the scores', async () => {
  const context = await (await launch()).newContext({ viewport: { width: 375, height: 812 }, hasTouch: true })
  const page = await context.newPage()
  const errors: string[] = []
  page.on('pageerror', error => errors.push(String(error)))
  page.on('console', message => message.type() === 'error' && errors.push(message.text()))
  await page.goto(`http://localhost:${(app.address() as AddressInfo).port}`)

  const top = page.locator(':root:not([data-held]) :not([data-moving]) > [data-route]:not([inert])')
  const tap = (name: string | RegExp) =>
    top.getByRole('button', { name }).filter({ visible: true }).first().tap()
  await top.getByText('林小雨').waitFor()
  await top.locator('img[src^="blob:"]').first().waitFor()
  await tap('七年级上册第三单元')
  await tap('第三单元单词')
  await top.getByRole('listitem').filter({ hasText: '朗读单词' }).getByRole('button').tap()
  await tap('点击录音')
  await top.getByText('00:01').waitFor()
  await tap(/点击波纹/)
  await top.getByText('86.0').waitFor()

  // Outside homework each sentence is stored by itself.
  await page.reload()
  await tap('备考')
  await tap('课文听读')
  await tap('七年级上册')
  await tap('Unit 2 A Day in the Park')
  await tap('We Built a Kite')
  await tap('逐句跟读')
  await tap('点击录音')
  await tap(/正在录音 00:0/)
  await top.getByText('86.0').waitFor()
  expect(errors).toEqual([])

  // Without a network the pupil need not wait for the module to lose its patience.
  await page.route(`${backend}/**`, request => request.abort())
  await page.reload()
  await tap('加载失败，点击重试')
  await context.close()
})

test('the JSON examples of HOST.md can be read', () => {
  const all = examples('json')
  expect(all.length).toBeGreaterThan(0)
  for (const text of all) expect(() => JSON.parse(text), text).not.toThrow()
})
