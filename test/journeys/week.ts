import { expect } from 'vitest'
import { homeworkWords } from '../../standin/backend/taskGroups.ts'
import { words } from '../../standin/backend/words/words.ts'
import { count, openDub, openShortDub, preview, record as recordDub, startDubbing } from './dubs.ts'
import { Phone, type PhoneOptions } from './Phone.ts'
import { button, row } from './readAloud.ts'

const saveAnswer = '/apiv2/student/answer/saveHomeworkAnswer'
const unit = { id: 'park', name: 'Unit 2 A Day in the Park', wordCount: 21 }
const store = { wordBookDownloadV2_1001: { book: { id: 'book-7a', name: '七年级上册' }, unit } }

/** By the button of the screen, since iPhones have none of their own, or else as Android's button does. */
async function back(phone: Phone) {
  const own = phone.top.getByRole('button', { name: '返回', exact: true }).first()
  if (await own.isVisible()) await own.tap({ timeout: 2000 }).catch(() => {})
  else await phone.back()
}

/** Leaves what is open, screen by screen. */
async function goHome(phone: Phone) {
  const home = phone.screen.locator('[data-route]:not([inert])').getByRole('button', { name: '备考' })
  const leave = async () => {
    if (!(await home.isVisible())) await back(phone)
    return home.isVisible()
  }
  await expect.poll(leave, { timeout: 30_000, interval: 500 }).toBe(true)
  await phone.tap('首页')
}

const openItem = async (phone: Phone, bag: RegExp, item: RegExp) => {
  await phone.openHomework()
  await button(phone, bag).first().tap()
  await button(phone, item).first().tap()
}

async function readAloud(phone: Phone, score: number) {
  await phone.setSpeech({ score })
  await phone.tapUntil(button(phone, /点击录音|重新录音/), button(phone, /正在录音/))
  await phone.page.waitForTimeout(500)
}

/** What a pupil does every day: a little of each feature, of which nothing is handed in. */
const daily: Record<string, (phone: Phone) => Promise<unknown>> = {
  'the words of a unit': async phone => {
    await phone.tap('单词训练')
    await phone.tap('看词选义')
    await phone.see('0/5')
    await back(phone)
  },
  'a lesson with its handout': async phone => {
    await phone.tap('课程')
    await button(phone, /趣味自然拼读/)
      .first()
      .tap()
    await button(phone, /字母和它们的声音/)
      .first()
      .tap()
    await phone.top.getByAltText('第 1 页', { exact: true }).waitFor()
    const film = phone.top.locator('video')
    await expect
      .poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime))
      .toBeGreaterThan(0.5)
  },
  'an album over the other pages': async phone => {
    await phone.tap('随身听')
    await button(phone, /灯塔、风筝/)
      .first()
      .tap()
    // What was heard last plays on at once.
    await phone.seen(/Lighthouse/).waitFor()
    await button(phone, /Lighthouse/)
      .first()
      .tap({ timeout: 1000 })
      .catch(() => {})
    await button(phone, '暂停').waitFor()
    await goHome(phone)
    const player = phone.top.getByRole('region', { name: '随身听' })
    await player.getByRole('button', { name: '暂停' }).tap()
    await player.getByRole('button', { name: '关闭' }).tap()
  },
  'a text before the exam': async phone => {
    await phone.tap('备考')
    await row(phone, '^课文听读').tap()
    // From the second time on the unit is known.
    const text = row(phone, 'We Built a Kite')
    await button(phone, '七年级上册').or(text).waitFor()
    if (!(await text.isVisible())) {
      await phone.tap('七年级上册')
      await phone.tap(unit.name)
    }
    await text.tap()
    await phone.tap('播放')
    await button(phone, '暂停').waitFor()
  },
  'a dub that stays unfinished': async phone => {
    await openShortDub(phone)
    await startDubbing(phone)
    await recordDub(phone, 0)
    await back(phone)
    await phone.tap('确定')
  },
  'the profile': async phone => {
    await phone.tap('我的')
    await phone.tap('我的收藏')
    await phone.see('收藏')
    await phone.top.getByRole('button', { name: '返回' }).waitFor()
    await back(phone)
    await phone.tap('问题反馈')
    await phone.top.locator('textarea').fill('很好用')
  },
}

/** Does it and goes home; a failure says on the way to what, and leaves a picture. */
async function visit(phone: Phone, name: string, run: (phone: Phone) => Promise<unknown>): Promise<Phone> {
  try {
    const after = await run(phone)
    const next = after instanceof Phone ? after : phone
    await goHome(next)
    return next
  } catch (error) {
    await phone.shot('week').catch(() => {})
    throw new Error(`On the way to ${name}`, { cause: error })
  }
}

