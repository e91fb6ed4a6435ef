import { createElement } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, onTestFinished, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { settings } from '@/common/config/settings.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { asMap, parseJson } from '@/platform/json.ts'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { ScopeContext } from '@/toolkit/BuildContext.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { PageRoute } from '@/toolkit/Route.ts'
import { CourseTaskDetailsPage } from './course/CourseTaskDetailsPage.tsx'
import { CourseTaskListPage } from './course/CourseTaskListPage.tsx'
import { CourseTaskModel } from './course/CourseTaskModel.ts'
import { HomeworkItemUpdatedEventNotification } from './HomeworkItemUpdatedEventNotification.ts'
import { TaskBagDetailsPage } from './TaskBagDetailsPage.tsx'
import { TaskBagListPage } from './TaskBagListPage.tsx'

const isReport = (request: unknown) => String(Object(request).url).endsWith('finishHomeworkBag')

/** The first request brings the library for it. */
const patience = { timeout: 15_000 }

test('who waits for an item hears when it was handed in, also once more, and not from a single listening practice', async () => {
  NetConfig.shared.settings = settings.requests
  const items: object[] = [
    { id: 'a', status: '1', score: 86, toPublic: 2 },
    { id: 'b', name: '朗读课文', status: '0' },
  ]
  const host = new TestHost({
    request: () => ({
      status: 200,
      headers: {},
      body: JSON.stringify({ state: 11, data: { itemList: items } }),
    }),
  })
  const heard: unknown[] = []
  EnentBusUtils.eventBus
    .on(HomeworkItemUpdatedEventNotification)
    .subscribe(({ taskItem }) => heard.push(taskItem.toJson()))
  const place = document.createElement('div')
  const root = createRoot(place)
  const context = { navigator: new Navigator(), route: null }
  root.render(createElement(ScopeContext, { value: context }, new TaskBagDetailsPage('bag').toElement()))
  await expect.poll(() => place.textContent, patience).toContain('朗读课文')
  // The teacher holds the score back.
  expect(place.textContent).not.toContain('86')

  new FinishHomeworkTask({ data: { flag: '30' } }).fireEvent()
  items[1] = { id: 'b', status: '1' }
  new FinishHomeworkTask({ taskItem: new TaskBadDetailsData({ id: 'b' }) }).fireEvent()
  await expect.poll(() => heard, patience).toEqual([{ id: 'b', status: '1' }])
  // The bag twice, and that it is done.
  await expect.poll(() => host.sent('request'), patience).toHaveLength(3)

  const again = { id: 'b', status: '1', updateAt: '2024-03-05 07:08:09' }
  items[1] = again
  new FinishHomeworkTask({ taskItem: new TaskBadDetailsData({ id: 'b' }) }).fireEvent()
  await expect.poll(() => heard).toEqual([{ id: 'b', status: '1' }, again])
  // The teacher may have sent it back meanwhile.
  await expect.poll(() => host.sent('request').filter(isReport)).toHaveLength(2)
  root.unmount()
}, 30_000)

test.each([
  ['homework', '2', '当前作业已结束', () => new TaskBagDetailsPage('bag')],
  ['homework', '10', '当前作业未开始', () => new TaskBagDetailsPage('bag')],
  ['course task', '2', '当前作业已结束', () => new CourseTaskDetailsPage(new CourseTaskModel({ id: 't' }))],
])('%s with the status %s does not open, and says why: %s', async (_, status, reason, page) => {
  NetConfig.shared.settings = settings.requests
  const itemList = [{ id: 'a', name: '朗读课文', status }]
  const body = JSON.stringify({ state: 11, data: { itemList, pageContents: [{ id: 't', itemList }] } })
  const host = new TestHost({ request: () => ({ status: 200, headers: {}, body }) })
  const screen = showScreen(page())
  await screen.shows('朗读课文')
  const buttons = [...screen.view.querySelectorAll('button')]
  buttons.find(each => /朗读课文|已结束/.test(each.textContent ?? ''))?.click()
  await expect.poll(() => host.sent('toast')).toMatchObject([{ content: reason }])
  expect(host.sent('task')).toEqual([])
})

