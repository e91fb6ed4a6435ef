import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { comeBackToApp } from '@/common/base/fixtures/comeBackToApp.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { noteReceipt, receiptDelay } from '@/common/run/receipts.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { WritePage } from './WritePage.tsx'
// The paper opens it late: on a busy machine its code alone would take longer than a test waits.
import './WritePracticePage.tsx'

const option = (id: string, text: string, answer = false) => ({ id, text, answer })
const choice = {
  id: 'q1',
  type: '1',
  writtenLibList: [
    {
      id: 'l1',
      totalScore: 2,
      titleType: { text: 'A kite', optionsTypeList: [option('a', 'A. 风筝', true), option('b', 'B. 小船')] },
    },
  ],
}
const fill = {
  id: 'q2',
  type: '6',
  writtenLibList: [{ id: 'l2', totalScore: 2, titleType: { text: 'a <t></t>', answers: ['boat'] } }],
}
const writtenTitleData = [{ id: 't1', titleName: '选一选', totalScore: 4, writtenList: [choice, fill] }]

const key = 'write_group_i1_7_i1'
const save = '/apiv2/student/answer/saveHomeworkAnswer'

/** A document as the module writes it, with the first question right and a text in the blank. */
const answers = (fillText = 'boat', totalTime = 30): JsonMap => ({
  score: 2,
  totalScore: 4,
  totalTime,
  titleList: [
    {
      id: 't1',
      score: 2,
      writtenList: [
        { id: 'q1', libList: [{ id: 'l1', selectOptionList: [{ id: 'a' }] }] },
        { id: 'q2', libList: [{ id: 'l2', fillText }] },
      ],
    },
  ],
})

let host: FakeHost
/** What the back end has, the last one counts. */
let saved: JsonMap[]
/** How it meets the next answers: none is lost without a word of it. */
let line: 'good' | 'busy' | 'down' | 'reply lost' | 'last reply lost'

beforeEach(() => {
  host = new FakeHost()
  saved = []
  line = 'good'
  logIn('7')
  noteReceipt('i1', { isUnsure: true })
  host.backend = (path, body) => {
    if (line === 'last reply lost' && path !== save) throw new Error('no network')
    if (path.endsWith('getMaterialByItemId')) return { state: 11, data: { writtenTitleData } }
    if (path.endsWith('getHomeworkAnswer')) return { state: 11, data: saved.at(-1) ?? {} }
    const status = saved.length > 0 ? '1' : '0'
    if (path.endsWith('getSimpleHomeworkItem')) return { state: 11, data: { id: 'i1', status } }
    if (path !== save) return { state: 11 }
    if (line === 'busy') return { state: 30, note: '系统繁忙' }
    if (line !== 'down') saved.push(asMap(asMap(body)?.t) ?? {})
    if (line !== 'good') throw new Error('no network')
    return { state: 11 }
  }
})

const handIn = (document: JsonMap) => saved.push({ info: JSON.stringify(document), score: 2, totalScore: 4 })

function open({ answerPublic = true, isFinished = saved.length > 0, answerTimes = 1 } = {}) {
  const status = isFinished ? '1' : '0'
  const homeworkItem = new TaskBadDetailsData({ id: 'i1', status, answerTimes, flag: 13, name: '小测' })
  const { canRedo } = homeworkItem
  const finishAction = isFinished ? 'complete' : 'next'
  const screen = showScreen(new WritePage({ homeworkItem, answerPublic, canRedo, finishAction }))
  const input = () => screen.view.querySelector('input')
  return {
    ...screen,
    /** The buttons below the paper. */
    buttons: () => [...screen.view.querySelectorAll('footer button')].map(each => each.textContent).join(' '),
    type: async (text: string) => {
      await expect.poll(input).toBeTruthy()
      const field = input()
      field?.focus()
      if (field) field.value = text
      field?.dispatchEvent(new Event('input', { bubbles: true }))
    },
  }
}

test.each<
  [name: string, isHandedIn: boolean, isKept: boolean, options: object, buttons: string, texts: string[]]
