import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const storage = 'flutter_vlBaseMC_plugin'
const save = '/apiv2/student/answer/saveHomeworkAnswer'

interface Answer {
  score: number
  info: string
}

const button = (phone: Phone, name: string | RegExp) => phone.top.getByRole('button', { name, exact: true })
const field = (phone: Phone, index = 0) => phone.top.locator('input:visible, textarea:visible').nth(index)

async function openPaper(phone: Phone, bag: RegExp, item: RegExp) {
  await phone.openHomework()
  await button(phone, bag).tap()
  await button(phone, item).tap()
}

const blankWith = (phone: Phone, text: string) => phone.top.getByText(text, { exact: true }).first().waitFor()

/** To the question with a number, by the answer sheet. */
async function show(phone: Phone, number: number) {
  await phone.tap('答题卡')
  await phone.tap(String(number))
  await phone.arrivedAt('WritePracticePage')
}

/** Waits until the phone has stored what the pupil has done. */
const stored = (phone: Phone, text: string) =>
  expect
    .poll(async () => JSON.stringify((await phone.calls(storage, 'Cache')).at(-1)?.args ?? null))
    .toContain(text)

/** Each type of question: its number, how it is begun, what the phone then holds, and how it looks later. */
const types: [number, (phone: Phone) => Promise<void>, string, (phone: Phone) => Promise<void>][] = [
  [
    1,
    phone => phone.tap('A. windy'),
    '"selectOptionList"',
    phone => phone.top.locator('[aria-pressed=true]', { hasText: 'windy' }).waitFor(),
  ],
  [
    3,
    phone => phone.tap('C. a butterfly'),
    '"answer":"C"',
    phone => phone.top.locator('[aria-pressed=true]', { hasText: 'butterfly' }).waitFor(),
  ],
  [4, phone => phone.tap('B. got'), '"fillText":"B"', phone => blankWith(phone, '4B')],
  [
    12,
    phone => field(phone).pressSequentially('About 3'),
    '"fillText":"About 3"',
    async phone => expect(await field(phone).inputValue()).toBe('About 3'),
  ],
  [
    14,
    phone => field(phone).pressSequentially('flow'),
    '"fillText":"flow"',
    async phone => expect(await field(phone).inputValue()).toBe('flow'),
  ],
  [
    20,
    phone => field(phone, 1).pressSequentially('fly#'),
    '"fillText":"#fly＃"',
    async phone => expect(await field(phone, 1).inputValue()).toBe('fly#'),
  ],
  [
    22,
    phone => field(phone).pressSequentially('to take'),
    '"fillText":"to take"',
    async phone => expect(await field(phone).inputValue()).toBe('to take'),
  ],
  [
    23,
    phone => phone.tap('B. Then tie them together like a cross.'),
    '"fillText":"B"',
    phone => blankWith(phone, '23B'),
  ],
  [
    27,
    async phone => {
      await phone.tap('左1')
      await phone.tap('a kite')
    },
    '"paper-all-11-1-1","score":1',
    phone => phone.top.locator('svg line').waitFor(),
  ],
  [
    31,
    async phone => {
      await button(phone, /^31/).tap()
      await phone.tap('kite')
    },
    '"paper-all-12-1-1","score":1',
    phone => button(phone, '31 kite').waitFor(),
  ],
  [
    35,
    phone => phone.tap('winner'),
    '"answerList"',
    phone => phone.top.locator('button:not([disabled])', { hasText: 'winner' }).waitFor(),
  ],
]

test('a paper with every type of question keeps each answer, whenever the app is closed', async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  const open = async () => {
    await openPaper(phone, /第三单元综合练习/, /同步笔试/)
    await button(phone, /^(开始答题|继续答题)$/).tap()
  }
  await open()
  for (const [number, answer, document, look] of types) {
    await show(phone, number)
    await answer(phone)
    await stored(phone, document)
    phone = await phone.kill()
    await open()
    await show(phone, number)
    await look(phone)
  }
  await phone.shot('writing')
  expect(phone.errors).toEqual([])
  await phone.close()
}, 300_000)

