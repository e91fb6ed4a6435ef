import { expect, inject, onTestFinished, type TestContext, test } from 'vitest'
import { hasWebKit, hasWebKitFilms } from '../../scripts/chromium.ts'
import { homeworkWords } from '../../standin/backend/taskGroups.ts'
import { words } from '../../standin/backend/words/words.ts'
import { spendDay } from './day.ts'
import { callsOf } from './ScriptedPhone.ts'
import { WebKitPhone } from './WebKitPhone.ts'

async function open({ skip }: TestContext, sample?: string): Promise<WebKitPhone> {
  const phone = hasWebKit() ? await WebKitPhone.open(sample) : null
  if (!phone) return skip('no WebKit here')
  onTestFinished(() => phone.close())
  return phone
}

/** The cards of other words lie beside the one on show. */
const isAsked = (name: string | undefined) =>
  [...document.querySelectorAll('h2')].some(heading => {
    const { left, right } = heading.getBoundingClientRect()
    return heading.textContent === name && left >= 0 && right <= innerWidth
  })

// A step that takes its time on a busy machine may not make a run fail.
const options = { timeout: 180_000, retry: 2 }

test('a word homework is done on an iPhone', options, async context => {
  const phone = await open(context)
  await phone.tap('查看更多')
  await phone.tap('每日单词打卡')
  await phone.tap('今天的五个单词')
  await phone.tap('去完成')
  for (const id of homeworkWords) {
    const word = words.find(each => each.id === id)
    await phone.see(isAsked, word?.name)
    await phone.tap(String(word?.meaning))
  }
  await phone.read('作答详情')
  // A file whose preload fails once is never asked for again here.
  await phone.see(() => !document.querySelector('link[rel=modulepreload]'))
  expect(await phone.inHost(callsOf, 'reportCrashError')).toEqual([])
})

test('a word is typed on an iPhone', options, async context => {
  const phone = await open(context, `wordQuiz&backend=${encodeURIComponent(inject('standins').backend)}`)
  await phone.tap('听音拼写 练习')
  await phone.see(() => document.activeElement?.matches('input'))
  await phone.type('kite')
  await phone.tap('提交')
  await phone.read('1/5')
  expect(await phone.inHost(callsOf, 'reportCrashError')).toEqual([])
})

test('a report opens on an iPhone', options, async context => {
  const phone = await open(context, 'webPages')
  await phone.tap('Report with bars')
  await expect
    .poll(() => phone.inHost(callsOf, 'reportEvent'), { timeout: 30_000 })
    .toEqual([expect.objectContaining({ logContent: '页面加载成功' })])
})

test('pairs are joined by lines on an iPhone', options, async context => {
  const phone = await open(context, `links&backend=${encodeURIComponent(inject('standins').backend)}`)
  const heightOfLine = () => document.querySelector('[data-review] line')?.getBoundingClientRect().height
  // Two rows down.
  expect(await phone.see(heightOfLine)).toBeGreaterThan(200)
})

test('a day on an iPhone: a text, a paper, a dub, a lesson and an album', options, async context => {
  if (hasWebKit() && !hasWebKitFilms()) context.skip('this WebKit plays no films')
  const phone = await open(context)
  await spendDay(phone)
})