>([
  ['a new paper', false, false, {}, '开始答题', ['0/4分', '确保网络畅通']],
  ['one begun', false, true, {}, '重新作答 继续答题', ['0/4分']],
  ['one handed in', true, false, {}, '重新作答 查看报告', ['2/4分', '2.0/4.0分', '总成绩']],
  ['one begun again', true, true, {}, '继续作答 查看报告', ['2/4分']],
  ['scores not public yet', true, false, { answerPublic: false }, '重新作答 查看报告', ['选一选4分']],
])('%s', async (_, isHandedIn, isKept, options, buttons, texts) => {
  if (isHandedIn) handIn(answers('boat', 99))
  if (isKept) host.store.set(key, answers('bo'))
  const screen = open(options)
  await expect.poll(screen.buttons).toBe(buttons)
  for (const text of texts) expect(screen.view.textContent).toContain(text)
  if (!('answerPublic' in options)) return
  expect(screen.view.textContent).not.toContain('总成绩')
  await screen.tap('查看报告')
  await expect.poll(() => host.toasts).toEqual(['要老师公布答案才能查看报告噢'])
})

test('a report from which the pupil begins anew warns there of what that costs', async () => {
  VLAppContext.shared.requestPublicHeaders = { authToken: 's1' }
  onTestFinished(() => {
    VLAppContext.shared.requestPublicHeaders = null
  })
  handIn(answers())
  host.store.set(key, answers('bo'))
  const { tap, shows, navigator } = open()
  await tap('查看报告')
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
  await tap('重新作答')
  await shows('将清除你原先的学习记录')
  await tap('确定')
  await expect.poll(() => host.store.has(key)).toBe(false)
})

test.each<[name: string, paper: JsonMap, item: TaskBadDetailsData | null]>([
  ['a free paper without sections', { id: 'p1', shortName: '小测' }, null],
  [
    'homework whose sections are all empty',
    { writtenTitleData: [{ id: 't1', writtenList: [] }] },
    new TaskBadDetailsData({ id: 'i1', flag: 13 }),
  ],
])('%s says that it has no questions, and can be left', async (_, data, homeworkItem) => {
  host.backend = () => ({ state: 11, data })
  const screen = showScreen(
    new WritePage({
      homeworkItem,
      writtenExamId: 'p1',
      answerPublic: true,
      canRedo: true,
      finishAction: 'next',
    }),
  )
  await screen.shows('暂无试题')
  expect(screen.view.textContent).not.toContain('开始答题')
  await screen.tap('返回')
  await screen.hides('暂无试题')
})

test('whoever leaves in the middle of a word finds it again, and whoever has answered nothing leaves at once', async () => {
  const screen = open()
  await screen.tap('开始答题')
  await screen.shows('A kite')
  await screen.tap('返回')
  await screen.hides('A kite')
  expect([screen.buttons(), host.store.has(key)]).toEqual(['开始答题', false])

  await screen.tap('开始答题')
  await screen.shows('A kite')
  await screen.tap('答题卡')
  await screen.tap('2')
  await screen.hides('提交作答')
  await screen.type('bo')
  await expect.poll(() => JSON.stringify(host.store.get(key))).toContain('"fillText":"bo"')
  await screen.tap('返回')
  await screen.shows('还未完成练习，确定要退出吗？')
  await screen.tap('确定')
  await screen.hides('A kite')
  await screen.tap('继续答题')
  await screen.shows('A kite')
  await screen.tap('答题卡')
  await screen.tap('2')
  await expect.poll(() => screen.view.querySelector('input')?.value).toBe('bo')
})

test('half a sentence is not handed in by the way back', async () => {
  const sentence = { id: 'l3', totalScore: 2, titleType: { text: 'We fly kites.' } }
  const writtenList = [{ id: 'q3', type: '11', writtenLibList: [sentence] }]
  const { backend } = host
  host.backend = (path, body) =>
    path.endsWith('getMaterialByItemId')
      ? { state: 11, data: { writtenTitleData: [{ id: 't1', writtenList }] } }
      : backend?.(path, body)
  const screen = open()
  await screen.tap('开始答题')
  await screen.tap('kites')
  await screen.shows('撤销重选')
  await screen.tap('答题卡')
  await screen.shows('1道题未作答，继续作答')
  await screen.tap('返回')
  await screen.hides('提交作答')
  await screen.tap('返回')
  await screen.shows('还未完成练习，确定要退出吗？')
  expect(saved).toEqual([])
})

