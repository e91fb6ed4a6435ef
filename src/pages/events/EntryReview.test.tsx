import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { EventsReadingReviewPage } from './EventsReadingReviewPage.tsx'
import { EventsTaskModel } from './models/EventsTaskModel.ts'
import { EventsWorksUpdatedEventNotification } from './models/EventsWorksUpdatedEventNotification.ts'

const documentUrl = 'https://info.oss.example/document'
const offline = () => Promise.reject(new Error('offline'))
const accepted = () => ({ state: 11, data: { id: 'w1' } })

let host: FakeHost
let server: Record<string, () => unknown>

beforeEach(() => {
  server = { save: accepted }
  host = new FakeHost({
    Init: () => ({
      endPoint: 'oss.example',
      ossRefreshUrl: 'https://refresh.example',
      bucketConfigs: { answerInfoBucketName: { bucketName: 'info' } },
    }),
    uploadData: () => ({ data: documentUrl }),
  })
  host.backend = path => server[path.split('/').at(-1) ?? '']?.() ?? { state: 11, data: {} }
  logIn('7', { realName: 'Amy', schoolId: '5' })
})

function open(overall: number | null = 80, replacedId = '') {
  const event = EventsTaskModel.fromJson({ id: 'e1', activityMaterialType: 'READING' })
  const material = ReadingData.fromJson({ id: 'm1', shortName: 'Kite', originalText: 'A #kite.' })
  const reading = { result: { overall, accuracy: 90, wavetime: 1500 }, audioUrl: 'https://a.example/1.wav' }
  if (overall !== null)
    material.oralEvaluateTask?.changeTaskStatus(new OralEvaluateTaskStatusDataV2('EvaluateSuccess', reading))
  if (!event) throw new Error('no event')
  const news: unknown[] = []
  vlAddEventBusListen({ vlAddStreamSubscription() {} }, EventsWorksUpdatedEventNotification, 'test', each =>
    news.push(each.isSubmitted && each.worksModel.id),
  )
  const screen = showScreen(
    new EventsReadingReviewPage(ModuleKey.events, event.toReplace(replacedId), material),
  )
  /** The page on top, over which a dialog may lie. */
  const top = () => screen.navigator.routes.findLast(({ settings }) => settings.name)?.settings.name
  return { ...screen, news, top }
}

test('two taps publish one entry, whose page takes the place of all that led to it', async () => {
  const { tap, button, news, top, navigator } = open()
  await tap('发布作品')
  button('发布作品')?.click()
  await expect.poll(top).toBe('EventsReadingWorksDetailPage')
  expect(host.bodiesOf('/save')).toMatchObject([
    { userId: '7', studentName: 'Amy', materialId: 'm1', score: 80, duration: 1500, infoUrl: documentUrl },
  ])
  // The rankings of the contest and of the school go by these.
  const place = { worksActivityId: 'e1', activityMaterialType: 'READING', clazzId: '3', schoolId: '5' }
  expect(host.bodiesOf('/save')).toMatchObject([place])
  expect(news).toEqual(['w1'])
  expect(navigator.routes.map(({ settings }) => settings.name)).not.toContain('EventsReadingReviewPage')
})

test.each([
  [39.94, '只有作品分数等级达到3颗星'],
  [null, '只有作品分数等级达到3颗星'],
])('an entry with the score %s is not published', async (score, reason) => {
  const { tap, shows } = open(score)
  await tap('发布作品')
  await shows(reason)
  expect(host.bodiesOf('/save')).toEqual([])
})

test('a score is rounded before it counts', async () => {
  const { tap } = open(39.95)
  await tap('发布作品')
  await expect.poll(() => host.bodiesOf('/save')).toMatchObject([{ score: 40 }])
})