async function everyDay(phone: Phone) {
  for (const [name, run] of Object.entries(daily)) await visit(phone, name, run)
}

/** Has the module count the timers that it has set and that have neither ended nor been cleared. */
async function countTimers(phone: Phone) {
  await phone.page.context().addInitScript(() => {
    const timers = new Set<unknown>()
    const { setTimeout, setInterval, clearTimeout, clearInterval } = window
    const count =
      (set: (run: () => void, time?: number) => unknown, isOver: boolean) =>
      (run: () => void, time?: number) => {
        const timer = set(() => {
          if (isOver) timers.delete(timer)
          run()
        }, time)
        timers.add(timer)
        return timer
      }
    const forget = (clear: (timer: number) => void) => (timer: number) => {
      timers.delete(timer)
      clear(timer)
    }
    Object.assign(window, {
      timers,
      setTimeout: count(setTimeout, true),
      setInterval: count(setInterval, false),
      clearTimeout: forget(clearTimeout),
      clearInterval: forget(clearInterval),
    })
  })
  await phone.page.getByRole('button', { name: 'Restart module' }).click()
}

/** What the module holds while the pupil looks at the home tab. */
async function held(phone: Phone) {
  const films = await phone.alive('HTMLVideoElement')
  const sounds = await phone.alive('HTMLAudioElement')
  const session = await phone.page.context().newCDPSession(phone.page)
  await session.send('Performance.enable')
  const { metrics } = await session.send('Performance.getMetrics')
  await session.detach()
  const measured = Object.fromEntries(metrics.map(({ name, value }) => [name, value]))
  const module = phone.screen.locator('body')
  const files = await module.evaluate(
    () =>
      new Promise<string[]>((resolve, reject) => {
        const opening = indexedDB.open('velmo-files')
        opening.onerror = reject
        opening.onsuccess = () => {
          const keys = opening.result.transaction('files').objectStore('files').getAllKeys()
          keys.onsuccess = () => resolve(keys.result.map(String))
          opening.result.close()
        }
      }),
  )
  return {
    films,
    sounds,
    timers: await module.evaluate(() => (Reflect.get(window, 'timers') as Set<unknown>).size),
    megabytes: (measured.JSHeapUsedSize ?? 0) / 2 ** 20,
    nodes: measured.Nodes ?? 0,
    listeners: measured.JSEventListeners ?? 0,
    // Pictures are kept as long as there is room.
    files: files.filter(path => !path.includes('/imageCache/')).sort(),
    kilobytes: await phone.page.evaluate(() => JSON.stringify(localStorage).length / 1024),
  }
}

const logIn = (phone: Phone, label: string) =>
  phone.page
    .getByLabel('Log in as')
    .selectOption({ label })
    .then(() => phone.top.getByText(label.slice(0, 3)).waitFor())

