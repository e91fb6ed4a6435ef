import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { TextHomeworkPage } from './TextHomeworkPage.ts'

let host: SpeechHost
/** What the server knows of the only way of practising. */
let score: number | null
/** What it says to who asks for that: an envelope, or an error to be without network. */
let trouble: unknown
/** It has taken answers without their score. */
let isLate: boolean
/** What it says to answers: they may fall short of what the teacher asks. */
let verdict: object | null

beforeEach(() => {
  score = trouble = null
  isLate = false
  verdict = null
  host = new SpeechHost()
  host.backend = path => {
    if (path.endsWith('getHomeworkAnswerScore')) {
      return trouble ?? { state: 11, data: { practiceTypes: [{ type: 2, name: '逐句跟读', score }] } }
    }
    if (path.endsWith('saveHomeworkAnswer')) {
      if (!isLate) score = 80
      return { state: 11, data: verdict }
    }
    const sentences = ['s1', 's2'].map(id => ({ id, originalText: `This is ${id}.` }))
    return { state: 11, data: { newReadingV2Data: { readingData: { id: 'T1', sentences } } } }
  }
  // Nobody who has just handed in something.
  logIn(crypto.randomUUID(), { loginAccount: 'pupil-7' })
  VLAppContext.shared.requestPublicHeaders = { authToken: 's1' }
  onTestFinished(() => {
    VLAppContext.shared.requestPublicHeaders = null
  })
})

const kept = 'text_homework_answer_pupil-7_i1'

function homework(more: object = {}) {
  const materialParams = [{ practiceType: 2, sentenceIds: ['s1', 's2'] }]
  const paperQuestionIds = JSON.stringify({ materialParams })
  const item = new TaskBadDetailsData({ id: 'i1', paperQuestionIds, ...more })
  return new TextHomeworkPage(item, true, item.canRedo)
}

function open(read: readonly string[]) {
  const textSentenceReading = Object.fromEntries(read.map(id => [id, { score: 80, audioUrl: id }]))
  host.store.set(kept, JSON.stringify({ textSentenceReading }))
  return showScreen(homework())
}

/** The ids of items, with a question mark where the lists have to ask the server. */
function hearFinished(): unknown[] {
  const finished: unknown[] = []
  const heard = EnentBusUtils.eventBus
    .on(FinishHomeworkTask)
    .subscribe(({ taskItem, isUnsure }) => finished.push(`${taskItem?.id}${isUnsure ? '?' : ''}`))
  onTestFinished(() => heard.unsubscribe())
  return finished
}

test('what was handed in is never offered as open, though its score comes late', async () => {
  const finished = hearFinished()
  const { tap, view, navigator, shows } = open(['s1', 's2'])
  const rows = () => view.querySelector('ul')?.textContent
  await expect.poll(rows).toBe('逐句跟读继续作答')
  let loseLine = () => {}
  trouble = new Promise((_, reject) => (loseLine = () => reject(new Error('no line'))))
  await tap('继续作答')
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
  await expect.poll(rows).toBe('逐句跟读重新作答')
  loseLine()
  expect(view.textContent).not.toContain('网络开了小差~')
  await tap('分享')
  await shows('分享到微信')
  navigator.pop()
  navigator.pop()
  await shows('网络开了小差~')
  trouble = null
  await tap('重试')
  await shows('80分')
  expect(finished).toEqual(['i1'])
})

test('nor is it when the server does not know of it yet, and the homework is finished', async () => {
  const finished = hearFinished()
  isLate = true
  const { tap, view, navigator } = open(['s1', 's2'])
  await tap('继续作答')
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
  await expect.poll(() => host.bodiesOf('getHomeworkAnswerScore').length).toBe(2)
  await expect.poll(() => finished).toEqual(['i1'])
  expect(view.querySelector('ul')?.textContent).toBe('逐句跟读重新作答')
  const next = showScreen(homework())
  await expect.poll(() => next.view.querySelector('ul')?.textContent).toBe('逐句跟读重新作答')
})

test.each([
  ['1', '1', '当前作业不允许重复作答哦~'],
  ['0', '0', '重新作答后，将清除你原先的学习记录哦~是否确定？'],
  ['1', '0', '重新作答后，将清除你原先的学习记录哦~是否确定？'],
])(
  'a single attempt is repeated only where the server has it open again (status %s, then %s)',
  async (status, latest, told) => {
    score = 80
    const { backend } = host
    host.backend = (path, body) =>
      path.endsWith('getSimpleHomeworkItem')
        ? { state: 11, data: { status: latest, answerTimes: 2 } }
        : backend(path, body)
    const { tap, view } = showScreen(homework({ answerTimes: 2, status }))
    await tap('重新作答')
    await expect.poll(() => `${host.toasts}${view.textContent}`).toContain(told)
  },
)

