import { dubDetails, dubOf } from '../dubs.ts'
import { timeText } from '../orders.ts'
import { readingText } from '../texts/texts.ts'

const day = 24 * 60 * 60_000

export interface Contest {
  id: string
  title: string
  activityMaterialType: 'VIDEO' | 'READING'
  cover: string
  description: string
  /** In days from now. */
  begins: number | null
  ends: number | null
  /** Of what pupils read or dub for it. */
  materials: string[]
  /** False where only pupils take part who have won before. */
  allowJoin?: boolean
}

const films = ['dub-kite', 'dub-kite-2', 'dub-rain-4', 'dub-carrots', 'dub-moon']
const texts = ['text-kite', 'text-library', 'text-letter']

const rules =
  '选一段你喜欢的素材，录下你的声音。得分达到三颗星就能提交作品，作品可以被同学点赞，也可以随时换成更好的一次。' +
  '比赛结束时，榜单前十名的同学会收到老师准备的小礼物。别忘了在安静的地方录音！'

/** One of each kind that runs, one that has not begun, one that has ended and one for winners. */
const current: Contest[] = [
  {
    id: 'event-dub',
    title: '小小配音家',
    activityMaterialType: 'VIDEO',
    cover: 'event-dub.webp',
    description: rules,
    begins: -3,
    ends: 11,
    materials: films,
  },
  {
    id: 'event-reading',
    title: '“声”入人心：全市中学生英语朗读大赛',
    activityMaterialType: 'READING',
    cover: 'event-reading.webp',
    description: '读出你的声音。',
    begins: -3,
    ends: 11,
    materials: texts,
  },
  {
    id: 'event-soon',
    title: '冬日故事朗读会',
    activityMaterialType: 'READING',
    cover: 'event-reading.webp',
    description: rules,
    begins: 5,
    ends: 20,
    materials: texts,
  },
  {
    id: 'event-final',
    title: '小小配音家 · 总决赛',
    activityMaterialType: 'VIDEO',
    cover: 'event-dub.webp',
    description: '只有初赛入围的同学可以参加。',
    begins: -1,
    ends: 6,
    materials: films,
    allowJoin: false,
  },
  {
    id: 'event-ended',
    title: 'Autumn Reading Festival: Stories, Letters and Poems from Around the World',
    activityMaterialType: 'READING',
    cover: '',
    description: rules,
    begins: -40,
    ends: -10,
    materials: texts,
  },
]

/** Enough for a second page. */
const earlier: Contest[] = Array.from({ length: 9 }, (_, index) => ({
  id: `event-month-${9 - index}`,
  title: `${9 - index}月配音擂台`,
  activityMaterialType: 'VIDEO',
  cover: 'event-dub.webp',
  description: rules,
  begins: -70 - index * 30,
  ends: -50 - index * 30,
  materials: films,
}))

export const contests = [...current, ...earlier]

/** Those that the home tab shows. */
export const currentContests = current

const timeIn = (days: number | null) => (days === null ? null : timeText(Date.now() + days * day))

/** As lists show it. */
export const contestSummary = (contest: Contest, origin: string) => ({
  id: contest.id,
  title: contest.title,
  activityMaterialType: contest.activityMaterialType,
  coverUrl: contest.cover && `${origin}/media/${contest.cover}`,
  beginAt: timeIn(contest.begins),
  endAt: timeIn(contest.ends),
  description: contest.description,
  allowJoin: contest.allowJoin ?? true,
})

/** What is read or dubbed, with all that belongs to it. */
export function entryMaterial(id: unknown, origin: string) {
  const dub = dubOf(id)
  if (dub) return dubDetails(dub, origin)
  const text = readingText(id, origin)
  return text && { ...text, content: text.originalText.replaceAll('#', '') }
}