/** Homework and a contest, each with what may happen to a phone on the way. */
const days: Record<string, (phone: Phone) => Promise<Phone>> = {
  async 'Tuesday: words, and the app ends on the way'(phone) {
    const open = async (on: Phone) => {
      await openItem(on, /每日单词打卡/, /今天的五个单词/)
      await on.top.getByRole('listitem').filter({ hasText: '看词选义' }).getByRole('button').tap()
    }
    const answer = async (on: Phone, id: string) => {
      const word = words.find(each => each.id === id)
      await on.top.getByRole('heading', { name: word?.name ?? '', exact: true }).waitFor()
      await on.tap(word?.meaning ?? '')
    }
    const [first = '', ...others] = homeworkWords
    await open(phone)
    await answer(phone, first)
    await phone.see('1/5')
    const next = await phone.kill()
    await open(next)
    for (const id of others) await answer(next, id)
    await next.see('作答详情')
    return next
  },
  async 'Wednesday: a text, and the network is lost'(phone) {
    await openItem(phone, /课文朗读与背诵/, /要读到 90 分/)
    await phone.top.getByRole('listitem').filter({ hasText: '通篇朗读' }).getByRole('button').tap()
    await readAloud(phone, 95)
    await phone.tapUntil(button(phone, /正在录音/), phone.seen(/左滑完成练习/))
    await phone.trouble({ path: saveAnswer, drop: true })
    const { width = 0 } = (await phone.page.locator('iframe[title=module]').boundingBox()) ?? {}
    await phone.swipe([width - 20, 250], [20, 250])
    await phone.see(/上传答案失败/)
    await phone.tap('确定')
    await phone.arrivedAt('ReportWebViewPage')
    return phone
  },
  async 'Thursday: a paper, and another pupil takes part in a contest on the same phone'(phone) {
    await openItem(phone, /书面作业/, /每日一练/)
    await phone.tap('开始答题')
    await phone.tap('B. waters')
    await logIn(phone, '王子轩 (senior)')
    await phone.top.getByText('“声”入人心').first().dispatchEvent('click')
    await phone.arrivedAt('EventListPage')
    await phone.top.getByText('梅若溪').waitFor()
    await phone.tap('立即参赛')
    await button(phone, 'At the Library').first().tap()
    await phone.arrivedAt('EventsReadingDetailPage')
    await phone.tap('开始朗读')
    await phone.arrivedAt('TextReadingPage')
    await readAloud(phone, 88)
    await phone.tapUntil(
      button(phone, /正在录音/),
      phone.screen.locator('[data-route=EventsReadingReviewPage]'),
    )
    await phone.tap('发布作品')
    await phone.arrivedAt('EventsReadingWorksDetailPage')
    await logIn(phone, '林小雨 (junior)')
    await openItem(phone, /书面作业/, /每日一练/)
    await phone.tap('继续答题')
    await phone.tap('答题卡')
    await phone.tap('2')
    await phone.top.locator('input:visible').fill('under')
    await back(phone)
    await phone.see('4.0/4.0分')
    return phone
  },
  async 'Friday: a dub'(phone) {
    await openDub(phone)
    await startDubbing(phone)
    for (let index = 0; index < count; index++) await recordDub(phone, index)
    await preview(phone, count).tap()
    await phone.tapTwice(button(phone, '提交作业').first())
    await phone.arrivedAt('ExpandDubHomeworkAnswerDetailPage')
    return phone
  },
  async 'Saturday: symbols, and an album to listen to'(phone) {
    await openItem(phone, /音标小课堂/, /音标计划小练习/)
    await phone.tap('fish')
    await phone.tap('下一题')
    await readAloud(phone, 90)
    await phone.tapUntil(button(phone, /正在录音/), phone.seen('90.0分'))
    await phone.tap('下一题')
    for (const piece of ['f', 'i', 'sh']) await phone.tap(piece)
    await phone.tap('提交')
    await phone.see('3/3')
    await back(phone)
    await phone.arrivedAt('ReportWebViewPage')
    await goHome(phone)
    await openItem(phone, /听力磨耳朵/, /Little Boat/)
    await phone.arrivedAt('WalkManPlayPag')
    await phone.top.getByRole('heading', { name: /Carrots/ }).waitFor()
    await phone.tap('返回')
    await button(phone, /Flowers.*100分/).waitFor()
    return phone
  },
}

/** How often the back end got something at the paths by which pupils hand in. */
const submissions = {
  '/word/saveHomeworkAnswerByType': 1,
  // A text, a paper, symbols and two items of an album.
  [saveAnswer]: 5,
  '/apiv2/student/homework/saveVideoAnswer': 1,
  '/apiv2/student/activityWorks/save': 1,
}

export const spendWeek = async (options: PhoneOptions) => {
  let phone = await Phone.open({ store, ...options })
  const errors: string[] = []
  await countTimers(phone)
  await logIn(phone, '林小雨 (junior)')
  await everyDay(phone)
  const monday = await held(phone)
  for (const [name, run] of Object.entries(days)) {
    const before = phone
    phone = await visit(phone, name, run)
    if (phone !== before) errors.push(...before.errors)
  }
  await everyDay(phone)
  // A busy browser may take a moment to give up the film that was seen last.
  await expect.poll(() => phone.alive('HTMLVideoElement')).toBeLessThanOrEqual(1)
  const sunday = await held(phone)
  expect([...errors, ...phone.errors]).toEqual([])

  // Each answer is at the back end once.
  expect(Object.keys(await phone.answers()).sort()).toEqual([
    'dub type-8',
    'homework listening-boat',
    'homework listening-flowers',
    'homework plan-short',
    'homework short-words 2',
    'homework text-strict 1',
    'homework writing-short',
  ])
  for (const [path, count] of Object.entries(submissions)) {
    expect([path, (await phone.requests(path)).length]).toEqual([path, count])
  }

  // Nothing has stayed of the week but what lies in the caches.
  expect(sunday.films).toBeLessThanOrEqual(1)
  expect(sunday.sounds).toBeLessThanOrEqual(1)
  expect(sunday.timers).toBeLessThanOrEqual(monday.timers + 2)
  expect(sunday.nodes).toBeLessThan(monday.nodes * 1.5)
  expect(sunday.listeners).toBeLessThan(monday.listeners * 1.5)
  expect(sunday.megabytes).toBeLessThan(monday.megabytes + 10)
  expect(sunday.kilobytes).toBeLessThan(monday.kilobytes + 200)
  expect(sunday.files.filter(path => !/\/(audio|course_pdf|dub)\//.test(path))).toEqual([])
  await phone.close()
}
