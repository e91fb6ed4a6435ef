import { beforeEach, expect, test } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { PupilRoutes } from '@/common/base/PupilRoutes.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { CoursePage } from './CoursePage.tsx'

const mine = '/apiv2/student/appCourse/listInProgressCourses'
const offered = '/apiv2/student/appCourse/searchAllCourse'

const pupil = { id: '1', loginAccount: 'pupil', provinceId: '44', cityId: '4401', gradeId: '2' }

const logIn = (record: object) => {
  const user = UserData.fromJson(record)
  UserData.refreshLoggedUserData(user)
  UserContext.shared.sendUserDataChange(user)
}

const courses = (count: number, name: string) =>
  Array.from({ length: count }, (_, index) => ({ id: `${name}${index}`, name: `${name} ${index}` }))

let host: FakeHost
let answer: (path: string, body: Record<string, unknown>) => unknown
let asked: unknown[]

beforeEach(() => {
  host = new FakeHost()
  asked = []
  answer = path => (path === mine ? courses(1, 'mine') : courses(2, 'offered'))
  host.backend = async (path, body) => {
    if (path === offered) asked.push(body)
    return { state: 11, data: await answer(path, Object(body)) }
  }
  logIn(pupil)
})

test('what is on offer goes with the place and the school, and with nobody else', async () => {
  const { shows, hides, navigator } = showScreen(new CoursePage())
  // A tab stays when pupils change places.
  if (navigator.current) PupilRoutes.release(navigator.current)
  await shows('offered 1')
  let late = (_: unknown) => {}
  answer = (path, { cityId }) => {
    if (path === mine) return courses(1, 'ours')
    return cityId === '4403' ? new Promise(resolve => (late = resolve)) : { data: courses(1, 'new') }
  }
  logIn({ ...pupil, cityId: '4403' })
  await expect.poll(() => asked).toHaveLength(2)
  await shows('ours 0')
  logIn({ ...pupil, id: '2', gradeId: '4' })
  await hides('mine 0')
  late({ pageContents: courses(1, 'old') })
  await shows('new 0')
  await shows('ours 0')
  await hides('old 0')
  const page = { provinceId: '44', page: 1, pageSize: 20 }
  expect(asked).toEqual([
    { ...page, cityId: '4401', gradeId: '7' },
    { ...page, cityId: '4403', gradeId: '7' },
    { ...page, cityId: '-1', gradeId: '8' },
  ])
})

test('a part that cannot be had says so and can be tried again; a finished task shows at once', async () => {
  answer = path => (path === mine ? Promise.reject(new Error('no network')) : [])
  const { tap, shows, hides } = showScreen(new CoursePage())
  await shows('暂无可报名课程')
  await expect.poll(() => host.toasts).toEqual(['我的课程加载失败，请稍后重试'])
  answer = path => (path === mine ? [{ id: 'a', name: 'A', itemCount: 5, finishedItemCount: 2 }] : 'none')
  await tap('加载失败，点击重试')
  await shows('2/5')
  await hides('加载失败')
  answer = () => [{ id: 'a', name: 'A', itemCount: 5, finishedItemCount: 3 }]
  new FinishCourseTask().fireEvent()
  await shows('3/5')
})
