import { courseOf } from './courses/courses.ts'
import { courseTasks } from './courses/courseTasks.ts'
import { enrolledIn } from './courses/enrolments.ts'
import { timeText } from './orders.ts'
import type { Pupil } from './pupils.ts'
import { bag, day, type Group, hour, item, type Sample } from './taskGroups.ts'
import { chosenOf } from './texts/texts.ts'

/** Names of all lengths, every type of homework and every status. */
const bags: Group[] = [
  bag(
    'bag-unit',
    'Unit 3 课后作业',
    [
      item('unit-text', '朗读课文 The Kite Festival', 3),
      item('unit-questions', '听力练习', 5),
      item('unit-writing', '单元写作：My Favourite Weekend', 4),
    ],
    { ends: 5 * hour },
  ),
  bag('bag-types', '七年级上册第三单元综合练习（单词、课文、音标、配音与写作全部题型）', [
    item('type-7', '第三单元单词', 7),
    item('type-9', '第三单元重点短语', 9),
    item('type-24', '课文跟读 We Built a Kite', 24),
    item('type-2', '认识音标 /æ/ 和 /e/', 2),
    item('type-8', '趣味配音 小小风筝', 8),
    item('type-13', '同步笔试', 13),
    item('type-14', '单元写作', 14),
    item('type-25', '音标计划第 5 课', 25),
    item('type-26', '音标计划练习', 26),
    item('type-27', '听读 We Built a Kite', 27),
    item('type-30', '随身听练习', 30),
    item('type-3', '拓展阅读', 3),
    item('type-4', '期中笔试卷', 4),
    item('type-5', '听说题组', 5),
    item('type-99', '新题型：看图说话', 99),
  ]),
  bag(
    'bag-states',
    '国庆假期作业',
    [
      item('state-0', '去完成的作业，而且它的名字很长很长，长得要好几行才能写下：Reading and Speaking', 3),
      item('state-7', '过了截止时间，可以补交', 5, { status: '7', ends: -3 * hour }),
      item('state-lock', '学习卡没有包含的内容', 3, { isLock: 1 }),
      item('state-1', '完成得很好', 3, { status: '1', score: 96 }),
      item('state-3', '还可以更好', 4, { status: '3', score: 72.5 }),
      item('state-5', '需要再练一练', 5, { status: '5', score: 41 }),
      item('state-4', '完成了，老师还没有公布成绩', 4, { status: '4', score: 88, toPublic: 2 }),
      item('state-6', '批改后可以再做', 3, { status: '6', score: 60 }),
      item('state-8', '老师已批改', 4, { status: '8', score: 100 }),
      item('state-2', '没有完成，已经结束', 3, { status: '2' }),
      item('state-10', '明天才开始', 3, { status: '10' }),
    ],
    { status: '7', ends: -20 * hour },
  ),
  bag('bag-old-words', '旧版单词作业', [item('old-word', '第二单元单词', 7)], {
    wordHomeworkVersion: null,
    ends: 9 * day,
  }),
  bag('bag-writing', '书面作业', [
    item('writing-short', '每日一练', 14),
    item('writing-long', '单词大闯关 100 题', 14),
    item('writing-secret', '老师统一公布成绩的小测', 13, { toPublic: 2, publicTime: '2099-01-01 08:00:00' }),
    item('writing-once', '只能做一次的小测', 14, { answerTimes: 2 }),
  ]),
  bag('bag-texts', '课文朗读与背诵', [
    item('text-short', '跟读 At the Library 的第一句', 24, {
      paperQuestionIds: chosenOf('text-library', { ways: [2], count: 1 }),
    }),
    item('text-whole', '朗读并背诵 A Letter from Mia', 24, {
      paperQuestionIds: chosenOf('text-letter', { ways: [1, 2, 5], isWhole: true }),
    }),
    item('text-once', '只能读一次：At the Library', 24, {
      answerTimes: 2,
      paperQuestionIds: chosenOf('text-library', { ways: [2, 5], count: 2 }),
    }),
    item('text-strict', '要读到 90 分：At the Library', 24, {
      minFinishRate: 90,
      paperQuestionIds: chosenOf('text-library', { ways: [1, 2], isWhole: true, count: 1 }),
    }),
    item('text-secret', '老师统一公布成绩的朗读', 24, {
      toPublic: 2,
      publicTime: '2099-01-01 08:00:00',
      paperQuestionIds: chosenOf('text-library', { ways: [1], isWhole: true }),
    }),
  ]),
  bag('bag-phonetics', '音标小课堂', [
    item('symbols-strict', '读好 /ʃ/ 才过关（80 分）', 2, { minFinishRate: 80 }),
    item('symbols-once', '只能读一次的音标', 2, { answerTimes: 2 }),
    item('plan-short', '音标计划小练习', 26),
    item('films-one', '一分钟音标课', 25),
  ]),
  bag('bag-listening', '听力磨耳朵', [
    item('listening-boat', '听读 The Little Boat', 27, { materialId: 'listen-boat' }),
    item('listening-flowers', '听读 Flowers in the Morning', 27, { materialId: 'listen-flowers' }),
    item('listening-locked', '学习卡没有包含的听读素材', 27, { materialId: 'listen-kite', isLock: 1 }),
    item('listening-film', '看短片，听对话 Who Ate My Carrots?', 27, { materialId: 'listen-film' }),
    item('listening-practice', '随身听练习：灯塔守护人', 30, { materialId: 'listen-lighthouse' }),
  ]),
  bag('bag-words', '每日单词打卡', [item('short-words', '今天的五个单词', 7)], { ends: 10 * hour }),
  bag('bag-later', '下周预习', [item('later-text', '预习课文', 3, { status: '10' })], {
    status: '10',
    starts: 1,
    ends: 8 * day,
  }),
  bag(
    'bag-done',
    'Unit 2 课后作业',
    [
      item('done-text', '朗读课文', 3, { status: '1', score: 90 }),
      item('done-dub', '趣味配音 小小风筝', 8, { status: '1', score: 91 }),
      item('done-dub-once', '趣味配音（只能配一次）', 8, {
        status: '1',
        score: 91,
        answerTimes: 2,
        toPublic: 2,
      }),
    ],
    { status: '1', ends: -6 * day },
  ),
]

