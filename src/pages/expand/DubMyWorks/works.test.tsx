import { beforeEach, expect, test, vi } from 'vitest'
import { comeBackToApp } from '@/common/base/fixtures/comeBackToApp.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { EventNotification } from '@/common/events/EventNotification.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ResourceUtils } from '@/common/utils/ResourceUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { ZadarezEZIdodirIzozoRavedo } from '@/plugins/answer_paper/ZadarezEZIdodirIzozoRavedo.ts'
import { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExpandDubHomeworkAnswerDetailPage as HomeworkDub } from '../ExpandDubVideoDetail/ExpandDubHomeworkAnswerDetailPage.tsx'
import { ExpandDubHomeworkAnswerModel } from '../models/ExpandDubHomeworkAnswerModel.ts'
import { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { ExpandDubMyWorksPublishedWorksDetailPage as PublishedWork } from './ExpandDubMyWorksPublishedWorksDetailPage.tsx'
import { ExpandDubMyWorksUnpublishedListPage as UnpublishedList } from './ExpandDubMyWorksUnpublishedListPage.tsx'
import { ExpandDubMyWorksUnpublishedWorksDetailPage as UnpublishedWork } from './ExpandDubMyWorksUnpublishedWorksDetailPage.tsx'
import { ExpandDubWorksUpdatedEventNotification } from './models/ExpandDubWorksUpdatedEventNotification.ts'

const key = ModuleKey.dubPracticeNew
const works = '/apiv2/student/dubWorks'
const materialPath = '/apiv2/student/dub/getBaseExerciseDetailForApp'
const likePath = '/apiv2/student/userLikes/operateUserLikes'
const refusal = { state: 30, note: '维护中' }

let host: FakeHost
let replies: Record<string, unknown>

const moment = () => new Promise(resolve => setTimeout(resolve, 50))

/** The event that a work was published, as often as it comes. */
function listenForPublished(): unknown[] {
  const heard: unknown[] = []
  const subscriptions = { vlAddStreamSubscription: () => {} }
  vlAddEventBusListen(subscriptions, EventNotification, 'test', ({ name }) => heard.push(name))
  return heard
}

const list = (...names: string[]) => ({
  state: 11,
  data: { pageContents: names.map(id => ({ id, materialName: id })) },
})

const sentence = { id: 's1', originalText: 'Hi!', sectionBeginTime: 0, sectionEndTime: 2 }
const document = JSON.stringify({
  sentenceLibs: [
    { sentenceId: 's1', evaluatingInfo: { result: { overall: 59.96, accuracy: 70, integrity: 80 } } },
  ],
})
const work = { id: 'w1', studentId: 'amy', materialId: 'd1', materialName: 'Kite', info: document }

beforeEach(() => {
  // The film and the celebration stay away.
  vi.spyOn(ResourceUtils, 'getUrl').mockResolvedValue()
  vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('no network'))
  replies = {
    [`${works}/selectPageByStudent`]: list('Kite', 'Rain', 'Moon'),
    [`${works}/getDetailById`]: { state: 11, data: { ...work, likesUserList: ['x'], totalLikes: 1 } },
    [materialPath]: { state: 11, data: { id: 'd1', title: 'Kite', sentences: [sentence] } },
  }
  host = new FakeHost()
  host.backend = path => replies[path] ?? { state: 11, data: true }
  logIn('amy', { realName: 'Amy' })
})

test('picked works are deleted at once, also when the list cannot be loaded again', async () => {
  const { tap, shows, hides, view } = showScreen(new UnpublishedList(key, false))
  await shows('Moon')
  await tap('编辑')
  await tap('删除作品')
  await expect.poll(() => host.toasts).toEqual(['请选择要删除的作品'])
  const rows = () => [...view.querySelectorAll<HTMLElement>('[aria-pressed]')]
  rows()[0]?.click()
  rows()[2]?.click()
  comeBackToApp()
  await tap('删除作品')
  // A new list would know nothing of what is picked.
  expect(host.bodiesOf('selectPageByStudent')).toHaveLength(1)
  replies[`${works}/selectPageByStudent`] = refusal
  await tap('确定')
  await hides('Kite')
  await hides('Moon')
  await shows('Rain')
  await shows('编辑')
  expect(host.bodiesOf('batchRemove')).toEqual([{ studentId: 'amy', worksIds: ['Kite', 'Moon'] }])
})

