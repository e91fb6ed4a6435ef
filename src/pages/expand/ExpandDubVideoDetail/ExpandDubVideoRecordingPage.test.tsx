import { IDBFactory } from 'fake-indexeddb'
import { afterEach, expect, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { StringCache } from '@/common/cache/StringCache.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { haveFilms } from '@/platform/fixtures/haveFilms.ts'
import type { Reply } from '@/platform/fixtures/TestHost.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { ExpandDubVideoRecordingPage } from './ExpandDubVideoRecordingPage.tsx'

const takesKey = '7_ExpandDubVideoMaterialModel_answerCache-m1'
const storage = {
  endPoint: 'oss.example',
  ossRefreshUrl: 'https://refresh.example',
  bucketConfigs: { mainBucketName: { bucketName: 'main', paths: { dubWorksMedia: 'takes' } } },
}

const take = (overall: number, more: object = {}) => ({
  recordFilePath: '/take.wav',
  result: { overall },
  ...more,
})
const uploaded = { audioUrl: 'https://main.oss.example/take.wav' }

vi.stubGlobal('indexedDB', new IDBFactory())
/** Each dub has a background track that the phone does not know yet. */
let opened = 0

/** Opens the dub of two sentences, with what the phone has kept of it. */
function open(
  kept: object | string | null = null,
  answers: Record<string, Reply> = {},
  task: TaskBadDetailsData | null = null,
) {
  const host = new FakeHost({
    Init: () => storage,
    initSDK: () => true,
    uploadFile: () => ({ data: 'https://main.oss.example/new.wav' }),
    ...answers,
  })
  const text = typeof kept === 'string' ? kept : JSON.stringify(kept)
  if (kept) host.store.set(takesKey, text)
  logIn('7')
  const sentences = ['a', 'b'].map((id, index) => ({
    id,
    originalText: `Sentence ${id}`,
    sectionBeginTime: index * 2,
    sectionEndTime: index * 2 + 2,
  }))
  const json = {
    id: 'm1',
    title: 'Kite',
    sentences,
    backgroundAudioUrl: `https://media.example/${++opened}.mp3`,
  }
  const material = ExpandDubVideoMaterialModel.fromJson(json)
  if (!material) throw new Error('no material')
  const film = new VLPlayVideoItem('/film.mp4', 'file')
  // Takes in the material are those of a dub that was left.
  material.sentences?.[1]?.oralEvaluateTask?.changeTaskStatus(
    new OralEvaluateTaskStatusDataV2('LastScore', take(10)),
  )
  const page = new ExpandDubVideoRecordingPage(ModuleKey.dubPracticeNew, material, film, { task })
  const screen = showScreen(page)
  return {
    ...screen,
    host,
    stored: () => JSON.parse(String(host.store.get(takesKey) ?? '{}')),
    /** What the engine says of a sentence. */
    evaluate: async (
      index: number,
      ...status: ConstructorParameters<typeof OralEvaluateTaskStatusDataV2>
    ) => {
      await screen.shows('预览')
      page.materialModel.sentences?.[index]?.oralEvaluateTask?.changeTaskStatus(
        new OralEvaluateTaskStatusDataV2(...status),
      )
    },
  }
}

afterEach(async () => {
  await new FakeHost().call('flutter_vlBaseMC_plugin', 'clearAuthConfiguration')
  // What a host has not stored is remembered.
  await new StringCache(takesKey).deleteCache()
})

test('a take is on the phone before it is in the storage, and counts also when it does not get there', async () => {
  let answer = (_reply: unknown) => {}
  const reply = new Promise(resolve => {
    answer = resolve
  })
  const page = open(null, { uploadFile: () => reply })
  await page.evaluate(0, 'EvaluateSuccess', take(91.5))
  await page.shows('91.5分')
  await expect.poll(page.stored).toMatchObject({ a: { result: { overall: 91.5 } } })
  answer({ error: { code: 5, message: 'full' } })
  await page.shows('full(5)')
  await page.shows('预览(1/2)')
})

test('without a network the pupil dubs on, and is told so once', async () => {
  const page = open(null, { uploadFile: () => ({ error: { code: 1, message: '网络中断' } }) })
  await page.evaluate(0, 'EvaluateSuccess', take(91.5))
  await page.shows('网络中断(1)\n录音已经在手机里了')
  await page.tap('我知道了')
  await page.hides('网络中断')
  await page.evaluate(1, 'EvaluateSuccess', take(77))
  await expect.poll(() => page.host.callsOf('uploadFile')).toHaveLength(2)
  await page.shows('预览(2/2)')
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(page.view.textContent).not.toContain('网络中断')
})

test('the score of a new take shows once the phone has it', async () => {
  let answer = (_reply: unknown) => {}
  const reply = new Promise(resolve => {
    answer = resolve
  })
  const page = open()
  const { Cache } = page.host.replies
  page.host.replies.Cache = args => (args.cache === 'get' ? Cache?.(args) : reply)
  await page.evaluate(0, 'EvaluateSuccess', take(91.5))
  const isStoring = () =>
    page.host.callsOf('Cache').some(({ key, cache }) => key === takesKey && cache === 'set')
  await expect.poll(isStoring).toBe(true)
  await new Promise(resolve => setTimeout(resolve, 50))
  await page.shows('预览(0/2)')
  expect(page.view.textContent).not.toContain('91.5分')
  answer(true)
  await page.shows('91.5分')
  await page.shows('预览(1/2)')
})

test('what an earlier visit has left is there again, but not over a newer take', async () => {
  const page = open({ a: take(50, uploaded), b: take(60, uploaded) })
  await page.evaluate(1, 'EvaluateSuccess', take(77))
  await page.shows('50.0分')
  await page.shows('77.0分')
  await page.shows('预览(2/2)')
})

test('a stored dub that cannot be read is reported, and the pupil goes on without it', async () => {
  const page = open('[1]')
  await expect.poll(() => page.host.callsOf('reportError')).toMatchObject([{ errorCode: '21000' }])
  await page.shows('预览(0/2)')
})

test('a phone that is too busy to give the takes loses none', async () => {
  let isBusy = true
  const page = open({ a: take(50, uploaded) })
  const { Cache } = page.host.replies
  page.host.replies.Cache = args => {
    if (isBusy && args.key === takesKey && args.cache === 'get') throw new Error('busy')
    return Cache?.(args)
  }
  await page.evaluate(1, 'EvaluateSuccess', take(77))
  await page.shows('77.0分')
  await expect.poll(() => page.host.callsOf('reportError')).not.toEqual([])
  expect(page.stored()).toMatchObject({ a: { result: { overall: 50 } } })
  isBusy = false
  await page.shows('50.0分')
  await page.shows('预览(2/2)')
  await expect.poll(() => Object.keys(page.stored())).toEqual(['a', 'b'])
})

test('a dub that the server has taken without a word is not offered again, and keeps its recordings', async () => {
  const page = open()
  page.navigator.pop()
  const files = { itemId: 'x', ossURLs: [uploaded.audioUrl] }
  const again = open({ a: take(50, uploaded) }, { ossFileClear: () => ({ data: files }) })
  again.host.store.set(`${takesKey}-sent`, 'https://x/1')
  const works = { pageContents: [{ id: 'w1', infoUrl: 'https://x/1' }] }
  again.host.backend = () => ({ state: 11, data: works })
  await expect.poll(() => again.host.toasts).toEqual(['上次的配音已经上传成功，现在是新的配音哦~'])
  await expect.poll(() => again.host.store.has(takesKey)).toBe(false)
  expect(again.view.textContent).toContain('预览(0/2)')
  await expect.poll(() => again.host.callsOf('ossFileClear').at(-1)).toMatchObject({ action: 'remove' })
  expect(again.host.callsOf('reportEvent')).toEqual([])
})

test.each([
  ['is not dubbed again', '1', '上次的配音已经提交成功，当前作业不允许重复作答哦~'],
  ['is dubbed again once it was sent back', '0', '上次的配音已经上传成功，现在是新的配音哦~'],
])('homework with a single attempt that the server has taken without a word %s', async (_, status, toast) => {
  const task = TaskBadDetailsData.fromJson({ id: 'i1', status: '0', answerTimes: 2 })
  const page = open(null, {}, task)
  page.host.store.set(`${takesKey}-i1-sent`, 'https://x/1')
  const answer = { infoUrl: 'https://x/1', score: 80, totalScore: 100 }
  page.host.backend = path => ({
    state: 11,
    data: path.endsWith('getSimpleHomeworkItem') ? { id: 'i1', status } : answer,
  })
  await expect.poll(() => page.host.toasts).toEqual([toast])
  const isOpen = () => page.navigator.current?.settings.name === 'ExpandDubVideoRecordingPage'
  await expect.poll(isOpen).toBe(status === '0')
})

test('the clip that plays when a card opens does not sound into a recording', async () => {
  const page = open(null, { authorityRecord: () => true, start: () => true })
  await page.tap('点击录音')
  await expect.poll(() => page.host.callsOf('start').length).toBe(1)
  await page.shows('00:00')
  await new Promise(resolve => setTimeout(resolve, 400))
  await page.shows('00:00')
  expect(page.button('点击录音')).toBeUndefined()
})

test('a take of an earlier visit that comes late leaves the film silent for a recording', async () => {
  haveFilms()
  const volumes = vi.spyOn(HTMLMediaElement.prototype, 'volume', 'set')
  let answer = () => {}
  const found = new Promise<void>(resolve => {
    answer = resolve
  })
  const page = open({ b: take(60, uploaded) }, { authorityRecord: () => true, start: () => true })
  const { Cache } = page.host.replies
  page.host.replies.Cache = async args => {
    if (args.key === takesKey) await found
    return Cache?.(args)
  }
  await page.tap('点击录音')
  await expect.poll(() => page.host.callsOf('start').length).toBe(1)
  answer()
  await page.shows('预览(1/2)')
  expect(volumes.mock.lastCall).toEqual([0])
})

test('a take that cannot be heard says so, once', async () => {
  FakeSound.install()
  haveFilms()
  vi.spyOn(FakeSound.prototype, 'play').mockRejectedValue(new Error('no line'))
  const page = open({ a: take(80, uploaded) })
  await expect.poll(() => page.button('我的录音')?.disabled).toBe(false)
  await page.tap('我的录音')
  await expect.poll(() => page.host.toasts).toEqual(['播放失败，请重试'])
})

test('a full phone promises no pupil to keep the takes', async () => {
  const page = open()
  const { Cache } = page.host.replies
  page.host.replies.Cache = args => (args.cache === 'get' ? Cache?.(args) : false)
  await page.evaluate(0, 'EvaluateSuccess', take(77))
  await page.shows('答案没能保存到手机')
  await page.tap('我知道了')
  await page.navigator.maybePop()
  await page.shows('退出后，本次的作答记录会丢失')
})

test.each([
  ['fails', { status: 'failure', errorMsg: '没有录到声音' }],
  ['is cancelled', { status: 'cancel' }],
])('a second try that %s costs neither the take before it nor the word of the server', async (_name, end) => {
  const kept = { a: take(50, uploaded), b: take(60, uploaded) }
  const page = open(kept, { authorityRecord: () => true, start: () => true })
  await page.shows('预览(2/2)')
  await page.tap('点击录音')
  await expect.poll(() => page.host.callsOf('start').length).toBe(1)
  const tell = (status: object) =>
    page.host.call('flutter_evaluate_plugin', 'statusChanged', { taskId: 'a', ...status })
  await tell({ status: 'recording', volume: 40 })
  // Another take has only now reached the storage.
  await page.evaluate(1, 'EvaluateSuccess', take(77))
  await expect
    .poll(page.stored)
    .toMatchObject({ a: { result: { overall: 50 } }, b: { result: { overall: 77 } } })
  page.host.store.set(`${takesKey}-sent`, 'https://x/1')
  await tell(end)
  await page.shows('预览(2/2)')
  await page.shows('50.0分')
  expect(page.host.store.has(`${takesKey}-sent`)).toBe(true)
})

test('a double tap on a closed sentence opens it, and records nothing over its take', async () => {
  const page = open(
    { a: take(50, uploaded), b: take(60, uploaded) },
    { authorityRecord: () => true, start: () => true },
  )
  const touch = async (name: string) => {
    await expect.poll(() => page.view.querySelector('[data-moving]')).toBeNull()
    const button = page.button(name)
    button?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
    button?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 }))
  }
  await page.shows('预览(2/2)')
  await touch('2/2Sentence b')
  await expect.poll(() => page.button('1/2Sentence a')).toBeTruthy()
  await touch('点击录音')
  // A film that does not load holds up a recording for a second.
  await new Promise(resolve => setTimeout(resolve, 1300))
  expect(page.host.callsOf('start')).toEqual([])
  await touch('点击录音')
  await expect.poll(() => page.host.callsOf('start').length).toBe(1)
})

