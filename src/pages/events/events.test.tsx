import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { ResourceUtils } from '@/common/utils/ResourceUtils.ts'
import { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { AllCompositionPage } from './AllCompositionPage.tsx'
import { EntryMaterialPage } from './EntryMaterialPage.tsx'
import { EventListPage } from './EventListPage.tsx'
import { EventsDubDetailPage } from './EventsDubDetailPage.tsx'
import { EventsDubWorksDetailPage } from './EventsDubWorksDetailPage.tsx'
import { EventsReadingDetailPage } from './EventsReadingDetailPage.tsx'
import { EventsReadingWorksDetailPage } from './EventsReadingWorksDetailPage.tsx'
import { EventsTaskModel } from './models/EventsTaskModel.ts'
import { EventsWorksModel } from './models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from './models/EventsWorksUpdatedEventNotification.ts'
import { EventReadingPlayerWidget } from './widgets/EventReadingPlayerWidget.tsx'

const refusal = { state: 30, note: '维护中' }
const day = 24 * 60 * 60_000
const inDays = (days: number) => new Date(Date.now() + days * day).toLocaleString('sv')
const running = { beginAt: inDays(-1), endAt: inDays(1) }

let host: FakeHost
let replies: Record<string, unknown>

const reply = (data: unknown) => ({ state: 11, data })

function eventOf(more: object = {}): EventsTaskModel {
  const event = EventsTaskModel.fromJson({ id: 'e1', activityMaterialType: 'VIDEO', ...running, ...more })
  if (!event) throw new Error('no event')
  return event
}

const ranks = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    id: `w${index + 1}`,
    userId: String(index),
    userName: `Pupil ${index + 1}`,
    schoolName: 'School',
    clazzName: 'Class',
  }))

beforeEach(() => {
  vi.spyOn(ResourceUtils, 'getUrl').mockResolvedValue()
  vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('no network'))
  replies = {}
  host = new FakeHost()
  host.backend = path => replies[path.split('/').at(-1) ?? ''] ?? reply(null)
  logIn('7', { realName: 'Amy', clazzId: 'c1' })
})

test('an event of which only the id is known becomes what the server tells, also for likes', async () => {
  const over = {
    id: 'e1',
    activityMaterialType: 'READING',
    title: 'Kites',
    beginAt: inDays(-2),
    endAt: inDays(-1),
  }
  replies.detail = reply({ ...over, globalRanks: [...ranks(4), { id: null }, 5] })
  const { tap, shows, navigator } = showScreen(
    new EventListPage(ModuleKey.events, eventOf({ beginAt: null })),
  )
  await shows('Kites')
  await tap('点赞 Pupil 4')
  await expect.poll(() => host.toasts).toContain('活动已结束')
  await tap('Pupil 4School')
  const names = () => navigator.routes.map(({ settings }) => settings.name)
  await expect.poll(names).toContain('EventsReadingWorksDetailPage')
})

test.each([
  [2, '虚位以待', '榜单空缺'],
  [3, null, '榜单空缺'],
  [4, null, null],
])('a ranking of %i', async (count, free, vacant) => {
  replies.detail = reply({ id: 'e1', activityMaterialType: 'VIDEO', globalRanks: ranks(count) })
  const { shows, view } = showScreen(new EventListPage(ModuleKey.events, eventOf()))
  await shows(`Pupil ${count}`)
  for (const text of ['虚位以待', '榜单空缺'])
    expect(view.textContent?.includes(text), text).toBe([free, vacant].includes(text))
})

test('a reply that is no event still tells who may not enter', async () => {
  replies.detail = reply({ allowJoin: false, studentCount: 5 })
  const { tap, shows } = showScreen(new EventListPage(ModuleKey.events, eventOf({ title: 'Kites' })))
  await shows('全部作品')
  await tap('立即参赛')
  await expect.poll(() => host.toasts).toEqual(['很遗憾你未入围，无法参赛哦'])
})

test('a page that could not load is tried again', async () => {
  replies.materialList = refusal
  const { tap, shows } = showScreen(new EntryMaterialPage(ModuleKey.events, eventOf()))
  await shows('加载失败，点击重试')
  replies.materialList = reply({ videoData: [{ id: 'm1', title: 'Kite', studentCount: 4 }, { id: 'm2' }] })
  await tap('加载失败，点击重试')
  await shows('Kite')
  await shows('开始配音')

  const news = { eventTask: eventOf(), materialId: 'm1', worksModel: new EventsWorksModel('w9') }
  new EventsWorksUpdatedEventNotification({ ...news, isSubmitted: true }).fireEvent()
  new EventsWorksUpdatedEventNotification({ ...news, isSubmitted: true }).fireEvent()
  await shows('重新配音')
  await shows('00:005')
})