test('a refused publication leaves the works picked; the next one is told to all lists', async () => {
  const heard = listenForPublished()
  replies[`${works}/batchPublish`] = refusal
  const { tap, shows, hides, view } = showScreen(new UnpublishedList(key, false))
  await shows('Moon')
  await tap('编辑')
  view.querySelector<HTMLElement>('[aria-pressed]')?.click()
  await tap('发布作品')
  await expect.poll(() => host.toasts).toContain('维护中')
  expect(view.querySelectorAll('[aria-pressed=true]')).toHaveLength(1)
  expect(heard).toEqual([])

  replies[`${works}/batchPublish`] = { state: 11, data: true }
  replies[`${works}/selectPageByStudent`] = list('Rain', 'Moon')
  await tap('发布作品')
  await tap('发布作品')
  await hides('Kite')
  expect(heard).toEqual(['DubVideo.PublishedWorks'])
  expect(host.bodiesOf('batchPublish')).toHaveLength(2)
})

test('a pupil without works sees so, one without network a way to try again', async () => {
  replies[`${works}/selectPageByStudent`] = refusal
  const { tap, shows, hides } = showScreen(new UnpublishedList(key, false))
  await shows('加载失败，点击重试')
  replies[`${works}/selectPageByStudent`] = list()
  await tap('加载失败，点击重试')
  await shows('暂无作品')
  await hides('编辑')
})

test('whatever of a work fails brings one question, and trying again shows the work', async () => {
  replies[`${works}/getDetailById`] = refusal
  const { tap, shows, view } = showScreen(new PublishedWork(key, new ExpandDubWorksModel('w1')))
  await shows('很抱歉，数据加载异常，请重试')
  expect(view.textContent?.match(/数据加载异常/g)).toHaveLength(1)
  expect(host.bodiesOf(materialPath)).toEqual([])
  expect(view.textContent).toContain('--准确度--分')
  replies[`${works}/getDetailById`] = { state: 11, data: work }
  await tap('重试')
  await shows('60.0')
  await shows('准确度70.0分')
})

test('a film that was locked opens as soon as the pupil has a study card', async () => {
  const { shows, view } = showScreen(new PublishedWork(key, new ExpandDubWorksModel('w1'), true))
  await shows('我也去配音')
  const isLocked = () => view.querySelector('[aria-disabled=true]') !== null
  const getCard = (expireStatus: boolean) => {
    const lastVoucher = StudyVoucherModel.fromJson({
      id: 'v',
      voucherCode: 'c',
      productType: 1,
      expireStatus,
    })
    UserData.refreshLoggedUserData(UserData.loggedUserData?.copyWith({ lastVoucher }) ?? null)
  }
  getCard(true)
  await expect.poll(isLocked).toBe(true)
  getCard(false)
  await expect.poll(isLocked).toBe(false)
})

test('two quick taps on the thumb are one like', async () => {
  const { tap, shows } = showScreen(new PublishedWork(key, new ExpandDubWorksModel('w1')))
  await shows('已有1人点赞')
  replies[`${works}/getDetailById`] = {
    state: 11,
    data: { ...work, likesUserList: ['x', 'y'], totalLikes: 2, likesFlag: true },
  }
  await tap('点赞')
  await tap('点赞')
  await shows('已有2人点赞')
  expect(host.bodiesOf(likePath).map(({ likesFlag }) => likesFlag)).toEqual([true])
})

test('a pupil who leaves before a like has got its answer finds it in the lists', async () => {
  const heard: unknown[] = []
  vlAddEventBusListen({ vlAddStreamSubscription: () => {} }, EventNotification, 'test', news => {
    if (news instanceof ExpandDubWorksUpdatedEventNotification) heard.push(news.worksModel.totalLikes)
  })
  let answer = (_reply: unknown) => {}
  replies[likePath] = new Promise(resolve => {
    answer = resolve
  })
  const { tap, shows, hides, navigator } = showScreen(new PublishedWork(key, new ExpandDubWorksModel('w1')))
  await shows('已有1人点赞')
  await tap('点赞')
  await expect.poll(() => host.bodiesOf(likePath)).toHaveLength(1)
  navigator.pop()
  await hides('已有1人点赞')
  answer({ state: 11, data: true })
  await expect.poll(() => heard).toEqual([2])
})