test('an incomplete dub leads to the sentence that is missing', async () => {
  const page = open({ a: take(50, uploaded) })
  await page.shows('预览(1/2)')
  await page.tap('预览(1/2)')
  await expect.poll(() => page.host.toasts).toContain('请完成全部练习哦~')
  expect(page.view.querySelector('[aria-current=true]')?.textContent).toContain('Sentence b')
})

const refusal = (code: number, message: string) => () => ({ error: { code, message } })

test.each<[string, Record<string, Reply>, string, string]>([
  ['a host that cannot mix', { 'audioClip.mergeAndStitching': refusal(9, 'busy') }, 'sound', 'busy(9)'],
  ['a storage that refuses the dub', { uploadFile: refusal(5, 'full') }, 'sound', 'full(5)'],
  ['a missing background track', {}, '', '背景音频缺失，无法继续拼接音频'],
])('%s costs no take', async (_name, answers, track, text) => {
  const page = open(
    { a: take(50, uploaded), b: take(60, uploaded) },
    { 'audioClip.mergeAndStitching': () => ({ data: '/mixed.wav' }), ...answers },
  )
  const { request } = page.host.replies
  page.host.replies.request = args =>
    args.method === 'GET' ? { status: 200, headers: {}, body: btoa(track) } : request?.(args)
  await page.shows('预览(2/2)')
  await page.tap('预览(2/2)')
  await expect.poll(() => [page.view.textContent, ...page.host.toasts].join()).toContain(text)
  await page.shows('预览(2/2)')
  expect(Object.keys(page.stored())).toEqual(['a', 'b'])
})

