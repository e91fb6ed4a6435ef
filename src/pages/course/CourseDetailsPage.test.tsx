import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { CheckCalendarPage } from './CheckCalendarPage.tsx'
import { CourseDayTasksPage } from './CourseDayTasksPage.tsx'
import { CourseDetailsPage } from './CourseDetailsPage.tsx'

const path = (name: string) => `/apiv2/student/appCourse/${name}`
const statistics = '/apiv2/common/statistics/dataCollect'

let host: FakeHost
let answers: Record<string, (body: Record<string, unknown>) => unknown>

beforeEach(() => {
  host = new FakeHost()
  answers = {
    [path('detail')]: () => ({
      data: { id: 'c', name: 'Course', registerCount: 1234567, catalogs: [{ id: 'off', isEnable: 0 }] },
    }),
    [path('searchTaskWithScoreByCourse')]: () => [],
  }
  host.backend = async (name, body) => ({ state: 11, data: await answers[name]?.(Object(body)) })
  logIn('7')
})

const task = (more: object, status = 0) => ({
  id: 't',
  name: 'Day 1',
  appCourseId: 'c',
  itemList: [{ id: 'i', name: 'Read', flag: 3, status }],
  ...more,
})

const tasksPath = path('searchTaskWithScoreByCourse')

test('tasks without dates show; what was got wrong in a finished one goes out, though a load ran already', async () => {
  const mistakes = { data: { itemId: 'i', falliblePoints: { words: ['kite'], soundmarks: [] } } }
  host.store.set('WordErrorCache_7_i', JSON.stringify(mistakes))
  answers[path('getTaskStat')] = () => ({ data: { unfinishedItemCount: 3 } })
  let first = (_: unknown) => {}
  answers[tasksPath] = () => new Promise(resolve => (first = resolve))
  const { button, shows, view } = showScreen(new CourseDetailsPage('c'))
  await shows('1,234,567 人参与打卡')
  await shows('暂无课程目录')
  await shows('打卡任务3')
  const tab = [...view.querySelectorAll('[role=tab]')].at(-1)
  if (tab instanceof HTMLElement) tab.click()

  answers[tasksPath] = () => ({ data: { pageContents: [task({ finishedStudentCount: 4 }, 1)] } })
  new FinishCourseTask({ taskItem: new CourseTaskDetailsItem({ id: 'i' }) }).fireEvent()
  first([task({}, 0)])
  await shows('4人完成')
  expect(button('去完成')).toBeUndefined()
  await expect.poll(() => host.bodiesOf(statistics)).toMatchObject([{ userId: '7' }])
  expect(host.bodiesOf(tasksPath)[0]).toMatchObject({ userId: '7', appCourseId: 'c' })
})

test('an exercise far down in the list stays there, and its mistakes go out, when it is finished', async () => {
  // The app was ended before those of the first one went out.
  for (const itemId of ['i0', 'i25']) {
    const mistakes = { data: { itemId, falliblePoints: { words: ['kite'], soundmarks: [] } } }
    host.store.set(`WordErrorCache_7_${itemId}`, JSON.stringify(mistakes))
  }
  const tasks = Array.from({ length: 30 }, (_, index) =>
    task({ id: `t${index}`, itemList: [{ id: `i${index}`, flag: 3, status: index % 25 === 0 ? 1 : 0 }] }),
  )
  answers[tasksPath] = ({ page }) => tasks.slice((Number(page) - 1) * 20, Number(page) * 20)
  const { tap, shows, navigator } = showScreen(new CourseDetailsPage('c'))
  await shows('视频课程')
  await tap('打卡日历')
  await shows(`${new Date().getFullYear()}年${new Date().getMonth() + 1}月`)
  await navigator.maybePop()
  new FinishCourseTask({ taskItem: new CourseTaskDetailsItem({ id: 'i25' }) }).fireEvent()
  const sent = ['i0', 'i25'].map(itemId => ({ userId: '7', falliblePointData: { itemId } }))
  await expect.poll(() => host.bodiesOf(statistics)).toMatchObject(sent)
})