test('a finished paper can be left without a network, and is handed in once when there is one again', async () => {
  host.store.set(key, answers())
  const screen = open()
  line = 'down'
  await screen.tap('继续答题')
  await screen.shows('A kite')
  await screen.tap('答题卡')
  await screen.tap('提交作答')
  await expect.poll(() => host.toasts).toEqual(['网络开了小差~'])
  await screen.tap('返回')
  await screen.hides('提交作答')
  await screen.tap('返回')
  await screen.shows('上传答案失败，请重试')
  expect(host.toasts).toHaveLength(1)
  await screen.tap('取消')
  await screen.hides('A kite')
  expect(screen.buttons()).toBe('重新作答 继续答题')

  line = 'busy'
  await screen.tap('继续答题')
  await screen.shows('A kite')
  await screen.tap('答题卡')
  await screen.tap('提交作答')
  await expect.poll(() => host.toasts).toContain('系统繁忙')
  line = 'good'
  await screen.tap('提交作答')
  screen.button('提交作答')?.click()
  await expect.poll(screen.buttons).toBe('重新作答 查看报告')
  expect(saved).toHaveLength(1)
  expect(saved[0]).toMatchObject({
    itemId: 'i1',
    userId: '7',
    clazzId: '3',
    category: 1,
    score: 4,
    accuracyRate: 100,
  })
  expect(saved[0]?.wasteTime).toBeGreaterThanOrEqual(30)
  await expect.poll(() => host.store.has(key)).toBe(false)
})

test.each([
  ['is out of reach', () => Promise.reject(new Error('no network'))],
  ['has no answer to show yet', () => ({ state: 11, data: {} })],
  ['takes long to say so', () => new Promise(() => {})],
])('a paper shows that it was handed in, also when the server %s', async (_, lastAnswer) => {
  const screen = open()
  await screen.tap('开始答题')
  await screen.tap('A. 风筝')
  await screen.tap('答题卡')
  const { backend } = host
  host.backend = (path, body) => {
    if (path.endsWith('getHomeworkAnswer')) return lastAnswer()
    return backend?.(path, body)
  }
  await screen.tap('提交作答')
  await expect.poll(screen.buttons).toBe('重新作答 查看报告')
  expect(screen.view.textContent).toContain('2.0/4.0分')
  expect(GlobalLoading.isShowing).toBe(false)

  // Also to who leaves and opens it again at once.
  screen.navigator.pop()
  await expect.poll(open({ isFinished: true }).buttons).toBe('重新作答 查看报告')
})

test('a paper that was handed in before warns also when the server has no answer to show yet', async () => {
  const screen = open({ isFinished: true })
  await screen.tap('开始答题')
  await screen.shows('重新作答后，将清除你原先的学习记录哦~')
})

/** The server takes the answers, and the pupil does not hear of it. */
async function loseReceipt(how: typeof line = 'reply lost') {
  host.store.set(key, answers())
  const screen = open()
  line = how
  await screen.tap('继续答题')
  await screen.shows('A kite')
  await screen.tap('答题卡')
  await screen.tap('提交作答')
  await expect.poll(() => host.sent('toast')).toHaveLength(1)
  return screen
}