test('a take that only the speech engine holds gets into the storage before the mix', async () => {
  const page = open(
    { a: take(50, uploaded) },
    { 'audioClip.mergeAndStitching': () => ({ data: '/mixed.wav' }) },
  )
  page.host.replies.request = () => ({ status: 200, headers: {}, body: btoa('sound') })
  const { uploadFile } = page.host.replies
  page.host.replies.uploadFile = () => ({ error: { code: 1, message: '网络中断' } })
  await page.evaluate(1, 'EvaluateSuccess', take(60, { audioUrl: 'https://engine.example/b.wav' }))
  await page.tap('我知道了')
  Object.assign(page.host.replies, { uploadFile })
  await page.tap('预览(2/2)')
  await expect.poll(() => page.navigator.current?.settings.name).toBe('ExpandDubVideoReviewPage')
  const files = page.host.callsOf('uploadFile').map(({ filePath }) => filePath)
  expect(files).toEqual(['/take.wav', '/take.wav', '/mixed.wav'])
})

test('nobody has to wait for a dub that takes long, and who comes back to it finds it', async () => {
  let answer = (_reply: unknown) => {}
  const mixed = new Promise(resolve => {
    answer = resolve
  })
  const kept = { a: take(50, uploaded), b: take(60, uploaded) }
  const page = open(kept, { 'audioClip.mergeAndStitching': () => mixed })
  page.host.replies.request = () => ({ status: 200, headers: {}, body: btoa('sound') })
  const mixes = () => page.host.callsOf('audioClip.mergeAndStitching').length
  await page.tap('预览(2/2)')
  await expect.poll(mixes).toBe(1)
  await page.navigator.maybePop()
  await expect.poll(() => page.host.toasts).toContain('已停止合成，你的录音都还在哦~')
  await page.navigator.maybePop()
  await page.shows('是否确定退出')
  await page.tap('取消')
  await page.tap('预览(2/2)')
  answer({ data: '/mixed.wav' })
  await expect.poll(() => page.navigator.current?.settings.name).toBe('ExpandDubVideoReviewPage')
  expect(mixes()).toBe(1)
})

test('the way back asks as soon as there is a take, and keeps the time', async () => {
  const page = open({ a: take(50, uploaded) })
  await page.shows('预览(1/2)')
  await page.navigator.maybePop()
  await page.shows('是否确定退出')
  await page.tap('确定')
  await expect.poll(() => page.navigator.routes.length).toBe(1)
  expect(page.host.store.has('VLTimer_allTimerCache')).toBe(true)
})
