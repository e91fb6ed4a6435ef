import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { ListenReadMaterialDetailsModel } from '@/pages/walkman/model/ListenReadMaterialDetailsModel.ts'
import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TextAnswerCacheModel } from './cache/TextAnswerCacheModel.ts'
import { Paragraphs } from './model/Paragraphs.ts'
import { ReadingData } from './model/ReadingData.ts'
import { Sentences } from './model/Sentences.ts'
import type { TextPracticePage } from './run/TextPracticePage.ts'
import { TextParagraphReadingPage } from './TextParagraphReadingPage.tsx'
import { TextReadingPage } from './TextReadingPage.tsx'
import { TextSentenceReadingPage } from './TextSentenceReadingPage.tsx'
import { TextSentenceRecitePage } from './TextSentenceRecitePage.tsx'
import { TextWordReadingPage } from './TextWordReadingPage.ts'

const text = ReadingData.fromJson({ id: 'T1', materialType: 4, audioUrl: 'http://a/t.mp3' })
const sentence = (id: string, more = {}) =>
  Sentences.fromJson({ id, originalText: `This is ${id}.`, ...more })
const course = new CourseTaskDetailsItem({ id: 'c1', appCourseTaskId: 'ct', flag: 24 })

const read = (score: number, words: object[] = []) => ({
  score,
  audioUrl: 'http://oss.example/a.wav',
  ext: { result: { overall: score, details: words } },
})

let host: SpeechHost

beforeEach(() => {
  host = new SpeechHost()
  logIn('7')
})

const kept = () =>
  TextAnswerCacheModel.fromJson({
    textParagraph: { p1: read(80), p2: read(91), p3: read(75.4), gone: read(0) },
    textSentenceReading: { A: read(80.5, [{ char: 'kite', score: 40 }]), B: read(91), gone: read(10) },
    textSentenceRecite: { A: read(80.5), B: read(91) },
    textWordReading: [{ wordId: 'w1', wordName: 'kite', score: 73.4, audioUrl: null }],
    textSentenceReadingTime: 50,
  })

type Complete = [name: string, open: () => TextPracticePage, path: string, body: object, document: object]

const homework = '/apiv2/student/answer/saveHomeworkAnswer'
const t = { clazzId: '3', itemId: 'i1', userId: '7', totalScore: 100 }
const unread = { seen: { evaluatingType: 0 }, speaker: { originalText: '“[Tom:/]' } }
const sentences = () => [
  ...['A', 'B', 'A'].map(id => sentence(id)),
  ...Object.entries(unread).map(([id, more]) => sentence(id, more)),
]
const sentenceList = [{ score: 80.5 }, { score: 91 }]

const complete: Complete[] = [
  [
    'paragraphs',
    () =>
      new TextParagraphReadingPage(
        ['p1', 'p2', 'p3'].map(id => Paragraphs.fromJson({ id, originalText: 'Hi!' })),
        { itemId: 'i1', answerCacheModel: kept() },
      ),
    homework,
    { homeworkFlag: 24, t: { ...t, readingPracticeType: 1, score: 82.1 } },
    { p1: { score: 80 }, p2: { score: 91 }, p3: { score: 75.4 } },
  ],
  [
    'sentences that are followed, one of them twice and two that are only seen',
    () =>
      new TextSentenceReadingPage(sentences(), { textModel: text, itemId: 'i1', answerCacheModel: kept() }),
    homework,
    { homeworkFlag: 24, t: { ...t, readingPracticeType: 2, score: 85.8, wasteTime: 50 } },
    { score: 85.8, materialId: 'T1', materialType: 4, sentenceList },
  ],
  [
    'sentences of the listening player',
    () =>
      new TextSentenceReadingPage(sentences(), {
        materialDetailsModel: ListenReadMaterialDetailsModel.fromJson({ id: 'M1' }),
        homeworkType: HomeworkType.walkManPractice,
        itemId: 'i1',
        answerCacheModel: kept(),
      }),
    homework,
    { homeworkFlag: 30, t: { ...t, materialId: 'M1', materialCategory: 3, score: 85.8 } },
    { score: 85.8, materialId: null, materialType: null, sentenceList },
  ],
  [
    'sentences by heart, in a course',
    () => new TextSentenceRecitePage(text, sentences(), { courseTask: course, answerCacheModel: kept() }),
    '/apiv2/student/appCourseAnswer/saveAnswer',
    {
      flag: 24,
      t: { appCourseTaskItemId: 'c1', appCourseTaskId: 'ct', totalScore: 100, readingPracticeType: 5 },
    },
    { score: 85.8, sentenceList },
  ],
  [
    'words',
    () =>
      new TextWordReadingPage([WordDetailsModel.fromJson({ id: 'w1', name: 'kite' })], {
        itemId: 'i1',
        answerCacheModel: kept(),
      }),
    homework,
    { homeworkFlag: 24, t: { ...t, readingPracticeType: 7, score: 73.4 } },
    [{ wordId: 'w1', wordName: 'kite', score: 73.4 }],
  ],
]