test('a film that could not be loaded is tried again from its place', async () => {
  replies.detailDeep = refusal
  const material = ExpandDubVideoMaterialModel.fromJson({ id: 'm1', title: 'Kite' })
  if (!material) throw new Error('no material')
  const { tap, shows } = showScreen(new EventsDubDetailPage(ModuleKey.events, eventOf(), material, []))
  await shows('加载失败，点击重试')
  replies.detailDeep = reply({ id: 'm1', title: 'Kite', description: 'In the park' })
  await tap('加载失败，点击重试')
  await shows('In the park')
})

test('who has entered the first work of a material does not read that there is none', async () => {
  replies.getGreatWorksRankList = reply([])
  const material = ReadingData.fromJson({ id: 'm1', shortName: 'Kite' })
  const eventTask = eventOf({ activityMaterialType: 'READING' })
  const { shows, hides } = showScreen(new EventsReadingDetailPage(ModuleKey.events, eventTask, material, []))
  const asked = () => host.bodiesOf('/getGreatWorksRankList')
  await expect.poll(asked).toMatchObject([{ worksActivityId: 'e1', materialId: 'm1' }])
  await shows('快来抢占榜单~')
  replies.getGreatWorksRankList = reply(ranks(1))
  const news = { eventTask, materialId: 'm1', worksModel: new EventsWorksModel('w1'), isSubmitted: true }
  new EventsWorksUpdatedEventNotification(news).fireEvent()
  await shows('Pupil 1')
  // The next one takes its place.
  replies.getGreatWorksRankList = reply([{ id: 'w2', userName: 'Amy again' }])
  new EventsWorksUpdatedEventNotification({ ...news, worksModel: new EventsWorksModel('w2') }).fireEvent()
  await shows('Amy again')
  await hides('Pupil 1')
})

test('entries are searched by a name that is complete, and only once', async () => {
  replies.search = reply({ pageContents: ranks(2) })
  const { tap, view, shows } = showScreen(new AllCompositionPage(ModuleKey.events, eventOf()))
  await shows('Pupil 2')
  const field = view.querySelector('input')
  if (!field) throw new Error('no field')
  const type = (text: string) => {
    field.focus()
    field.value = text
    field.dispatchEvent(new Event('input', { bubbles: true }))
  }
  type(' Amy ')
  expect(host.bodiesOf('/search')).toHaveLength(1)
  field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }))
  await expect.poll(() => host.bodiesOf('/search').length).toBe(2)
  type('Ben')
  field.blur()
  await tap('只看我的')
  await expect
    .poll(() => host.bodiesOf('/search').at(-1))
    .toMatchObject({ worksActivityId: 'e1', realName: 'Ben', studentId: '7' })
  expect(host.bodiesOf('/search')[1]?.realName).toBe('Amy')
})

const work = { id: 'w1', userId: '9', userName: 'Ben', materialId: 'm1' }
const statistics = { totalLikes: 2, likesUserList: ['x'], rank: 3 }

test('whatever of an entry fails brings one question; the pupil has the own entry before any refusal', async () => {
  replies.getDetailById = reply(work)
  replies.getWorksStatById = refusal
  const entry = new EventsReadingWorksDetailPage(
    ModuleKey.events,
    eventOf({ activityMaterialType: 'READING', endAt: inDays(-0.5) }),
    new EventsWorksModel('w1'),
  )
  const { tap, shows, view, navigator } = showScreen(entry)
  await shows('很抱歉，数据加载异常，请重试')
  expect(view.textContent?.match(/数据加载异常/g)).toHaveLength(1)
  replies.getWorksStatById = reply({ ...statistics, userActivityWorksId: 'w5' })
  replies.detail = reply({ id: 'm1', shortName: 'Kite', originalText: 'A #kite.' })
  await tap('重试')
  await shows('A kite.')
  await expect.poll(() => host.toasts).toContain('加载作答数据失败')
  await tap('开始朗读')
  await expect.poll(() => navigator.routes.length).toBe(3)
  expect(host.toasts).not.toContain('活动已结束')
})

test('who enters something from the page of a classmate is led to that entry from then on', async () => {
  replies.getDetailById = reply(work)
  replies.getWorksStatById = reply(statistics)
  replies.detail = reply({ id: 'm1', shortName: 'Kite', originalText: 'A #kite.' })
  const eventTask = eventOf({ activityMaterialType: 'READING' })
  const page = new EventsReadingWorksDetailPage(ModuleKey.events, eventTask, new EventsWorksModel('w1'))
  const { tap, shows, navigator } = showScreen(page)
  await shows('A kite.')
  const news = { eventTask, materialId: 'm1', worksModel: new EventsWorksModel('w5'), isSubmitted: true }
  new EventsWorksUpdatedEventNotification(news).fireEvent()
  await tap('开始朗读')
  await expect.poll(() => navigator.current?.settings.name).toBe('EventsReadingWorksDetailPage')
  await expect.poll(() => host.bodiesOf('/getDetailById').at(-1)).toMatchObject({ activityWorksId: 'w5' })
})