test.each([
  ['is not done again', null, '当前作业不允许重复作答哦~'],
  [
    'is done again when it is sent back at once',
    { minFinishRate: 60, score: 2, scoreRate: 50 },
    '是否确定？',
  ],
])(
  'what may be done only once %s, also when the server does not say how it stands',
  async (_, data, text) => {
    const screen = open({ answerTimes: 2 })
    await screen.tap('开始答题')
    await screen.tap('A. 风筝')
    await screen.tap('答题卡')
    const { backend } = host
    host.backend = (path, body) => {
      if (path.endsWith('getSimpleHomeworkItem')) throw new Error('no network')
      return path === save ? { state: 11, data } : backend?.(path, body)
    }
    await screen.tap('提交作答')
    if (data) await screen.tap('确定')
    await screen.tap('重新作答')
    await expect.poll(() => `${host.toasts} ${screen.view.textContent}`).toContain(text)
    if (data) return
    // The teacher sends it back while the page is open.
    const later = vi.spyOn(performance, 'now').mockReturnValue(performance.now() + receiptDelay)
    onTestFinished(() => later.mockRestore())
    host.backend = (path, body) =>
      path.endsWith('getSimpleHomeworkItem')
        ? { state: 11, data: { id: 'i1', status: '0', answerTimes: 2 } }
        : backend?.(path, body)
    await screen.tap('重新作答')
    await screen.shows('是否确定？')
  },
)

test('what could not be handed in can be tried again at once, however long the server takes to say how the item stands', async () => {
  const { backend } = host
  host.backend = (path, body) =>
    path.endsWith('getSimpleHomeworkItem') ? new Promise(() => {}) : backend(path, body)
  const screen = await loseReceipt('down')
  expect(GlobalLoading.isShowing).toBe(false)
  screen.navigator.popUntil(route => route.settings.name === 'WritePage')
  await expect.poll(() => host.callsOf('request').at(-1)?.url).toContain('getSimpleHomeworkItem')
  expect(GlobalLoading.isShowing).toBe(false)
  await screen.tap('继续答题')
  await screen.shows('A kite')
})

test('answers whose receipt was lost are not handed in again', async () => {
  const screen = await loseReceipt()
  const stored = new Map(host.store)
  // The clock goes on meanwhile.
  await new Promise(resolve => setTimeout(resolve, 1100))
  await screen.tap('提交作答')
  await expect.poll(screen.buttons).toBe('重新作答 查看报告')
  expect(saved).toHaveLength(1)
  expect(host.bodiesOf('getHomeworkAnswer')[0]).toMatchObject({ t: { itemId: 'i1', userId: '7' } })

  // The app was closed before the answer came.
  for (const [place, value] of stored) host.store.set(place, value)
  const later = open()
  await expect.poll(later.buttons).toBe('重新作答 查看报告')
  await expect.poll(() => host.store.has(key)).toBe(false)
})

test('what is written anew stays on the phone when the server is slow to show that the earlier answers had arrived', async () => {
  const screen = await loseReceipt()
  line = 'good'
  const { backend } = host
  const late: (() => void)[] = []
  let asked = 0
  host.backend = async (path, body) => {
    const reply = backend(path, body)
    // The first one shows the score.
    if (path.endsWith('getHomeworkAnswer') && ++asked > 1) await new Promise<void>(end => late.push(end))
    return reply
  }
  const leave = () => screen.navigator.popUntil(route => route.settings.name === 'WritePage')
  leave()
  await expect.poll(() => late.length).toBe(1)
  await screen.tap('继续作答')
  await screen.tap('B. 小船')
  const kept = () => JSON.stringify(host.store.get(key))
  await expect.poll(kept).toContain('"id":"b"')
  leave()
  await expect.poll(() => late.length).toBe(2)
  for (const end of late) end()
  await new Promise(resolve => setTimeout(resolve, 100))
  expect([kept(), screen.buttons()]).toEqual([expect.stringContaining('"id":"b"'), '继续作答 查看报告'])
})

test.each([
  ['at once', true],
  ['once they are handed in again', false],
])(
  'answers whose receipt was lost are known after the pupil has left the questions, %s',
  async (_, isGoodAgain) => {
    const screen = await loseReceipt('last reply lost')
    await screen.tap('返回')
    await screen.hides('提交作答')
    await new Promise(resolve => setTimeout(resolve, 1100))
    await screen.tap('返回')
    await screen.shows('上传答案失败，请重试')
    if (isGoodAgain) line = 'good'
    await screen.tap('取消')
    await screen.hides('A kite')

    if (!isGoodAgain) {
      await screen.tap('继续答题')
      await screen.shows('A kite')
      line = 'good'
      await screen.tap('返回')
    }
    await expect.poll(screen.buttons).toBe('重新作答 查看报告')
    expect(saved).toHaveLength(1)
  },
)