test.each(complete)('a complete homework is handed in at once: %s', async (_, open, path, body, document) => {
  const sent: object[] = []
  host.backend = (...request) => {
    sent.push(request)
    return { state: 11 }
  }
  const { closed } = showScreen(open())
  expect(await closed).toMatchObject({ refreshData: true })
  expect(sent).toMatchObject([[path, body]])
  expect(host.documents).toMatchObject([document])
  expect(host.documents[0]).not.toHaveProperty('gone')
})

test.each([
  ['that arrived', async () => 85.8, 1],
  ['that never arrived', async () => 60, 2],
  ['of which the server cannot tell', () => Promise.reject(new TypeError('odd')), 2],
])('answers without a receipt, %s, are handed in once, now or at a later visit', async (_, ask, count) => {
  const saves: string[] = []
  host.backend = path => {
    saves.push(path)
    return saves.length % 2 === 1 ? new Error('no line') : { state: 11 }
  }
  const answerCacheModel = kept()
  const visit = (earlier: number | null) => {
    const options = { textModel: text, itemId: 'i1', answerCacheModel, known: { earlier, ask } }
    return showScreen(new TextSentenceReadingPage(sentences(), options))
  }
  const first = visit(60)
  await first.tap('取消')
  await first.closed
  await expect.poll(() => host.store.get('WordErrorCache_7_i1')).toContain('kite')
  // The list of practices has been loaded anew.
  const earlier = await ask().catch(() => 60)
  expect(await visit(earlier).closed).toMatchObject({ refreshData: true })
  expect(saves).toHaveLength(count)

  saves.length = 0
  Object.assign(answerCacheModel, kept())
  const again = visit(60)
  await again.tap('确定')
  expect(await again.closed).toMatchObject({ refreshData: true })
  expect(saves).toHaveLength(count)
})

const open = (more: Sentences[] = []) =>
  showScreen(
    new TextSentenceReadingPage([sentence('A'), sentence('B'), ...more], {
      textModel: text,
      itemId: 'i1',
      answerCacheModel: TextAnswerCacheModel.fromJson({ textSentenceReading: { A: read(95) } }),
    }),
  )

const stored = () => JSON.parse(String(host.store.get('text_homework_answer_pupil-7_i1'))).textSentenceReading

test('a try that comes to nothing leaves the score before it', async () => {
  const run = open()
  await run.tap('第1/2句')
  await run.tap('重新录音')
  await host.score(null)
  await run.shows('没有录到声音')
  await run.tap('确定')
  await run.shows('提交（已读：1句）')
  await expect.poll(() => run.button('我的录音')?.hasAttribute('disabled')).toBe(false)
  expect(run.view.textContent).toContain('95.0')
})

test('no score shows before the phone has it', async () => {
  const run = open()
  const { Cache } = host.replies
  let store = () => {}
  const isStored = new Promise<void>(resolve => {
    store = resolve
  })
  host.replies.Cache = async args => {
    if (args.cache === 'set') await isStored
    return Cache?.(args)
  }
  await run.tap('点击录音')
  await host.score({ overall: 70 })
  await expect.poll(() => host.callsOf('Cache').some(({ cache }) => cache === 'set')).toBe(true)
  await run.tap('译文')
  await run.shows('提交（已读：1句）')
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(run.view.textContent).not.toContain('70.0')
  store()
  await run.shows('提交（已读：2句）')
})

