import { afterEach, beforeAll, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { OralEvaluatedQuestionItemsV2 } from '@/common/evaluate/OralEvaluatedQuestionItemsV2.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { haveFilms } from '@/platform/fixtures/haveFilms.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { dubDestinations } from '../dubDestinations.ts'
import { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { DubDraft } from './DubDraft.ts'
import { ExpandDubVideoReviewPage } from './ExpandDubVideoReviewPage.tsx'

const folders = ['dubWorks', 'dubWorksMedia', 'dubHomeworkInfo', 'dubHomeworkMedia']
const storage = (kinds: readonly string[]) => ({
  endPoint: 'oss.example',
  ossRefreshUrl: 'https://refresh.example',
  bucketConfigs: {
    mainBucketName: { bucketName: 'main', paths: Object.fromEntries(kinds.map(kind => [kind, kind])) },
    answerInfoBucketName: { bucketName: 'info' },
  },
})

const homework = new TaskBadDetailsData({ id: 'h1', status: '0', category: 1 })
const takesKey = '7_ExpandDubVideoMaterialModel_answerCache-m1'
const dubUrl = 'https://main.oss.example/dubHomeworkMedia/dub.wav'
const takeUrl = (id: string) => `https://main.oss.example/dubHomeworkMedia/${id}.wav`

const take = (id: string, overall: number) => ({
  audioUrl: takeUrl(id),
  result: {
    overall,
    wavetime: 1500,
    details: [{ char: 'kite', score: overall }],
    statics: [{ char: 'ay', score: overall }],
  },
})

/** Shows a dub of two sentences. The server answers each path as the test says, or accepts. */
function open({
  task = null as TaskBadDetailsData | null,
  scores = [87.25, 90] as (number | null)[],
  kinds = folders,
  server = {} as Record<string, () => unknown>,
} = {}) {
  let uploads = 0
  const host = new FakeHost({
    Init: () => storage(kinds),
    uploadData: () => ({ data: `https://main.oss.example/document-${++uploads}` }),
    copyObject: ({ targetObject }) => ({ data: `https://main.oss.example/copies${targetObject}` }),
  })
  host.backend = path => {
    const name = path.split('/').at(-1) ?? ''
    const reply = server[name]?.()
    if (reply instanceof Error) throw reply
    return reply ?? { state: 11, data: { id: 'w1' } }
  }
  logIn('7', { realName: '小雨' })
  const sentences = ['a', 'b'].map(id => ({ id, originalText: 'Hi', sectionBeginTime: 0, sectionEndTime: 2 }))
  const material = ExpandDubVideoMaterialModel.fromJson({ id: 'm1', title: 'Kite', sentences })
  if (!material) throw new Error('no material')
  const questionItems = new OralEvaluatedQuestionItemsV2(material.sentences ?? [])
  const results = ['a', 'b'].flatMap((id, index) => {
    const score = scores[index]
    return typeof score === 'number' ? [[id, take(id, score)]] : []
  })
  questionItems.setLastScore(Object.fromEntries(results))
  const draft = new DubDraft(material, { homeworkItemId: task?.id ?? null })
  void draft.save(questionItems)
  const videoItem = new VLPlayVideoItem('/film.mp4', 'file')
  const page = new ExpandDubVideoReviewPage(
    ModuleKey.dubPracticeNew,
    { materialModel: material, videoItem, mergedAudioUrl: dubUrl, questionItems },
    { locked: false, task, wasteTime: 42, draft },
  )
  return { ...showScreen(page), host }
}

beforeAll(() => {
  // The page of a work can't be loaded here: the screen says that it is saved, and closes.
  const load = async () => null
  Object.assign(dubDestinations, { publishedWork: () => load, unpublishedWork: () => load })
})

afterEach(async () => {
  await new FakeHost().call('flutter_vlBaseMC_plugin', 'clearAuthConfiguration')
})

test('two taps save one work, with its score to one decimal, and the phone forgets the takes', async () => {
  const { tap, button, host } = open()
  await expect.poll(() => host.store.has(takesKey)).toBe(true)
  await tap('保存作品并发布')
  button('保存作品并发布')?.click()
  button('仅保存作品')?.click()
  await expect.poll(() => host.toasts).toContain('保存成功')
  expect(host.bodiesOf('add')).toMatchObject([
    { studentId: '7', studentName: '小雨', materialId: 'm1', score: 88.6, totalScore: 100, publish: 1 },
  ])
  const document = JSON.parse(String(host.callsOf('uploadData')[0]?.data))
  expect(document).toMatchObject({
    audioURL: dubUrl,
    duration: 4,
    sentenceLibs: [{ sentenceId: 'a', audioURL: takeUrl('a'), duration: 1.5 }, { sentenceId: 'b' }],
  })
  expect([...host.store.keys()].filter(key => key.startsWith(takesKey))).toEqual([])
})

test('a refused dub keeps its takes and can be saved again', async () => {
  let isOpen = false
  const server = { add: () => (isOpen ? null : { state: 30, note: '请稍后再试' }) }
  const { tap, host } = open({ server })
  await tap('仅保存作品')
  await expect.poll(() => host.toasts).toEqual(['请稍后再试'])
  expect(host.store.has(takesKey)).toBe(true)
  isOpen = true
  await tap('仅保存作品')
  await expect.poll(() => host.toasts).toContain('保存成功')
  expect(host.bodiesOf('add').map(body => body?.publish)).toEqual([0, 0])
})

test('a work whose reply was lost is found again, and not saved twice', async () => {
  let works: unknown = { state: 30, note: '维护中' }
  const server = { add: () => new Error('offline'), selectPageByStudent: () => works }
  const { tap, host } = open({ server })
  await tap('保存作品并发布')
  await expect.poll(() => host.toasts).toContain('网络开了小差~')
  await tap('保存作品并发布')
  await expect.poll(() => host.toasts).toContain('维护中')
  const pageContents = [{}, { id: 'w1', infoUrl: 'https://main.oss.example/document-1' }]
  works = { state: 11, data: { pageContents } }
  await tap('保存作品并发布')
  await expect.poll(() => host.toasts).toContain('保存成功')
  expect(host.bodiesOf('add')).toHaveLength(1)
  expect(host.store.has(takesKey)).toBe(false)
})

test.each([
  ['仅保存作品', '保存作品并发布', 0, 1, null],
  ['保存作品并发布', '仅保存作品', 1, 0, '作品刚才已经保存并发布了'],
])(
  'after the lost reply to “%s” the pupil gets what “%s” says, or hears why not',
  async (first, second, publish, published, reason) => {
    const works = (wanted: unknown) => ({
      state: 11,
      data: {
        pageContents:
          wanted === publish ? [{ id: 'w1', infoUrl: 'https://main.oss.example/document-1' }] : [],
      },
    })
    const lists = [works(1), works(0)]
    const server = { add: () => new Error('offline'), selectPageByStudent: () => lists.shift() }
    const { tap, host } = open({ server })
    await tap(first)
    await expect.poll(() => host.toasts).toContain('网络开了小差~')
    await tap(second)
    await expect.poll(() => host.toasts).toContain('保存成功')
    expect(host.bodiesOf('batchPublish')).toHaveLength(published)
    expect(host.toasts.join().includes('作品刚才已经保存并发布了')).toBe(reason !== null)
  },
)

test('homework whose reply was lost is no second work, also when the server does not tell of homework', async () => {
  let works: unknown = { state: 30, note: '维护中' }
  const server = {
    saveVideoAnswer: () => new Error('offline'),
    getVideoAnswerByStudent: () => 500,
    selectPageByStudent: () => works,
  }
  const { tap, host, navigator } = open({ task: homework, server })
  await tap('提交作业并保存作品')
  await expect.poll(() => host.toasts).toContain('网络开了小差~')
  await tap('提交作业并保存作品')
  await expect.poll(() => host.toasts).toContain('维护中')
  await expect.poll(() => host.bodiesOf('selectPageByStudent')).toHaveLength(1)
  const pageContents = [{ id: 'w1', infoUrl: 'https://main.oss.example/document-2' }]
  works = { state: 11, data: { pageContents } }
  await tap('提交作业并保存作品')
  await expect.poll(() => navigator.current?.settings.name).toBe('ExpandDubHomeworkAnswerDetailPage')
  expect(host.bodiesOf('saveVideoAnswer')).toHaveLength(1)
})

test('homework that has arrived without a work is not sent again for one, as the pupil is told', async () => {
  let answer: unknown = null
  const server = {
    saveVideoAnswer: () => new Error('offline'),
    getVideoAnswerByStudent: () => ({ state: 11, data: answer }),
  }
  const { tap, host } = open({ task: homework, server })
  await tap('提交作业')
  await expect.poll(() => host.toasts).toContain('网络开了小差~')
  answer = { infoUrl: 'https://main.oss.example/document-1' }
  await tap('提交作业并保存作品')
  await expect.poll(() => host.toasts).toContain('作业刚才已经提交成功，这次没有另存作品哦~')
  expect(host.bodiesOf('/saveVideoAnswer')).toHaveLength(1)
})

test('homework goes in with the time that it took; its copy among the works has sounds of its own', async () => {
  const server = {
    saveVideoAnswer: () => ({ state: 11, data: { minFinishRate: 90, score: 88.6, scoreRate: 88.6 } }),
  }
  const { tap, host, shows } = open({ task: homework, server })
  await tap('提交作业并保存作品')
  await shows('未达到老师设定的得分率')
  expect(host.bodiesOf('saveVideoAnswer')).toMatchObject([
    {
      studentId: '7',
      classId: '3',
      itemId: 'h1',
      wasteTime: 42,
      videoPracticeType: 3,
      videoId: 'm1',
      infoUrl: 'https://main.oss.example/document-1',
      saveWorksFlag: true,
      dubWorksInfoUrl: 'https://main.oss.example/document-2',
    },
  ])
  const [own, copy] = host.callsOf('uploadData').map(({ data }) => String(data))
  expect(own).toContain(dubUrl)
  expect(copy).not.toContain('dubHomeworkMedia')
  const errors = () => String([...host.store].find(([key]) => key.startsWith('WordErrorCache_7_h1'))?.[1])
  await expect.poll(errors).toContain('"itemId":"h1"')
})

test('what was read badly in a dub is noted also where its receipt is lost', async () => {
  const { tap, host } = open({ task: homework, server: { saveVideoAnswer: () => new Error('no line') } })
  await tap('提交作业')
  await expect.poll(() => [...host.store.keys()]).toContain('WordErrorCache_7_h1')
})

test('what was read badly in a dub is not noted of a pupil who logs in while it is uploaded', async () => {
  const { tap, host, navigator } = open({ task: homework })
  host.replies.uploadData = () => {
    logIn('8')
    return { data: 'https://main.oss.example/document' }
  }
  await tap('提交作业')
  await expect.poll(() => navigator.routes).toHaveLength(1)
  expect([...host.store.keys()].filter(key => key.startsWith('WordErrorCache'))).toEqual([])
})

test.each([
  ['without a result', { scores: [null, null] }, '分句作答数据异常'],
  ['without a place for homework', { task: homework, kinds: ['dubWorks'] }, '文件上传配置异常，请重试!'],
])('a dub %s is not sent', async (_name, options, text) => {
  const { tap, host } = open(options)
  await tap('task' in options ? '提交作业' : '仅保存作品')
  await expect.poll(() => host.toasts).toContain(text)
  expect([host.bodiesOf('add'), host.bodiesOf('saveVideoAnswer'), host.callsOf('uploadData')]).toEqual([
    [],
    [],
    [],
  ])
})

test.each([
  [[80, null], '40.0'],
  [[59.9, 59.9], '59.9'],
])('sentences with the scores %j are shown with %s', async (scores, shown) => {
  const { shows } = open({ scores })
  await shows(shown)
})

test('a dub whose sound breaks off says so', async () => {
  FakeSound.install()
  haveFilms()
  const { tap, button, host } = open()
  await tap('播放')
  await expect.poll(() => button('暂停')).toBeTruthy()
  expect(host.toasts).toEqual([])
  FakeSound.current?.dispatchEvent(new Event('error'))
  await expect.poll(() => host.toasts).toEqual(['合成音频未能正常播放'])
  await expect.poll(() => button('播放')).toBeTruthy()
})

test('the way back asks first, and is closed while the dub is on its way', async () => {
  let answer = (_reply: unknown) => {}
  const reply = new Promise(resolve => {
    answer = resolve
  })
  const { tap, navigator, shows, hides, view } = open({ server: { add: () => reply } })
  await expect.poll(() => navigator.current?.hasGuard).toBe(true)
  await navigator.maybePop()
  await shows('作品还没有提交，是否确定退出？')
  await tap('取消')
  await hides('是否确定退出')
  await tap('仅保存作品')
  await navigator.maybePop()
  expect(view.textContent).not.toContain('是否确定退出')
  answer({ state: 11, data: { id: 'w1' } })
  await expect.poll(() => navigator.routes.length).toBe(1)
})