test.each([
  ['a classmate', 'ben', false],
  ['the pupil', 'amy', true],
])(
  'without its answers the work of %s shows what the phone keeps of the own takes only to its maker',
  async (_name, studentId, isShown) => {
    vi.spyOn(ResourceUtils, 'getUrl').mockImplementation(async (_context, _url, found) =>
      found(['/film.mp4'], false),
    )
    replies[`${works}/getDetailById`] = { state: 11, data: { ...work, studentId, info: null } }
    const own = { result: { overall: 88 } }
    vi.spyOn(ZadarezEZIdodirIzozoRavedo.shared, 'selectAnswerDataOnDataBse').mockResolvedValue(own)
    const { tap, shows, view, navigator } = showScreen(new PublishedWork(key, new ExpandDubWorksModel('w1')))
    await expect.poll(() => host.toasts).toContain('加载作答数据失败')
    await moment()
    await tap('查看详情')
    await expect.poll(() => navigator.current?.settings.name).toBe('ExpandDubVideoReviewSentenceDetailPage')
    await shows('Hi!')
    await new Promise(resolve => setTimeout(resolve, 700))
    await expect.poll(() => view.textContent?.includes('88.0分')).toBe(isShown)
  },
)

test('a work is put among the favourites and taken away again, also for the list that has opened it', async () => {
  const given = new ExpandDubWorksModel('w1')
  const { tap, shows, view } = showScreen(new PublishedWork(key, given))
  await shows('Kite')
  const star = () => view.querySelector('footer img')?.getAttribute('src')
  const emptyStar = star()
  await tap('收藏')
  await expect.poll(() => host.toasts).toEqual(['收藏成功'])
  expect(given.collectFlag).toBe(true)
  await expect.poll(star).not.toBe(emptyStar)
  await tap('收藏')
  await expect.poll(() => host.toasts).toEqual(['收藏成功', '已取消收藏'])
  expect(given.collectFlag).toBe(false)
  await expect.poll(star).toBe(emptyStar)
})

test('a published work takes the place of its page, once', async () => {
  const heard = listenForPublished()
  const shown = ExpandDubWorksModel.fromJson(work) ?? new ExpandDubWorksModel('w1')
  const { tap, shows, navigator } = showScreen(new UnpublishedWork(key, shown))
  replies[`${works}/batchPublish`] = refusal
  await tap('发布作品')
  await expect.poll(() => host.toasts).toContain('维护中')
  replies[`${works}/batchPublish`] = { state: 11, data: true }
  await moment()
  await tap('发布作品')
  await tap('发布作品')
  await shows('我也去配音')
  await moment()
  expect(heard).toEqual(['DubVideo.PublishedWorks'])
  expect(host.bodiesOf('batchPublish')).toHaveLength(2)
  expect(navigator.routes.map(({ settings }) => settings.name).at(-1)).toBe(
    'ExpandDubMyWorksPublishedWorksDetailPage',
  )
})

test('homework for a single attempt is not dubbed again, and has no report before the teacher publishes it', async () => {
  vi.spyOn(ResourceUtils, 'getUrl').mockImplementation(async (_context, _url, found) =>
    found(['/film.mp4'], false),
  )
  const answerModel = new ExpandDubHomeworkAnswerModel('https://a.example/answer')
  vi.spyOn(answerModel, 'loadAnswerData').mockResolvedValue(JSON.parse(document))
  const task = new TaskBadDetailsData({ id: 'h1', status: '1', answerTimes: 2, paperGroupId: 'd1' })
  const { tap } = showScreen(new HomeworkDub(task, { answerPublic: false, answerModel }))
  await tap('重新配音')
  await expect.poll(() => host.toasts).toEqual(['当前作业不允许重复作答哦~'])
  await tap('查看报告')
  await expect.poll(() => host.toasts).toContain('要老师公布答案才能查看报告噢')
})