test('a sentence counts as read once its recording is safe, and all are handed in once', async () => {
  const run = open()
  let isOnline = false
  const { uploadFile } = host.replies
  host.replies.uploadFile = args =>
    isOnline ? uploadFile?.(args) : { error: { code: 1, message: 'no line' } }
  await run.tap('点击录音')
  await host.score({ overall: 62.25, details: [{ char: 'is', score: 40 }] })
  await run.shows('上传答案失败')
  await run.shows('提交（已读：1句）')
  isOnline = true
  await run.tap('重试')
  await run.shows('提交（已读：2句）')
  await expect
    .poll(stored)
    .toMatchObject({ A: { score: 95 }, B: { score: 62.3, audioUrl: 'http://oss.example/7/r1' } })
  const requests: string[] = []
  host.backend = path => {
    requests.push(path)
    return { state: 11 }
  }
  // Of what was uploaded only the answers' own recordings stay.
  host.replies.ossFileClear = () => ({
    data: { itemId: 'i1', ossURLs: ['http://oss.example/7/r1', 'unused'] },
  })
  const submit = run.button('提交（已读：2句）')
  submit?.click()
  submit?.click()
  expect(await run.closed).toMatchObject({ refreshData: true, refreshCache: true })
  expect(requests).toEqual([homework])
  await expect.poll(stored).toBeNull()
  await expect
    .poll(() => host.callsOf('reportEvent'))
    .toContainEqual(expect.objectContaining({ logContent: 'unused' }))
  const errors = () => JSON.parse(String(host.store.get('WordErrorCache_7_i1')))
  await expect.poll(() => errors().data.falliblePoints.words).toEqual(['is'])
})

test.each([
  ['homework', { itemId: 'i1', answerCacheModel: new TextAnswerCacheModel() }],
  ['free practice', {}],
])('a phone without room holds nobody back: %s', async (_, options) => {
  host.replies.Cache = host.replies.AnswerData = ({ cache, type }) =>
    cache === 'get' || type === 'select' ? null : false
  host.backend = () => ({ state: 11 })
  const run = showScreen(
    new TextSentenceReadingPage([sentence('A'), sentence('B')], { textModel: text, ...options }),
  )
  await run.tap('点击录音')
  await host.score({ overall: 70 })
  await run.shows('存储空间不足')
  await run.tap('继续作答')
  await run.shows('提交（已读：1句）')
  await run.tap('返回')
  await run.shows('退出后，本次的作答记录会丢失')
  await run.tap('取消')
  await run.tap('第2/2句')
  await run.tap('点击录音')
  await host.score({ overall: 90 })
  await run.tap('提交（已读：2句）')
  expect(await run.closed).toMatchObject({ refreshData: true })
  expect(host.documents).toMatchObject([{ score: 80 }])
})

