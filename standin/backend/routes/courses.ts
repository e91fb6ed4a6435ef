import type { Backend } from '../Backend.ts'
import { type Course, courseOf, courses } from '../courses/courses.ts'
import { filmLength } from '../courses/lessonFilms.ts'
import { type Homework, isDone } from '../homework.ts'
import { timeText } from '../orders.ts'
import { pupils } from '../pupils.ts'
import { day } from '../taskGroups.ts'
import { forPupil } from './homework.ts'

const pageOf = <T>(rows: readonly T[], { page, pageSize }: Record<string, unknown>) => {
  const [number, size] = [Number(page), Number(pageSize)]
  return { total: rows.length, pageContents: rows.slice((number - 1) * size, number * size) }
}

const mediaOf = (backend: Backend, name: string | undefined) =>
  name ? `${backend.origin}/media/${name}` : ''

/** What the lists and the page of a course have in common. */
const headOf = (backend: Backend, course: Course) => ({
  id: course.id,
  name: course.name,
  coverUrl: mediaOf(backend, course.cover),
  sellPrice: course.price,
  originalPrice: course.originalPrice ?? null,
  priceTag: course.priceTag ?? null,
  description: course.description,
  endTime: timeText(Date.now() + (course.ends ?? 90 * day)),
  registerCount: course.registerCount ?? 0,
  appCourseType: course.type ?? 'NORMAL',
})

/** How often each lesson was played here. */
const plays = new Map<unknown, number>()

const statOf = (catalogId: string, before: number) => ({
  catalogId,
  totalPlayCount: before + (plays.get(catalogId) ?? 0),
})

const lessonsOf = (backend: Backend, { id, lessons = [] }: Course) =>
  lessons.map(({ name, picture, pdf, pages = 0, isOff }, index) => ({
    id: `${id}-lesson${index + 1}`,
    name,
    videoDuration: String(isOff ? 0 : filmLength),
    freeDuration: 20,
    pdfUrl: mediaOf(backend, pdf),
    pdfPage: pages,
    freePage: 2,
    seq: index + 1,
    isEnable: isOff ? 0 : 1,
    vodVideoId: `vod-${id}-${index + 1}`,
    playNum: 0,
    videoCoverUrl: mediaOf(backend, picture),
  }))

const detailOf = (backend: Backend, course: Course, registered: boolean) => ({
  ...headOf(backend, course),
  detailUrl: course.isPlain ? '' : mediaOf(backend, 'course-detail.webp'),
  wechatEnabled: course.assistant ? '1' : '0',
  wechatTitle: '扫码添加助教老师',
  wechatIntro: '进群领取讲义，有问题随时问',
  wechatQrUrl: mediaOf(backend, 'assistant-qr.webp'),
  wechatLink: 'https://work.weixin.qq.com/ca/assistant',
  registered: registered ? 1 : 0,
  catalogs: lessonsOf(backend, course),
  catalogStats: Object.fromEntries(
    (course.lessons ?? []).map((_, index) => [
      index,
      statOf(`${course.id}-lesson${index + 1}`, 1360 - 170 * index),
    ]),
  ),
})

const itemsOf = (homework: Homework, courseId: unknown) =>
  homework.courseTasksWithItems(courseId).flatMap(({ itemList }) => itemList)

/** The courses of the pupil, with how far they are. */
const coursesOf = (backend: Backend, homework: Homework, isEnded: boolean) =>
  [...homework.courses]
    .flatMap(id => courseOf(id) ?? [])
    .filter(({ ends = 1 }) => ends < 0 === isEnded)
    .map(course => {
      const items = itemsOf(homework, course.id)
      return {
        ...headOf(backend, course),
        itemCount: items.length,
        finishedItemCount: items.filter(isDone).length,
      }
    })

/** The days of a month on which a course has tasks. */
function calendarOf(homework: Homework, courseId: unknown, month: unknown) {
  const today = timeText().slice(0, 10)
  const tasks = homework.courseTasksWithItems(courseId)
  const dates = new Set(tasks.map(({ dateStart }) => dateStart.slice(0, 10)))
  const days = [...dates]
    .filter(date => date.startsWith(String(month)))
    .map(date => {
      const ofDay = tasks.filter(({ dateStart }) => dateStart.startsWith(date))
      const items = ofDay.flatMap(({ itemList }) => itemList)
      const finished = items.filter(isDone).length
      const isOpen = date <= today && ofDay.some(({ status }) => status !== '2')
      return {
        date,
        status: finished === items.length ? 'COMPLETED' : isOpen ? 'IN_PROGRESS' : 'NOT_COMPLETED',
        taskCount: ofDay.length,
        taskItemCount: items.length,
        completedTaskItemCount: finished,
      }
    })
  return { days }
}

/** The courses on offer, those of a pupil and their tasks. */
export function addCourses(backend: Backend): void {
  const path = '/apiv2/student/appCourse'
  backend.route(
    `${path}/listInProgressCourses`,
    forPupil(homework => coursesOf(backend, homework, false)),
  )
  backend.route(
    `${path}/searchMyCourses`,
    forPupil((homework, { data }) => pageOf(coursesOf(backend, homework, data.dateStatus === 2), data)),
  )
  backend.route(`${path}/searchAllCourse`, ({ data }) => {
    const { gradeId, cityId } = data
    const offered = courses.filter(
      ({ gradeId: grade = '7', cityId: city, ends = 1 }) =>
        ends > 0 && (!gradeId || grade === gradeId) && (!city || cityId === '-1' || city === cityId),
    )
    return pageOf(
      offered.map(course => headOf(backend, course)),
      data,
    )
  })
  backend.route(
    `${path}/detail`,
    forPupil((homework, { data }) => {
      const course = courseOf(data.id)
      return course ? detailOf(backend, course, homework.courses.has(course.id)) : null
    }),
  )
  backend.route(
    `${path}/searchTaskWithScoreByCourse`,
    forPupil((homework, { data }) => {
      const ofDay = String(data.createDate ?? '').slice(0, 10)
      const tasks = homework.courseTasksWithItems(data.appCourseId)
      return pageOf(
        tasks.filter(({ dateStart }) => dateStart.startsWith(ofDay)),
        data,
      )
    }),
  )
  backend.route(
    `${path}/getTaskStat`,
    forPupil((homework, { data }) => {
      const open = itemsOf(homework, data.appCourseId).filter(({ status }) => status === 0 || status === 7)
      return { unfinishedItemCount: open.length }
    }),
  )
  backend.route(
    `${path}/getTaskCalendar`,
    forPupil((homework, { data }) => calendarOf(homework, data.appCourseId, data.month)),
  )
  backend.route(`${path}/reportCoursePlay`, ({ data }) => {
    plays.set(data.catalogId, (plays.get(data.catalogId) ?? 0) + 1)
    return true
  })
  backend.route('/apiv2/common/clazz/getClazzById', ({ data }) => {
    const member = Object.values(pupils).find(({ clazzId }) => clazzId === data.id)
    return member && { id: data.id, name: member.className, gradeId: Number(member.gradeId) }
  })
}