test.each([
  [
    'agrees',
    { state: 11, data: { totalLikes: 3, rank: 2 } },
    '你之前的作品已收获3个点赞，发布后会直接覆盖原作品，点赞与排名（当前排名: 2）将重新计算',
  ],
  [
    'agrees, also where nobody tells its likes',
    { state: 30, note: '维护中' },
    '发布后会直接覆盖你之前的作品，点赞与排名将重新计算',
  ],
])(
  'an earlier entry with the same text is replaced only by a pupil who %s',
  async (_, statistics, question) => {
    server.materialList = () => ({ state: 11, data: { readingData: [{ id: 'm1', activityWorksId: 'w0' }] } })
    server.getWorksStatById = () => statistics
    const { tap, shows, hides, top } = open()
    await tap('发布作品')
    await shows(question)
    await tap('取消')
    await hides(question)
    expect(host.bodiesOf('/save')).toEqual([])
    await tap('发布作品')
    await shows(question)
    await tap('确定')
    await expect.poll(top).toBe('EventsReadingWorksDetailPage')
    expect(host.bodiesOf('/save')).toHaveLength(1)
  },
)

test('a yes to replacing an entry holds for no other that has come since, but for the same one again', async () => {
  let entryId = 'w1'
  server.materialList = () => ({
    state: 11,
    data: { readingData: [{ id: 'm1', activityWorksId: entryId }] },
  })
  server.save = () => ({ state: 30, note: '维护中' })
  const { tap, shows, news } = open(80, 'w0')
  await tap('发布作品')
  await shows('你之前的作品')
  // The pupil who gives up now finds it on the screens below.
  expect(news).toEqual(['w1'])
  await tap('确定')
  await expect.poll(() => host.bodiesOf('/save')).toHaveLength(1)
  await expect.poll(() => host.toasts).toEqual(['维护中'])
  await tap('发布作品')
  await expect.poll(() => host.bodiesOf('/save')).toHaveLength(2)
  entryId = 'w2'
  await tap('发布作品')
  await shows('你之前的作品')
  expect(host.bodiesOf('/save')).toHaveLength(2)
})

const known = () => ({
  state: 11,
  data: { pageContents: [{ id: 'w0' }, { id: 'w1', infoUrl: documentUrl }] },
})

test.each([
  ['was lost', offline, '网络开了小差~'],
  ['names no entry', () => ({ state: 11, data: 5 }), '提交作答数据异常'],
])('an entry whose answer %s is found again, and not published twice', async (_name, answer, reason) => {
  server.save = answer
  const { tap, top, news } = open()
  await tap('发布作品')
  await expect.poll(() => host.toasts).toContain(reason)
  server = { save: accepted, search: () => ({ state: 30, note: '维护中' }) }
  await tap('发布作品')
  await expect.poll(() => host.toasts).toContain('维护中')
  server.search = known
  await tap('发布作品')
  await expect.poll(top).toBe('EventsReadingWorksDetailPage')
  expect(host.bodiesOf('/save')).toHaveLength(1)
  expect(news).toEqual(['w1'])
})

test.each([
  ['is published all the same', known, 'EventsReadingWorksDetailPage', false],
  ['has not arrived', () => ({ state: 11, data: {} }), null, false],
  ['nobody can find now', offline, null, true],
])('a pupil who gives up an entry that %s sees what is the case', async (_name, search, page, isOpen) => {
  server.save = offline
  const { tap, top, shows } = open()
  await tap('发布作品')
  await expect.poll(() => host.toasts).toContain('网络开了小差~')
  server = { search }
  await tap('返回')
  await shows('是否确定退出')
  await tap('确定')
  await expect.poll(() => top() ?? null).toBe(page)
  expect(host.toasts.join().includes('作品可能已经发布')).toBe(isOpen)
})

test('nobody leaves while the entry is on its way; a refusal keeps it', async () => {
  let answer = (_reply: unknown) => {}
  server.save = () =>
    new Promise(resolve => {
      answer = resolve
    })
  const { tap, button, view, navigator } = open()
  await tap('发布作品')
  await expect.poll(() => host.bodiesOf('/save')).toHaveLength(1)
  button('返回')?.click()
  button('重新朗读')?.click()
  await navigator.maybePop()
  expect(view.textContent).not.toContain('是否确定退出')
  await expect.poll(() => host.toasts).toContain('作品正在提交，请稍候~')
  answer({ state: 30, note: '维护中' })
  await expect.poll(() => host.toasts).toContain('维护中')
  server.save = accepted
  await tap('发布作品')
  await expect.poll(() => host.bodiesOf('/save')).toHaveLength(2)
})