test('a bag that turns out finished after another pupil has logged in is not told as theirs', async () => {
  const host = new FakeHost()
  const item = { id: 'a', name: '朗读课文', status: '0' }
  let arrive = () => {}
  let onItsWay: Promise<void> | null = null
  host.backend = async () => {
    await onItsWay
    return { state: 11, data: { itemList: [item] } }
  }
  logIn('amy')
  const screen = showScreen(new TaskBagDetailsPage('bag'))
  await screen.shows('朗读课文')
  item.status = '1'
  onItsWay = new Promise(resolve => (arrive = resolve))
  new FinishHomeworkTask({ taskItem: new TaskBadDetailsData({ id: 'a' }) }).fireEvent()
  await expect.poll(() => host.sent('request')).toHaveLength(2)
  logIn('ben')
  await screen.closed
  arrive()
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(host.sent('request')).toHaveLength(2)
})

const hostItem = { id: 'a', name: '朗读课文' }

test.each([
  ['homework', () => new TaskBagDetailsPage('bag'), new FinishHomeworkTask()],
  ['course task', () => new CourseTaskDetailsPage(new CourseTaskModel({ id: 't' })), new FinishCourseTask()],
])('finished %s does not open as new when the list has not loaded since', async (id, page, finish) => {
  const host = new FakeHost()
  let status = 0
  let isDown = false
  host.backend = path => {
    if (isDown) throw new Error('no network')
    // The study card ends meanwhile.
    const itemList = [{ ...hostItem, id, status, isLock: status }]
    return { state: 11, data: path.endsWith('ByCourse') ? [{ id: 't', itemList }] : { itemList } }
  }
  const opened = () => host.callsOf('task').map(({ item }) => Number(asMap(parseJson(String(item)))?.status))
  const screen = showScreen(page())
  const tapRow = () => {
    const buttons = [...screen.view.querySelectorAll('button')]
    buttons.find(each => /朗读课文|去完成/.test(each.textContent ?? ''))?.click()
  }
  await screen.shows('去完成')
  tapRow()
  await expect.poll(opened).toEqual([0])

  status = 1
  isDown = true
  finish.fireEvent()
  await screen.shows('已完成')
  await expect.poll(() => host.toasts).toHaveLength(1)
  tapRow()
  await expect.poll(() => host.toasts).toHaveLength(2)
  expect(opened()).toEqual([0])

  isDown = false
  tapRow()
  await expect.poll(opened).toEqual([0, 1])
})

test.each([
  [
    'homework',
    () => new TaskBagDetailsPage('bag'),
    () => new TaskBagListPage(),
    (isUnsure: boolean) =>
      new FinishHomeworkTask({ taskItem: new TaskBadDetailsData({ id: 'a' }), isUnsure }),
  ],
  [
    'course task',
    () => new CourseTaskDetailsPage(new CourseTaskModel({ id: 't' })),
    () => new CourseTaskListPage(),
    (isUnsure: boolean) =>
      new FinishCourseTask({ taskItem: new CourseTaskDetailsItem({ id: 'a' }), isUnsure }),
  ],
])('%s does not open as new right after its receipt, while lists are late', async (_, page, list, finish) => {
  const host = new FakeHost()
  logIn('eve')
  const itemList = [{ ...hostItem, status: 0 }]
  const bagList = [{ id: 'bag', name: '作业', status: '0' }]
  host.backend = (path, body) => ({
    state: asMap(body)?.userId === 'eve' ? 11 : 30,
    data: path.includes('Course') ? [{ id: 't', status: '0', itemList }] : { itemList, bagList },
  })
  const opened = () => host.callsOf('task').map(({ item }) => Number(asMap(parseJson(String(item)))?.status))
  let screen = showScreen(page())
  const tapRow = () => {
    const buttons = [...screen.view.querySelectorAll('button')]
    buttons.find(each => /朗读课文|已完成|去完成/.test(each.textContent ?? ''))?.click()
  }
  await screen.shows('去完成')
  finish(false).fireEvent()
  await expect.poll(() => host.sent('request')).toHaveLength(2)
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(screen.view.textContent).toContain('已完成')
  await showScreen(list()).shows('已完成')
  tapRow()
  await expect.poll(opened).toEqual([1])

  // Also for a pupil who has left the list and comes back to it.
  screen = showScreen(page())
  await screen.shows('已完成')
  tapRow()
  await expect.poll(opened).toEqual([1, 1])

  // What falls short of what the teacher asks is to be done again at once.
  finish(true).fireEvent()
  await screen.shows('去完成')
  tapRow()
  await expect.poll(opened).toEqual([1, 1, 0])
})