/** An item that was finished from the beginning. */
export const isDoneBefore = (itemId: unknown): boolean =>
  bags.some(({ items }) => items.some(({ id, status }) => id === itemId && status === '1'))

const exam = (id: string, name: string, status: string, ends: number): Sample => ({
  id,
  name,
  status,
  ends,
  bagId: `bag-${id}`,
  paperId: `paper-${id}`,
})

const exams: Sample[] = [
  exam('exam-new', '广州市 2025 年初中英语听说考试模拟卷（一）', '0', 3 * hour),
  exam('exam-soon', '期末听说模拟考试', '10', 5 * day),
  exam('exam-secret', '第二次月考听说模拟', '4', -day),
  exam('exam-done', '第一次月考听说模拟', '1', -20 * day),
  exam('exam-over', '开学摸底听说测试', '2', -30 * day),
]

/** What a pupil has finished on a phone, or has to do again. */
const marks = new Map<string, { status: string; score: number | null; updateAt?: string }>()

const keyOf = (phone: unknown, pupilId: unknown, id: unknown) => `${phone} ${pupilId} ${id}`

/** An item, an exam or a whole bag: the lists know it from now on. */
export function finish(phone: unknown, pupilId: unknown, id: unknown, score: number | null = null): void {
  marks.set(keyOf(phone, pupilId, id), { status: '1', score, updateAt: timeText() })
}

/** What was handed in is not enough: the item is open again, and its bag with it. */
export function sendBack(phone: unknown, pupilId: unknown, id: unknown): void {
  const bag = bags.find(({ items }) => items.some(each => each.id === id))
  for (const each of [id, bag?.id]) marks.set(keyOf(phone, pupilId, each), { status: '0', score: null })
}