test('what the teacher does not accept stays open, on its page and in the lists', async () => {
  const finished = hearFinished()
  isLate = true
  verdict = { minFinishRate: 90, score: 80, scoreRate: 80, needRedo: true }
  const { tap, view, navigator, shows } = open(['s1', 's2'])
  await tap('继续作答')
  await shows('作业将被打回')
  await tap('确定')
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
  await expect.poll(() => view.querySelector('ul')?.textContent).toBe('逐句跟读去完成')
  navigator.popUntil(route => route === navigator.routes[0])
  await expect.poll(() => view.querySelector('ul')).toBeNull()
  expect(finished).toEqual(['i1?'])
})

test('a single attempt that was sent back can be repeated in each way, also when the server closes it with the first', async () => {
  const { backend } = host
  const types = [2, 3]
  host.backend = (path, body) => {
    if (path.endsWith('getSimpleHomeworkItem')) return { state: 11, data: { status: '1', answerTimes: 2 } }
    if (!path.endsWith('getHomeworkAnswerScore')) return backend(path, body)
    return {
      state: 11,
      data: { practiceTypes: types.map(type => ({ type, name: `way ${type}`, score: 50 })) },
    }
  }
  const materialParams = types.map(practiceType => ({ practiceType, sentenceIds: ['s1'] }))
  const paperQuestionIds = JSON.stringify({ materialParams })
  const { view, shows, tap, hides } = showScreen(homework({ answerTimes: 2, status: '0', paperQuestionIds }))
  await shows('way 3')
  const buttons = [...view.querySelectorAll('button')].filter(each => each.textContent === '重新作答')
  expect(buttons).toHaveLength(2)
  for (const button of buttons) {
    button.click()
    await shows('是否确定')
    await tap('取消')
    await hides('是否确定')
  }
})

test('the lists ask the server about what was sent without a receipt', async () => {
  const finished = hearFinished()
  const { tap } = open(['s1', 's2'])
  const { backend } = host
  host.backend = (path, body) => {
    if (path.endsWith('saveHomeworkAnswer')) throw new Error('no line')
    return backend(path, body)
  }
  await tap('继续作答')
  await tap('取消')
  await expect.poll(() => finished).toEqual(['i1?'])
})

test.each(['at once', 'at the next visit'])(
  'what has arrived without a receipt, as the server says %s, is to be done anew once it is sent back',
  async when => {
    const first = open(['s1', 's2'])
    const { backend } = host
    host.backend = (path, body) => {
      const reply = backend(path, body)
      if (path.endsWith('saveHomeworkAnswer')) trouble = when === 'at once' ? null : new Error('no line')
      return path.endsWith('saveHomeworkAnswer') ? new Error('no line') : reply
    }
    await first.tap('继续作答')
    await first.tap('取消')
    const visit = () => showScreen(homework())
    if (when !== 'at once') {
      await expect.poll(() => host.bodiesOf('getHomeworkAnswerScore').length).toBe(2)
      expect(first.view.textContent).not.toContain('网络开了小差~')
      trouble = null
    }
    const second = when === 'at once' ? first : visit()
    await second.shows('80分')
    await expect.poll(() => String(host.store.get(kept))).not.toContain('s1')
    score = null
    const sentBack = visit()
    await expect.poll(() => sentBack.view.querySelector('ul')?.textContent).toBe('逐句跟读去完成')
  },
)

test('a single attempt that had arrived without a receipt can be repeated once it is sent back', async () => {
  const first = open(['s1', 's2'])
  const { backend } = host
  host.backend = (path, body) => {
    // Another way was repeated since, and closed it.
    if (path.endsWith('getSimpleHomeworkItem')) return { state: 11, data: { status: '1', answerTimes: 2 } }
    const reply = backend(path, body)
    if (!path.endsWith('saveHomeworkAnswer')) return reply
    trouble = new Error('no line')
    return trouble
  }
  await first.tap('继续作答')
  await first.tap('取消')
  await expect.poll(() => host.bodiesOf('getHomeworkAnswerScore').length).toBe(2)
  trouble = null
  const sentBack = showScreen(homework({ answerTimes: 2, status: '0' }))
  await sentBack.tap('重新作答')
  await sentBack.shows('是否确定')
})

test('who leaves before the scores have come has finished the homework all the same', async () => {
  const finished = hearFinished()
  const { tap, navigator } = open(['s1', 's2'])
  await expect.poll(() => host.bodiesOf('getHomeworkAnswerScore').length).toBe(1)
  await tap('继续作答')
  trouble = new Promise(() => {})
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
  navigator.popUntil(route => route === navigator.routes[0])
  await expect.poll(() => finished).toEqual(['i1'])
})

test('a refused homework is explained once, by the server', async () => {
  trouble = { state: 12, note: '作业已被老师撤回' }
  const { shows, view } = open([])
  await shows('重试')
  expect(host.toasts).toEqual(['作业已被老师撤回'])
  expect(view.textContent).not.toContain('网络开了小差~')
})

test('who begins again from nothing has nothing to go on with', async () => {
  score = 80
  const { tap, navigator, button, shows } = open(['s1'])
  await tap('重新作答')
  await expect.poll(() => button('继续作答')).toBeTruthy()
  await tap('确定')
  await shows('提交（已读：0句）')
  navigator.pop()
  await tap('重新作答')
  await expect.poll(() => button('取消')).toBeTruthy()
})