test.each([
  ['knows of it', 10, { status: '1', score: 86 }, '86分'],
  ['still has it open a minute later', 60, {}, '去完成'],
])(
  'a late list is asked once more, and counts in the end: the server %s',
  async (id, seconds, known, shown) => {
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    const host = new FakeHost()
    logIn('eve')
    const item = { ...hostItem, id, status: '0', score: 0 }
    host.backend = () => ({ state: 11, data: { itemList: [item] } })
    const { view } = showScreen(new TaskBagDetailsPage('bag'))
    await vi.waitFor(() => expect(view.textContent).toContain('去完成'))
    new FinishHomeworkTask({ taskItem: new TaskBadDetailsData({ id }) }).fireEvent()
    await vi.advanceTimersByTimeAsync(1000)
    expect(view.textContent).toContain('已完成')
    Object.assign(item, known)
    await vi.advanceTimersByTimeAsync((seconds - 2) * 1000)
    expect(view.textContent).toContain('已完成')
    await vi.advanceTimersByTimeAsync(2000)
    expect(view.textContent).toContain(shown)
  },
)

test('what the host has run is done while the list is late, and open again once the server sends it back', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const host = new FakeHost()
  const item = { ...hostItem, id: 'below the mark', status: '0', updateAt: 'before' }
  host.backend = () => ({ state: 11, data: { itemList: [item] } })
  const { view } = showScreen(new TaskBagDetailsPage('bag'))
  const tapRow = () => {
    const buttons = [...view.querySelectorAll('button')]
    buttons.find(each => each.textContent?.includes('朗读课文'))?.click()
  }
  const opened = () => host.callsOf('task').map(call => Object(parseJson(String(call.item))).status)
  await vi.waitFor(() => expect(view.textContent).toContain('去完成'))
  tapRow()
  await vi.waitFor(() => expect(opened()).toEqual(['0']))
  new FinishHomeworkTask().fireEvent()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(view.textContent).toContain('已完成')
  tapRow()
  await vi.waitFor(() => expect(opened()).toEqual(['0', '1']))
  item.updateAt = 'after'
  tapRow()
  await vi.waitFor(() => expect(opened()).toEqual(['0', '1', '0']))
  expect(view.textContent).toContain('去完成')
  expect(host.bodiesOf('finishHomeworkBag')).toEqual([])
})

test('a list that did not load while the pupil was elsewhere says nothing there, and loads again once they are back', async () => {
  const host = new FakeHost()
  const item = { ...hostItem, status: '0', score: 0 }
  let isDown = false
  host.backend = () => {
    if (isDown) throw new Error('no network')
    return { state: 11, data: { itemList: [item] } }
  }
  const screen = showScreen(new TaskBagDetailsPage('bag'))
  await screen.shows('去完成')
  void screen.navigator.push(new PageRoute(() => null))
  Object.assign(item, { status: '1', score: 86 })
  isDown = true
  new FinishHomeworkTask({ taskItem: new TaskBadDetailsData({ id: 'a' }) }).fireEvent()
  await expect.poll(() => host.sent('request')).toHaveLength(2)
  await new Promise(resolve => setTimeout(resolve, 50))
  isDown = false
  screen.navigator.pop()
  await screen.shows('86分')
  expect(host.toasts).toEqual([])
})

test.each([
  ['in the list', false],
  ['at something else', true],
])(
  'homework that was sent back while the app was away does not show as done (%s)',
  async (_, isElsewhere) => {
    const host = new FakeHost()
    const item = { ...hostItem, id: 'done before', status: '1', score: 86 }
    host.backend = () => ({ state: 11, data: { itemList: [item] } })
    const screen = showScreen(new TaskBagDetailsPage('bag'))
    await screen.shows('86分')
    if (isElsewhere) void screen.navigator.push(new PageRoute(() => null))
    item.status = '0'
    for (const state of ['hidden', 'visible'] as const) {
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
      document.dispatchEvent(new Event('visibilitychange'))
    }
    vi.restoreAllMocks()
    if (isElsewhere) screen.navigator.pop()
    await screen.shows('去完成')
  },
)
