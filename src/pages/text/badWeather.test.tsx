import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { createRandom, type Random } from '@/common/base/fixtures/createRandom.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { StringCache } from '@/common/cache/StringCache.ts'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { asMap } from '@/platform/json.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { TextHomeworkPage } from './TextHomeworkPage.ts'
import './TextSentenceReadingPage.tsx'
import './TextSentenceRecitePage.tsx'

const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)

const ids = ['s1', 's2', 's3']
const sentences = ids.map(id => ({ id, originalText: `This is ${id}.` }))
const ways = { 2: '逐句跟读', 5: '逐句背诵' }
const parts = { TextSentenceReadingPage: 'textSentenceReading', TextSentenceRecitePage: 'textSentenceRecite' }
const item = new TaskBadDetailsData({
  id: 'i1',
  paperQuestionIds: JSON.stringify({
    materialParams: Object.keys(ways).map(type => ({ practiceType: Number(type), sentenceIds: ids })),
  }),
})

/** What the back end holds: the recordings of each answer that has reached it. */
class Server {
  readonly saved: { type: number; score: number; recordings: string }[] = []
  readonly documents = new Map<unknown, { sentenceList: { audioUrl: string }[] }>()

  answer(path: string, body: unknown): unknown {
    if (path.endsWith('getMaterialByItemId')) {
      return { newReadingV2Data: { readingData: { id: 'T1', audioUrl: 'http://a/t.mp3', sentences } } }
    }
    if (path.endsWith('getHomeworkAnswerScore')) {
      const practiceTypes = Object.entries(ways).map(([type, name]) => ({
        type: Number(type),
        name,
        score: this.saved.findLast(each => each.type === Number(type))?.score ?? null,
      }))
      return { practiceTypes }
    }
    if (path.endsWith('saveHomeworkAnswer')) {
      const { readingPracticeType: type, score, infoUrl } = Object(Object(body).t)
      const { sentenceList = [] } = this.documents.get(infoUrl) ?? {}
      this.saved.push({ type, score, recordings: sentenceList.map(({ audioUrl }) => audioUrl).join() })
    }
    return null
  }
}

interface Weather {
  isBad: boolean
  /** The phone could not store the last answers, and the pupil has gone on. */
  isFull: boolean
}

/** A phone on which everything takes its time, and on a bad day goes wrong now and then. */
function switchOn(server: Server, random: Random, weather: Weather, store: Map<string, unknown>) {
  let isOn = true
  const host = new SpeechHost()
  for (const [key, value] of store) host.store.set(key, value)
  const upTo = async (time: number) => {
    await new Promise(resolve => setTimeout(resolve, random.below(time)))
    if (!isOn) await new Promise(() => {})
  }
  const goesWrong = () => weather.isBad && random.below(7) === 0
  const { Cache, uploadFile, uploadData } = host.replies
  host.replies.Cache = async args => {
    if (args.cache === 'set') {
      const isLost = goesWrong()
      if (String(args.key).startsWith('text_homework_answer')) weather.isFull = isLost
      if (isLost) return false
    }
    const reply = Cache?.(args)
    await upTo(60)
    return reply
  }
  host.replies.uploadFile = async args => {
    await upTo(3000)
    return goesWrong() ? { error: { code: 1, message: 'no line' } } : uploadFile?.(args)
  }
  host.replies.uploadData = async args => {
    await upTo(3000)
    const reply = uploadData?.(args)
    server.documents.set(asMap(reply)?.data, JSON.parse(String(args.data)))
    return goesWrong() ? { error: { code: 1, message: 'no line' } } : reply
  }
  host.replies.end = async ({ task }) => {
    const tell = (status: string, more: object) =>
      host.call('flutter_evaluate_plugin', 'statusChanged', { taskId: asMap(task)?.taskId, status, ...more })
    void upTo(1500).then(() => {
      if (goesWrong()) return tell('failure', { errorMsg: 'noise' })
      const result = { overall: 30 + random.below(700) / 10 }
      return tell('success', {
        result: { recordId: `r${random.below(1e9)}`, recordFilePath: '/r.wav', result },
      })
    })
    return true
  }
  host.backend = async (path, body) => {
    await upTo(1500)
    if (goesWrong()) throw new Error('no line')
    const data = server.answer(path, body)
    if (goesWrong()) throw new Error('the receipt is lost')
    return { state: 11, data }
  }
  const switchOff = () => {
    isOn = false
    window.velmoHost = { postMessage() {} }
    return host.store
  }
  return { host, switchOff }
}

