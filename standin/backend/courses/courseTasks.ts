import { bag, day, type Group, hour, item, type Sample } from '../taskGroups.ts'
import { chosenOf } from '../texts/texts.ts'
import { courses } from './courses.ts'
import { firstCourses } from './enrolments.ts'

const courseItem = (id: string, name: string, flag: number, status = 0, more: object = {}) =>
  item(id, name, flag, { status, ...more })

const courseTask = (id: string, name: string, items: Sample[], more: object = {}): Group => ({
  ...bag(
    id,
    name,
    items.map(each => ({ ...each, appCourseTaskId: id })),
    { wordHomeworkVersion: undefined },
  ),
  appCourseId: 'course-phonics',
  createBy: '周老师',
  headPortraitUrl: null,
  notifyMsg: '每天十分钟，大声读出来！',
  finishedStudentCount: 12,
  ...more,
})

const phonics: Group[] = [
  courseTask(
    'day5',
    '自然拼读第 5 天打卡',
    [
      courseItem('day5-words', '今日单词', 9),
      courseItem('day5-text', '跟读短文', 3),
      courseItem('day5-writing', '每日一练', 13),
      courseItem('day5-library', '情景对话 At the Library', 24, 0, {
        paperQuestionIds: chosenOf('text-library', { ways: [2, 5, 1] }),
      }),
      courseItem('day5-phonetics', '音标计划练习', 26),
      courseItem('day5-done', '听音练习', 5, 1, { score: 92 }),
    ],
    { starts: 0 },
  ),
  courseTask(
    'day4',
    '自然拼读第 4 天打卡：字母组合 ch、sh、th 的发音规则与拼读练习',
    [
      courseItem('day4-text', '跟读短文', 3, 7),
      courseItem('day4-questions', '小测验', 5, 2),
      courseItem('day4-next', '明日预告', 3, 10),
    ],
    { starts: -1, ends: -5 * hour },
  ),
  courseTask('day1', '自然拼读第 1 天打卡', [courseItem('day1-text', '跟读短文', 3, 3, { score: 78 })], {
    status: '2',
    starts: -5,
    ends: -4 * day,
  }),
]

const live: Group[] = [
  courseTask('live2', '课后练习：写下你和外教聊的三件事', [courseItem('live2-text', '跟读对话', 3)], {
    appCourseId: 'course-live',
    createBy: 'Ms Taylor',
    notifyMsg: null,
    finishedStudentCount: 41,
    starts: -2,
  }),
  courseTask('live1', '课前热身', [courseItem('live1-text', '跟读短文', 3, 1, { score: 95 })], {
    appCourseId: 'course-live',
    createBy: 'Ms Taylor',
    notifyMsg: '',
    status: '2',
    starts: -9,
    ends: -7 * day,
  }),
]

/** More than a page, over two months or three, since each seventh day was free. The pupil left out every fifth task. */
const camp: Group[] = Array.from({ length: 30 }, (_, index) => {
  const number = 30 - index
  const id = `camp${number}`
  const isLeftOut = number % 5 === 3
  const daysAgo = index + Math.floor(index / 6) + 4
  return courseTask(
    id,
    `第 ${number} 天打卡`,
    [
      courseItem(`${id}-text`, '每日朗读', 3, 1, { score: 70 + (number % 30) }),
      courseItem(`${id}-questions`, '每日一听', 5, isLeftOut ? 2 : 1, isLeftOut ? {} : { score: 88 }),
    ],
    { appCourseId: 'course-camp', status: '2', starts: -daysAgo, ends: (1 - daysAgo) * day },
  )
})

/** What awaits whoever enrols in a course today: the first day can still be made up for. */
const firstDays = (courseId: string): Group[] => {
  const task = (number: number, name: string, items: Sample[], more: object = {}) =>
    courseTask(`${courseId}/${number}`, `第 ${number} 天：${name}`, items, { appCourseId: courseId, ...more })
  const itemOf = (number: number, name: string, flag: number, status = 0) =>
    courseItem(`${courseId}/${number}/${flag}`, name, flag, status)
  return [
    task(3, '明天见', [itemOf(3, '模仿朗读', 3, 10)], { status: '10', starts: 1, ends: 2 * day }),
    task(2, '听得清，说得准', [itemOf(2, '听选信息', 5), itemOf(2, '今日单词', 9)], {
      starts: 0,
      ends: day,
    }),
    task(1, '开营热身', [itemOf(1, '模仿朗读', 3, 7)], { status: '7', starts: -1, ends: -2 * hour }),
  ]
}

/** The tasks of all courses, in each the latest first. */
export const courseTasks: Group[] = [
  ...phonics,
  ...live,
  ...camp,
  ...courses.filter(({ id }) => !firstCourses.includes(id)).flatMap(({ id }) => firstDays(id)),
]