test('in automatic mode the app records after the model, and goes on to the next open sentence', async () => {
  const run = open([sentence('C')])
  await run.shows('第3/3句')
  await run.tap('手动模式')
  await run.tap('跟读')
  await run.tap('返回')
  await new Promise(resolve => setTimeout(resolve, 500))
  expect(host.callsOf('start')).toHaveLength(0)
  await run.tap('取消')
  await expect.poll(() => host.callsOf('start')).toHaveLength(1)
  // Behind another app it waits for the pupil.
  const show = (state: DocumentVisibilityState) => {
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  show('hidden')
  await host.score({ overall: 70 })
  await run.shows('提交（已读：2句）')
  await new Promise(resolve => setTimeout(resolve, 500))
  expect(host.callsOf('start')).toHaveLength(1)
  show('visible')
  await host.score({ overall: 80 })
  await run.shows('提交（已读：3句）')
  expect(stored()).toMatchObject({ B: { score: 70 }, C: { score: 80 } })
})

test('in automatic mode a sentence that is read again waits while one of its words is looked up', async () => {
  host.backend = () => ({ state: 11, data: { id: 'w1', name: 'kite' } })
  const ext = read(95, [{ char: 'kite', score: 95 }])
  const run = showScreen(
    new TextSentenceReadingPage([sentence('kite'), sentence('B')], {
      textModel: text,
      itemId: 'i1',
      answerCacheModel: TextAnswerCacheModel.fromJson({ textSentenceReading: { kite: ext } }),
    }),
  )
  await run.tap('第1/2句')
  await run.tap('手动模式')
  await run.tap('跟读')
  const words = [...run.view.querySelectorAll<HTMLElement>('[role=button]')]
  words.find(each => each.textContent === 'kite')?.click()
  await run.shows('单词详情')
  await new Promise(resolve => setTimeout(resolve, 500))
  expect(host.callsOf('start')).toHaveLength(0)
  run.navigator.pop()
  await host.score({ overall: 70 })
  await run.shows('70.0')
})

test('the model waits for a microphone that gets ready for the sentence, but not for one that was given up', async () => {
  FakeSound.install()
  host.backend = () => ({ state: 11, data: { id: 'w1', name: 'kite' } })
  const starts: (() => void)[] = []
  host.replies.start = () => new Promise(resolve => starts.push(() => resolve(true)))
  const ext = read(95, [{ char: 'kite', score: 95 }])
  const run = showScreen(
    new TextSentenceReadingPage([sentence('kite', { audioUrl: 'http://a/kite.mp3' }), sentence('B')], {
      textModel: text,
      itemId: 'i1',
      answerCacheModel: TextAnswerCacheModel.fromJson({ textSentenceReading: { kite: ext } }),
    }),
  )
  await run.tap('第1/2句')
  await run.tap('重新录音')
  await expect.poll(() => starts).toHaveLength(1)
  // The controls take one tap a second.
  await new Promise(resolve => setTimeout(resolve, 1000))
  await run.tap('播放原音')
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(VLAudioPlayer.isPlaying).toBe(false)
  starts[0]?.()
  await run.shows('正在录音')
  await host.score({ overall: 70, details: [{ char: 'kite', score: 70 }] })
  await run.shows('70.0')
  await run.tap('手动模式')
  const words = [...run.view.querySelectorAll<HTMLElement>('[role=button]')]
  words.find(each => each.textContent === 'kite')?.click()
  await run.tap('点击录音')
  await expect.poll(() => starts).toHaveLength(2)
  run.navigator.pop()
  await expect.poll(() => VLAudioPlayer.isPlaying).toBe(true)
  starts[1]?.()
  await expect.poll(() => host.callsOf('cancel')).toHaveLength(1)
})

test('outside homework the phone keeps each answer until all are saved', async () => {
  const kept = new Map<unknown, unknown>([['TheText_Sentence_7_5-T1-A', read(88).ext]])
  host.replies.AnswerData = ({ type, answerId, data }) => {
    if (type === 'select') return { data: kept.get(answerId) ?? null }
    if (data) kept.set(answerId, data)
    else kept.delete(answerId)
    return { data: true }
  }
  const sent: object[] = []
  host.backend = (...request) => {
    sent.push(request)
    return { state: 11 }
  }
  const run = showScreen(new TextSentenceRecitePage(text, [sentence('A'), sentence('B')], {}))
  await run.tap('开始背诵')
  await run.shows('提交（已背：1句）')
  await run.tap('点击录音')
  await host.score({ overall: 60 })
  await run.shows('提交（已背：2句）')
  expect([...kept.keys()]).toEqual(['TheText_Sentence_7_5-T1-A', 'TheText_Sentence_7_5-T1-B'])
  await run.tap('提交（已背：2句）')
  await run.closed
  const answer = { userId: '7', score: 74, readingPracticeType: 5, materialId: 'T1', materialType: 4 }
  expect(sent).toMatchObject([
    ['/apiv2/student/answer/saveAnswer', { materialTypeId: 'content.material.newReading', t: answer }],
  ])
  await expect.poll(() => kept.size).toBe(0)
})

test('what is stored while another pupil logs in stays with whoever has read it', async () => {
  const run = showScreen(new TextSentenceRecitePage(text, [sentence('A')], {}))
  await run.tap('开始背诵')
  await run.tap('点击录音')
  let store = () => {}
  host.replies.uploadFile = () =>
    new Promise(resolve => {
      store = () => resolve({ data: 'http://oss.example/a.wav' })
    })
  await host.score({ overall: 60 })
  await expect.poll(() => host.callsOf('uploadFile')).toHaveLength(1)
  logIn('8')
  store()
  await run.closed
  const stored = () => host.callsOf('AnswerData').filter(({ type }) => type === 'save')
  await expect.poll(stored).toMatchObject([{ answerId: 'TheText_Sentence_7_5-T1-A' }])
})

test('a whole text that was read waits on the phone until it is handed in', async () => {
  const open = () => showScreen(new TextReadingPage(ReadingData.fromJson({ id: 'T1', originalText: 'Hi!' })))
  const first = open()
  await first.tap('点击录音')
  await host.score({ overall: 85 })
  await first.shows('85.0')
  // A classmate borrows the phone.
  logIn('8')
  await open().shows('点击录音')
  logIn('7')
  // The app is closed, and opened again.
  const second = open()
  await second.shows('85.0')
  host.backend = () => ({ state: 11 })
  await second.tap('返回')
  expect(await second.closed).toMatchObject({ refreshData: true })
  expect(host.documents).toMatchObject([[{ score: '85.0' }]])
  const third = open()
  await third.shows('点击录音')
  expect(third.view.textContent).not.toContain('85.0')
})

/** The control takes one tap a second. */
const readAgain = ({ button }: ReturnType<typeof showScreen>) =>
  expect
    .poll(() => {
      button('重新录音')?.click()
      return host.callsOf('start').length
    })
    .toBe(2)

test('the answers to a long text, some 200 kB, get through a slow line', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  host.backend = () => ({ state: 11 })
  const { uploadData } = host.replies
  host.replies.uploadData = args => new Promise(resolve => setTimeout(resolve, 30_000, uploadData?.(args)))
  const A = read(80, [{ char: 'kite'.repeat(50_000), score: 90 }])
  const answerCacheModel = TextAnswerCacheModel.fromJson({ textSentenceReading: { A } })
  showScreen(new TextSentenceReadingPage([sentence('A')], { itemId: 'i1', answerCacheModel }))
  await vi.advanceTimersByTimeAsync(40_000)
  expect(host.documents).toHaveLength(1)
  expect(host.bodiesOf(homework)).toHaveLength(1)
})