test('homework that was sent back does not show its earlier answer when it could not be handed in', async () => {
  const { backend } = host
  host.backend = (path, body) =>
    path.endsWith('getSimpleHomeworkItem')
      ? { state: 11, data: { id: 'i1', status: '0' } }
      : backend(path, body)
  handIn(answers('boat', 99))
  host.store.set(key, answers('bo'))
  const screen = open({ isFinished: false })
  line = 'down'
  await screen.tap('继续答题')
  await screen.tap('答题卡')
  await screen.tap('提交作答')
  await expect.poll(() => host.toasts).toHaveLength(1)
  screen.navigator.popUntil(route => route.settings.name === 'WritePage')
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(screen.buttons()).toBe('重新作答 继续答题')
})

test('a paper that was sent back while the pupil was away is to be done when they come back, without a sign of loading', async () => {
  handIn(answers('boat', 99))
  const screen = open({ answerTimes: 2 })
  await expect.poll(screen.buttons).toBe('重新作答 查看报告')
  const { backend } = host
  host.backend = (path, body) => {
    expect(GlobalLoading.isShowing).toBe(false)
    return path.endsWith('getSimpleHomeworkItem')
      ? { state: 11, data: { id: 'i1', status: '0', answerTimes: 2 } }
      : backend(path, body)
  }
  comeBackToApp()
  await expect.poll(screen.buttons).toBe('开始答题')
  expect(screen.view.textContent).toContain('0/4分')
  await screen.tap('开始答题')
  await screen.shows('A kite')
})

test('a phone that fails to answer once does not cost the answers that it has', async () => {
  host.store.set(key, answers())
  const screen = open()
  await expect.poll(screen.buttons).toBe('重新作答 继续答题')
  const { Cache } = host.replies
  host.replies.Cache = () => {
    Object.assign(host.replies, { Cache })
    throw new Error('busy')
  }
  await screen.tap('继续答题')
  await expect.poll(() => screen.view.querySelector('[aria-pressed=true]')?.textContent).toBe('A. 风筝')
  expect(screen.view.textContent).toContain('00:30')
  // Nor does a full one promise to keep new ones.
  host.replies.Cache = args => args.cache === 'get' && Cache?.(args)
  for (const name of ['B. 小船', 'A. 风筝']) screen.button(name)?.click()
  await screen.shows('存储空间不足')
  await screen.tap('继续作答')
  await screen.hides('存储空间不足')
})

test('answers on the phone that cannot be read do not stand in the way', async () => {
  host.store.set(key, '{"titleList":[{"id":"t1"')
  const screen = open()
  await screen.tap('开始答题')
  await screen.shows('A kite')
})

test('a paper that was taken away while it opened does not write its old answers over newer ones', async () => {
  host.store.set(key, answers())
  const screen = open()
  await expect.poll(screen.buttons).toBe('重新作答 继续答题')
  const { Cache } = host.replies
  let answer = () => {}
  host.replies.Cache = async args => {
    await new Promise<void>(resolve => {
      answer = resolve
    })
    return Cache?.(args)
  }
  await screen.tap('继续答题')
  await expect.poll(() => screen.navigator.current?.settings.name).toBe('WritePracticePage')
  screen.navigator.popUntil(route => route.settings.name === 'WritePage')
  await expect.poll(() => screen.view.querySelector('[data-route=WritePracticePage]')).toBeNull()
  Object.assign(host.replies, { Cache })
  answer()
  await new Promise(resolve => setTimeout(resolve, 50))

  const newer = answers('newer')
  host.store.set(key, newer)
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  vi.restoreAllMocks()
  document.dispatchEvent(new Event('visibilitychange'))
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(host.store.get(key)).toEqual(newer)
})