test('a paper is handed in once, whatever happens on the way, and can be reviewed and done again', async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  const open = () => openPaper(phone, /书面作业/, /每日一练/)
  await open()
  await phone.tap('开始答题')
  await phone.tap('B. waters')
  await phone.tap('下一题')
  await field(phone).pressSequentially('Under.')

  // The app ends while the answers are on their way, and then before their receipt comes.
  await phone.trouble({ path: save, delay: 600_000 })
  await phone.tap('返回')
  await expect
    .poll(async () => (await phone.calls('velmoStudent.Http', 'request')).at(-1)?.args)
    .toMatchObject({
      url: expect.stringContaining(save),
    })
  phone = await phone.kill()
  expect(await phone.answers()).toEqual({})
  await open()
  await phone.trouble({ path: save, mute: true })
  await phone.tap('继续答题')
  await phone.top.getByText('waters').first().waitFor()
  await phone.tap('返回')
  await expect.poll(async () => Object.keys(await phone.answers())).toEqual(['homework writing-short'])
  phone = await phone.kill()
  await open()

  await button(phone, '重新作答').waitFor()
  await phone.top.getByText('4.0/4.0分').waitFor()
  expect(await phone.requests(save)).toHaveLength(1)
  const [answer] = Object.values(await phone.answers()).map(each => Object(each).t as Answer)
  expect(answer?.score).toBe(4)
  expect(JSON.parse(answer?.info ?? '').titleList[1].writtenList[0].libList[0].fillText).toBe('Under.')

  await phone.tap('查看报告')
  await phone.tap('查看解析')
  await phone.top.getByText('答对啦！').waitFor()
  await phone.tap('展开')
  await phone.top.getByText('主语是第三人称单数。').waitFor()
  await phone.tap('返回')
  await phone.tap('重新作答')
  await phone.tap('A. water')
  await phone.tap('答题卡')
  await phone.tap('提交作答')
  await phone.arrivedAt('WritePage')
  await phone.top.getByText('0.0/4.0分').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
}, 120_000)

test('a double tap is one answer, also where the next question or another button takes the place', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openPaper(phone, /第三单元综合练习/, /同步笔试/)
  await phone.tap('开始答题')
  await show(phone, 4)
  const last = button(phone, 'B. got')
  await last.scrollIntoViewIfNeeded()
  await phone.tapTwice(last)
  await button(phone, 'A. strong').waitFor()

  await show(phone, 36)
  for (const word of ['I', 'get', 'up', 'at', '7']) {
    const tile = button(phone, word).last()
    await tile.tap({ trial: true })
    await phone.tapTwice(tile)
  }
  await phone.tap('下一题')
  await phone.tap('答题卡')
  await phone.top.getByText('(已作答：1/5)').waitFor()
  await phone.top.getByText('(已作答：1/2)').waitFor()
  await phone.close()
})

test('a paper of a course task, and one that stands for itself', async () => {
  const course = await Phone.open({ pupil: 'junior' })
  await course.openHomework()
  await course.top.getByRole('tab', { name: '我的课程' }).tap()
  await button(course, /第 5 天/).tap()
  await course.top.getByRole('article').filter({ hasText: '每日一练' }).getByRole('button').tap()
  await course.tap('开始答题')
  await course.tap('B. waters')
  await course.tap('答题卡')
  await course.tap('提交作答')
  await course.top.getByText('2.0/4.0分').waitFor()
  expect(Object.keys(await course.answers())).toEqual(['course day5-writing'])
  await course.close()

  const free = await Phone.open({ pupil: 'junior', sample: 'writing' })
  await free.tap('paper-short')
  await free.tap('开始答题')
  await free.tap('B. waters')
  await free.tap('答题卡')
  await free.tap('提交作答')
  await free.top.getByText('2.0/4.0分').waitFor()
  expect(Object.keys(await free.answers())).toEqual(['practice paper-short'])
  expect([...course.errors, ...free.errors]).toEqual([])
  await free.close()
})
