import { day } from '../taskGroups.ts'
import type { LessonFilm } from './lessonFilms.ts'

interface Lesson {
  name: string
  film?: LessonFilm
  picture?: string
  pdf?: string
  pages?: number
  isOff?: boolean
}

export interface Course {
  id: string
  name: string
  description: string
  cover: string
  price: number
  originalPrice?: number
  priceTag?: string
  type?: 'TRAINING_CAMP' | 'LIVE_COURSE'
  /** Of the school: "7" for junior, "8" for senior high schools. */
  gradeId?: string
  /** Offered in this city alone. */
  cityId?: string
  registerCount?: number
  /** From now, in milliseconds. */
  ends?: number
  assistant?: boolean
  /** Without a picture that introduces the course. */
  isPlain?: boolean
  lessons?: Lesson[]
}

const phonicsLessons: Lesson[] = [
  {
    name: '第 1 课 字母和它们的声音',
    picture: 'cover-kite.jpg',
    pdf: 'handout-kite.pdf',
    pages: 8,
  },
  {
    name: '第 2 课 字母组合 ch、sh、th：舌头放在哪里，气从哪里出来，一次讲清楚',
    film: 'rescued',
    picture: 'cover-boat.jpg',
    pdf: 'handout-sentences.pdf',
    pages: 200,
  },
  { name: '第 3 课 长元音和短元音', film: 'late', picture: 'cover-library.jpg' },
  { name: '第 4 课 魔法 e', film: 'broken', pdf: 'handout-damaged.pdf', pages: 4 },
  { name: '第 5 课 双写字母', film: 'stuck', pdf: 'handout-large.pdf', pages: 8 },
  { name: '第 6 课 不发音的字母', film: 'missing', pdf: 'handout-lost.pdf', pages: 4 },
  { name: '第 7 课（录制中）', isOff: true },
]

const lessonsOf = (topics: readonly string[]): Lesson[] =>
  topics.map((topic, index) => ({
    name: `第 ${index + 1} 课 ${topic}`,
    picture: ['course-book.webp', 'course-exam.webp', 'cover-boat.jpg'][index % 3] ?? '',
    ...(index % 2 === 0 && { pdf: 'handout-kite.pdf', pages: 8 }),
  }))

const unitLessons = lessonsOf(['单词与短语', '课文精讲', '重点语法', '单元写作'])

/** One course for each unit of the books, which fill more than a page of the list. */
const units: Course[] = ['七年级上册', '七年级下册', '八年级上册'].flatMap((book, year) =>
  Array.from({ length: 7 }, (_, index) => ({
    id: `unit-${year}-${index + 1}`,
    name: `${book} Unit ${index + 1} 同步精讲`,
    description: '单词、课文、语法、写作，四节课学完一个单元',
    cover: ['course-book.webp', 'cover-library.jpg', 'course-grammar.webp'][index % 3] ?? '',
    price: 29.9 + 10 * year,
    ...(index % 2 === 0 && { originalPrice: 59 }),
    registerCount: 37 * (index + 1) * (3 - year),
    lessons: unitLessons,
  })),
)

export const courses: Course[] = [
  {
    id: '7001',
    name: '听说考试四周冲刺营',
    description: '每天一练，名师逐题点评，四周把听说分数提上去',
    cover: 'course-exam.webp',
    price: 99,
    originalPrice: 199,
    priceTag: '限时特惠',
    type: 'TRAINING_CAMP',
    registerCount: 1286,
    assistant: true,
    lessons: lessonsOf([
      '模仿朗读：停顿和重音',
      '听选信息：先看题再听',
      '回答问题：抓住疑问词',
      '信息转述：用思维导图记要点',
      '询问信息：一般疑问句和特殊疑问句',
      '全真模拟一',
      '全真模拟二',
      '考前一天做什么',
    ]),
  },
  {
    id: 'course-phonics',
    name: '趣味自然拼读：从字母到单词',
    description: '看到就会读，听到就会写',
    cover: 'cover-kite.jpg',
    price: 199,
    type: 'TRAINING_CAMP',
    registerCount: 1234567,
    ends: 24 * day,
    assistant: true,
    lessons: phonicsLessons,
  },
  {
    id: 'course-live',
    name: '周六晚七点直播课：和外教聊聊你的周末，带上你的问题和一张照片',
    description: '每周六 19:00，不见不散',
    cover: 'course-live.webp',
    price: 0,
    type: 'LIVE_COURSE',
    registerCount: 86,
    ends: 60 * day,
    lessons: lessonsOf(['自我介绍', '我的周末']),
  },
  {
    id: 'course-camp',
    name: '暑期三十天打卡营',
    description: '每天十五分钟，假期不掉队',
    cover: 'course-camp.webp',
    price: 59,
    priceTag: ' ',
    registerCount: 420,
    ends: -3 * day,
    lessons: lessonsOf(['开营', '结营']),
  },
  {
    id: 'course-grammar',
    name: '语法入门：时态一次学会',
    description: '一般现在时、现在进行时、一般过去时',
    cover: 'course-grammar.webp',
    price: 49,
    registerCount: 58,
    ends: -40 * day,
    lessons: [],
  },
  {
    id: 'course-empty',
    name: '英文歌曲跟我唱（筹备中）',
    description: '课程正在录制，敬请期待',
    cover: '',
    price: 19.5,
    registerCount: 0,
    isPlain: true,
  },
  ...units,
  {
    id: 'shenzhen',
    name: '深圳中考英语专题',
    description: '只在深圳开设',
    cover: 'course-exam.webp',
    price: 128,
    cityId: '440300',
    lessons: unitLessons,
  },
  ...['高一词汇 3500', '高考听说满分计划', '高中语法长难句'].map((name, index) => ({
    id: `senior-${index + 1}`,
    name,
    description: '高中英语名师团队主讲',
    cover: ['cover-library.jpg', 'course-exam.webp', 'course-grammar.webp'][index] ?? '',
    price: 199 + 100 * index,
    gradeId: '8',
    registerCount: 310 * (index + 1),
    lessons: unitLessons,
  })),
]

export const courseOf = (id: unknown): Course | undefined => courses.find(each => each.id === id)