test('a failed load of tasks leaves those that are there', async () => {
  answers[tasksPath] = () => Promise.reject(new Error('no network'))
  const { tap, shows, view } = showScreen(new CourseDetailsPage('c'))
  await shows('视频课程')
  const tab = [...view.querySelectorAll('[role=tab]')].at(-1)
  if (tab instanceof HTMLElement) tab.click()
  await shows('打卡任务加载失败，请稍后重试')
  answers[tasksPath] = () => [task({ dateEnd: '2024-03-05 18:00:00' })]
  await tap('重试')
  await shows('0人完成，截止时间03/05 18:00')
  answers[tasksPath] = () => 'no list'
  new FinishCourseTask().fireEvent()
  await expect.poll(() => host.toasts).toEqual(['打卡任务加载失败，请稍后重试'])
  await shows('Day 1')
})

test('the calendar reaches over all tasks, opens without any, and tells that some did not come', async () => {
  answers[tasksPath] = () => Promise.reject(new Error('no network'))
  const { tap, shows, navigator } = showScreen(new CourseDetailsPage('c'))
  await shows('视频课程')
  await tap('打卡日历')
  await shows(`${new Date().getFullYear()}年${new Date().getMonth() + 1}月`)
  await expect.poll(() => host.toasts).toEqual(['打卡任务加载失败，请稍后重试'])
  await navigator.maybePop()
  const pages = [
    Array.from({ length: 20 }, (_, index) => task({ id: `t${index}`, dateStart: '2024-03-05 07:00:00' })),
    [task({ dateStart: '2023-12-31 07:00:00' })],
  ]
  answers[tasksPath] = ({ page }) => (page === 1 ? pages[0] : Promise.reject(new Error('no network')))
  await tap('打卡日历')
  await shows('2024年3月')
  await expect.poll(() => host.toasts).toHaveLength(2)
  await navigator.maybePop()
  answers[tasksPath] = ({ page }) => pages[Number(page) - 1]
  await tap('打卡日历')
  await shows('2023年12月')
})

test('the calendar marks the days with tasks, and follows what the pupil finishes', async () => {
  const day = (completedTaskItemCount: number) => ({
    date: '2024-03-05',
    status: 'IN_PROGRESS',
    taskItemCount: 3,
    completedTaskItemCount,
  })
  answers[path('getTaskCalendar')] = () => ({ days: [{ ...day(1), taskItemCount: '3' }] })
  const from = new Date(2024, 3, 2)
  const { tap, shows, view } = showScreen(new CheckCalendarPage('c', from, new Date(2024, 2, 9)))
  await shows('加载失败，请重试')
  answers[path('getTaskCalendar')] = () => ({ data: { days: [day(1), 'no day'] } })
  await tap('重试')
  await shows('1/305')
  expect(host.bodiesOf(path('getTaskCalendar')).at(-1)).toEqual({
    userId: '7',
    appCourseId: 'c',
    month: '2024-03',
  })
  answers[path('getTaskCalendar')] = () => ({ days: [day(2)] })
  new FinishCourseTask().fireEvent()
  await shows('2/305')

  await tap('2/305')
  await shows('该日期暂无打卡任务')
  expect(view.textContent).toContain('2024年3月5日')
  expect(host.bodiesOf(tasksPath)).toMatchObject([
    { createDate: '2024-03-05 00:00:00', page: 1, pageSize: 100 },
  ])
})

test('a day counts what the pupil has done, and a tap tells what is over', async () => {
  const itemList = [1, 2, 3, 4, 8].map(status => ({ id: `i${status}`, status, flag: 3 }))
  answers[tasksPath] = () => [
    task({ itemList, dateEnd: 'soon' }),
    task({ id: 'u', status: '2', itemList: [] }),
  ]
  const { shows, tap } = showScreen(new CourseDayTasksPage('c', new Date(2024, 2, 5)))
  await shows('3人完成，截止时间soon')
  await shows('0人完成，打卡已结束')
  await tap('已结束')
  await expect.poll(() => host.toasts).toEqual(['当前作业已结束'])
})