beforeEach(() => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  logIn(crypto.randomUUID(), { loginAccount: 'pupil-7' })
})

const seeds = Array.from({ length: 12 }, (_, index) => index + 1)

test.each(seeds)('in any weather each reading is kept, and handed in once (%d)', async seed => {
  const random = createRandom(seed)
  const server = new Server()
  const weather = { isBad: true, isFull: false }
  let phone = switchOn(server, random, weather, new Map())
  let screen = showScreen(new TextHomeworkPage(item, false, true))

  const top = () => screen.view.querySelector('[data-route]:not([inert])')
  const routeName = () => top()?.getAttribute('data-route') ?? ''
  const nameOf = (button: Element) => button.getAttribute('aria-label') ?? button.textContent ?? ''
  const buttons = (names = /./) =>
    [...(top()?.querySelectorAll('button') ?? [])].filter(
      each => !each.disabled && !each.closest('[inert]') && names.test(nameOf(each)),
    )
  const tap = (button: Element | undefined) => {
    if (GlobalLoading.isShowing || screen.navigator.overlay.snapshot.length > 0) return
    button?.dispatchEvent(new Event('pointerdown', { bubbles: true }))
    button?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 }))
  }
  const reopen = () => {
    screen = showScreen(new TextHomeworkPage(item, false, true))
  }

  /** From one moment to the next. What had a score must be on the phone, or with the server. */
  const kill = async () => {
    for (const [name, part] of Object.entries(parts)) {
      const badges = screen.view.querySelectorAll(`[data-route=${name}] article > span`)
      const stored = JSON.parse(String(phone.host.store.get('text_homework_answer_pupil-7_i1') ?? '{}'))[part]
      const isSaved = server.saved.some(({ type }) => (type === 2) === (name === 'TextSentenceReadingPage'))
      if (!isSaved && !weather.isFull)
        expect(Object.keys(stored ?? {}).length).toBeGreaterThanOrEqual(badges.length)
    }
    const store = phone.switchOff()
    screen.navigator.popUntil(route => route === screen.navigator.routes[0])
    await pass(100_000)
    Reflect.get(StringCache, 'unconfirmed').clear()
    Object.assign(FlutterEvaluatePluginV2.shared, { isBusy: false, isEvaluating: false, isStarting: false })
    FlutterEvaluatePluginV2.shared.clearEngineState()
    phone = switchOn(server, random, weather, store)
    reopen()
  }

  for (let step = 0; step < 60; step++) {
    const choice = random.below(30)
    if (choice === 0) await kill()
    else if (choice === 1) void screen.navigator.maybePop()
    else tap(random.of(buttons(choice < 20 ? /录音|完成|继续|提交|确定|重试|开始/ : /./)))
    await pass(random.below(4000))
    if (screen.navigator.routes.length < 2) reopen()
  }

  weather.isBad = false
  await pass(100_000)
  const isDone = () => Object.keys(ways).every(way => server.saved.some(({ type }) => type === Number(way)))
  for (let step = 0; step < 150 && !isDone(); step++) {
    const next = [
      /自动模式/,
      /重试$|^(确定|继续等待)$/,
      /^(去完成|继续作答)$/,
      /正在录音/,
      /^提交|开始/,
      /点击录音/,
    ]
    const open = [...(top()?.querySelectorAll('article') ?? [])].find(
      each => !each.querySelector('article > span'),
    )
    tap(
      next.map(names => buttons(names)[0]).find(Boolean) ??
        open?.querySelector('[aria-label^=第]') ??
        undefined,
    )
    await pass(4000)
    if (screen.navigator.routes.length < 2) reopen()
  }
  expect(isDone(), routeName()).toBe(true)
  expect(server.saved.map(({ recordings }) => recordings)).not.toContain('')
  const handedIn = server.saved.map(({ type, recordings }) => `${type} ${recordings}`)
  expect(handedIn).toEqual([...new Set(handedIn)])
})