test('the way on from a page waits for a reading that is under way', async () => {
  const paragraph = Paragraphs.fromJson({ id: 'p1', originalText: 'Hi!' })
  const run = showScreen(
    new TextParagraphReadingPage([paragraph], { itemId: 'i1', answerCacheModel: new TextAnswerCacheModel() }),
  )
  await run.tap('点击录音')
  await host.score({ overall: 60 })
  await run.shows('左滑完成练习 ›')
  await readAgain(run)
  await run.tap('左滑完成练习 ›')
  expect(host.toasts).toEqual(['评测中'])
  await host.score({ overall: 90 })
  await run.shows('90.0')
  await run.tap('左滑完成练习 ›')
  await run.closed
  expect(host.documents).toMatchObject([{ p1: { score: 90 } }])
})

test('who does not wait for the second reading of a whole text to be saved hands in the first', async () => {
  host.backend = () => ({ state: 11 })
  const whole = ReadingData.fromJson({ id: 'T1', originalText: 'Hi!' })
  const run = showScreen(new TextReadingPage(whole))
  await run.tap('点击录音')
  await host.score({ overall: 85 })
  await run.shows('85.0')
  host.replies.uploadFile = () => new Promise(() => {})
  await readAgain(run)
  await host.score({ overall: 50 })
  await expect.poll(() => host.callsOf('uploadFile')).toHaveLength(2)
  await run.tap('返回')
  await run.tap('退出')
  expect(await run.closed).toMatchObject({ refreshData: true })
  expect(host.documents).toMatchObject([[{ score: '85.0' }]])
})

test('a text with nothing to read closes, and says why', async () => {
  const empty = [sentence('seen', { evaluatingType: 0 }), Sentences.fromJson({ id: 'A', originalText: '' })]
  const { closed } = showScreen(new TextSentenceReadingPage(empty, { textModel: text }))
  await closed
  expect(host.toasts).toEqual(['没有可做题的数据'])
})