/** An item of a homework bag or of a course task; undefined when there is none. */
export const itemOf = (itemId: unknown) =>
  [...bags, ...courseTasks].flatMap(({ items }) => items).find(({ id }) => id === itemId)

/** Whether a score, in percent, is what the teacher asks for. */
export const isEnough = (itemId: unknown, score: number | null): boolean =>
  score !== null && score >= Number(itemOf(itemId)?.minFinishRate ?? 0)

/** The type of a homework item or of one of a course task; undefined when there is no such item. */
export const flagOf = (itemId: unknown) => itemOf(itemId)?.flag

const done = new Set(['1', '3', '4', '5', '6', '8'])

export const isDone = ({ status }: { status: unknown }) => done.has(String(status))

/** On the hour, as teachers set it. */
const timeOf = (fromNow: unknown) => timeText(Math.ceil((Date.now() + Number(fromNow)) / hour) * hour)

function startOfDay(fromToday: number) {
  const date = new Date()
  date.setHours(0, 0, 0, 0)
  return timeText(date.setDate(date.getDate() + fromToday))
}

/** The homework of one pupil as their phone sees it. */
export class Homework {
  constructor(
    private readonly pupil: Pupil,
    private readonly phone: string,
  ) {}

  get bags() {
    return bags.map(each => this.headOf(each))
  }

  /** Null when there is no such bag. */
  bag(bagId: unknown) {
    const found = bags.find(({ id }) => id === bagId)
    if (!found) return null
    const { name, wordHomeworkVersion } = found
    const itemList = found.items.map(each => ({ ...this.now(each, found.ends), bagId }))
    return { name, wordHomeworkVersion, itemList }
  }

  item(itemId: unknown) {
    const { id } = bags.find(({ items }) => items.some(each => each.id === itemId)) ?? {}
    return this.bag(id)?.itemList.find(each => Object(each).id === itemId) ?? null
  }

  courseItem(itemId: unknown) {
    const task = courseTasks.find(({ items }) => items.some(({ id }) => id === itemId))
    const { itemList = [] } = task ? this.withItems(task) : {}
    return itemList.find(each => Object(each).id === itemId) ?? null
  }

  bagIdOf(itemId: unknown) {
    return bags.find(({ items }) => items.some(({ id }) => id === itemId))?.id ?? null
  }

  exam(examId: unknown) {
    const found = exams.find(({ id }) => id === examId)
    return found ? [this.now(found, Number(found.ends))] : []
  }

  get exams() {
    return exams.map(each => this.now(each, Number(each.ends)))
  }

  /** Of the courses that still run. */
  get courseTasks() {
    const running = [...this.courses].filter(id => (courseOf(id)?.ends ?? 1) > 0)
    return running.flatMap(id => this.courseTasksWithItems(id)).map(({ itemList: _, ...head }) => head)
  }

  /** The ids of the courses in which the pupil is enrolled. */
  get courses() {
    return enrolledIn(this.phone, this.pupil.id)
  }

  courseTasksWithItems(appCourseId: unknown) {
    return courseTasks.filter(each => each.appCourseId === appCourseId).map(each => this.withItems(each))
  }

  /** A task of which nothing is left to do is finished. */
  private withItems(task: Group) {
    const itemList = task.items.map(each => {
      const item = this.now(each, task.ends)
      return { ...item, status: Number(item.status) }
    })
    const head = this.headOf(task)
    const status = head.status === '0' && itemList.every(isDone) ? '1' : head.status
    return { ...head, status, createAt: startOfDay(task.starts), itemList }
  }

  private headOf({ items: _, starts, ends, ...head }: Group) {
    return { ...this.now(head, ends), dateStart: startOfDay(starts), dateEnd: timeOf(ends) }
  }

  private now<T extends { id: string; ends?: unknown }>({ ends, ...sample }: T, groupEnds: number) {
    const news = marks.get(keyOf(this.phone, this.pupil.id, sample.id))
    return { ...sample, dateEnd: timeOf(ends ?? groupEnds), ...news }
  }
}
