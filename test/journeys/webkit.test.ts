import { expect, inject, onTestFinished, type TestContext, test } from 'vitest'
import { hasWebKit, hasWebKitFilms } from '../../scripts/chromium.ts'
import { homeworkWords } from '../../standin/backend/taskGroups.ts'
import { words } from '../../standin/backend/words/words.ts'
import { WebKitPhone } from './WebKitPhone.ts'

async function open({ skip }: TestContext, sample?: string): Promise<WebKitPhone> {
  const phone = hasWebKit() ? await WebKitPhone.open(sample) : null
  if (!phone) return skip('no WebKit here')
  onTestFinished(() => phone.close())
  return phone
}

const callsOf = (name: string) =>
  window.standin.bridge.calls.filter(({ method }) => method === name).map(({ args }) => args)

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

const isOnTop = (name: string) =>
  document.querySelector(`:not([data-moving]) > [data-route=${name}]:not([inert])`) !== null

/** From the tabs to an item of homework. */
async function openItem(phone: WebKitPhone, bag: string, item: string) {
  await phone.tap('查看更多')
  await phone.tap(bag)
  await phone.tap(item)
}

async function goBack(phone: WebKitPhone, screens: number) {
  for (let screen = 0; screen < screens; screen++) await phone.tap('返回')
}

const plays = () =>
  [...document.querySelectorAll('video')].some(film => !film.paused && film.currentTime > 0.5)

test('a day on an iPhone: a text, a paper, a dub, a lesson and an album', options, async context => {
  if (hasWebKit() && !hasWebKitFilms()) context.skip('this WebKit plays no films')
  const phone = await open(context)
  await openItem(phone, '课文朗读与背诵', '只能读一次')
  await phone.tap('去完成')
  for (const sentence of [1, 2]) {
    if (sentence > 1) await phone.tap(`第${sentence}/2句`)
    await phone.tap('点击录音')
    await phone.read('00:01')
    await phone.tap('正在录音')
    await phone.read('重新录音')
  }
  await phone.tap('提交（已读：2句）')
  await phone.see(isOnTop, 'ReportWebViewPage')
  await goBack(phone, 4)

  await openItem(phone, '书面作业', '每日一练')
  await phone.tap('开始答题')
  await phone.tap('B. waters')
  await phone.tap('下一题')
  await phone.see(() => document.activeElement?.matches('input'))
  await phone.type('under')
  await phone.tap('返回')
  await phone.read('4.0/4.0分')
  await goBack(phone, 3)

  await phone.tap('拓展')
  await phone.tap('全部')
  await phone.tap('小小风筝')
  await phone.tap('开始配音')
  await phone.tap('点击录音')
  await phone.read('分')
  await goBack(phone, 1)
  await phone.tap('确定')
  await goBack(phone, 2)

  await phone.tap('课程')
  await phone.tap('趣味自然拼读')
  await phone.tap('字母和它们的声音')
  await phone.see(plays)
  await goBack(phone, 2)
  await phone.tap('首页')
  await phone.tap('随身听')
  await phone.tap('灯塔、风筝')
  await phone.tap('Lighthouse')
  await phone.tap('暂停')

  const saved = await phone.inHost(async path => {
    const calls = await window.standin.steerBackend('calls')
    return Array.isArray(calls)
      ? calls.filter(call => call.path === path).map(({ data }) => data.t.itemId)
      : []
  }, '/apiv2/student/answer/saveHomeworkAnswer')
  expect(saved).toEqual(['text-once', 'writing-short'])
  expect(await phone.inHost(callsOf, 'reportCrashError')).toEqual([])
})