test('a replaced entry gives way to the new one when its maker comes back', async () => {
  replies.getDetailById = reply(work)
  replies.getWorksStatById = reply({ ...statistics, userActivityWorksId: 'w1' })
  replies.detail = reply({ id: 'm1', shortName: 'Kite', originalText: 'A #kite.' })
  const eventTask = eventOf({ activityMaterialType: 'READING' })
  const page = new EventsReadingWorksDetailPage(ModuleKey.events, eventTask, new EventsWorksModel('w1'))
  const { shows, navigator } = showScreen(page)
  await shows('重新朗读')
  void new EventListPage(ModuleKey.events, eventTask).beingPush({ navigator, route: null })
  await expect.poll(() => host.bodiesOf('/activity/detail')).toHaveLength(1)
  const news = { eventTask, materialId: 'm1', worksModel: new EventsWorksModel('w2'), isSubmitted: true }
  new EventsWorksUpdatedEventNotification(news).fireEvent()
  // The rankings below the new entry are loaded again, too.
  await expect.poll(() => host.bodiesOf('/activity/detail')).toHaveLength(2)
  replies.getDetailById = reply({ ...work, id: 'w2' })
  navigator.pop()
  await expect.poll(() => host.bodiesOf('/getDetailById').at(-1)).toMatchObject({ activityWorksId: 'w2' })
})

test('a list that has led to an entry which is no more loses it', async () => {
  replies.materialList = reply({ readingData: [{ id: 'm1', shortName: 'Kite', activityWorksId: 'w1' }] })
  replies.getDetailById = refusal
  const eventTask = eventOf({ activityMaterialType: 'READING' })
  const { tap, shows } = showScreen(new EntryMaterialPage(ModuleKey.events, eventTask))
  await tap('重新朗读')
  replies.materialList = reply({ readingData: [{ id: 'm1', shortName: 'Kite' }] })
  await tap('退出')
  await shows('开始朗读')
})

test('a sound that is still to come does not count as broken', async () => {
  let answer = (_reply: unknown) => {}
  vi.spyOn(EventsWorksModel.prototype, 'loadAnswerData').mockReturnValue(
    new Promise(resolve => {
      answer = () => resolve(null)
    }),
  )
  replies.getDetailById = reply(work)
  replies.getWorksStatById = reply(statistics)
  replies.detail = reply({ id: 'm1', shortName: 'Kite', originalText: 'A #kite.' })
  const eventTask = eventOf({ activityMaterialType: 'READING' })
  const page = new EventsReadingWorksDetailPage(ModuleKey.events, eventTask, new EventsWorksModel('w1'))
  const { tap, shows } = showScreen(page)
  await shows('A kite.')
  await tap('播放')
  await expect.poll(() => host.toasts).toEqual(['声音还在加载，请稍候~'])
  answer(null)
  await expect.poll(() => host.toasts).toContain('加载作答数据失败')
  await tap('播放')
  await expect.poll(() => host.toasts).toContain('音频素材异常，无法播放，请退出后重试')
})

test('the maker of an entry is asked before it is replaced', async () => {
  replies.getDetailById = reply(work)
  replies.getWorksStatById = reply({ ...statistics, userActivityWorksId: 'w1' })
  replies.detailDeep = reply({ id: 'm1', title: 'Kite', sentences: [] })
  const page = new EventsDubWorksDetailPage(ModuleKey.events, eventOf(), new EventsWorksModel('w1'))
  const { tap, shows } = showScreen(page)
  await tap('重新配音')
  await shows('当前作品已收获2个点赞，重新配音后会直接覆盖原作品，点赞与排名（当前排名: 3）将重新计算')
})

test('the sentence that is heard shows, but not while somebody else reads', async () => {
  const [first, second] = [
    { id: 's1', originalText: 'One.', sectionBeginTime: 0, sectionEndTime: 2 },
    { id: 's2', originalText: 'Two.', sectionBeginTime: 2, sectionEndTime: 4.5 },
  ]
  const material = ReadingData.fromJson({
    id: 'm1',
    audioUrl: 'https://a.example/text.mp3',
    sentences: [first, second],
  })
  vi.spyOn(VLAudioPlayer.shared, 'play').mockResolvedValue(1)
  const hear = async (value: number) => {
    const [item] = vi.mocked(VLAudioPlayer.shared.play).mock.lastCall ?? []
    if (item) VLAudioPlayer.shared.streamControllerOfItemChanged.next({ item, type: 'Position', value })
  }
  const own = showScreen(new EventReadingPlayerWidget({ material }))
  await own.tap('播放')
  await hear(2000)
  await own.shows('One.')
  await hear(2001)
  await own.shows('Two.')

  const other = showScreen(
    new EventReadingPlayerWidget({ material, text: 'Kite', audioUrl: 'https://a.example/ben.mp3' }),
  )
  await other.tap('播放')
  await hear(3000)
  await other.shows('Kite00:03')
})
