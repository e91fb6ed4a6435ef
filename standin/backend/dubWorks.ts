import { readAloud } from '../host/src/evaluate/Reading.ts'
import { singsound } from '../host/src/evaluate/singsound.ts'
import type { Backend } from './Backend.ts'
import { type Dub, dubOf, dubSummary, sentenceId } from './dubs.ts'
import { timeText } from './orders.ts'

/** A finished dub as the back end keeps it. */
export interface DubWork {
  id: string
  studentId: string
  studentName: string
  headPhotoUrl: string | null
  materialId: string
  score: number
  totalScore: number
  infoUrl: string
  infoVersion: string
  /** 1: published. */
  publish: number
  publishAt: string | null
  createAt: string
  updateAt: string
  totalLikes: number
  likesUserList: string[]
}

const hour = 60 * 60_000

interface Classmate {
  id: string
  name: string
  photo: string | null
  score: number
  likes: number
}

/** Who has dubbed the kite before. */
const classmates: Classmate[] = [
  { id: '2001', name: '梅若溪', photo: 'avatar-girl.jpg', score: 96.4, likes: 23 },
  { id: '2002', name: '赵子墨', photo: 'avatar-boy.jpg', score: 91, likes: 8 },
  { id: '2003', name: '阿卜杜热合曼·买买提艾力', photo: null, score: 84.5, likes: 2 },
  { id: '2004', name: '周舟', photo: 'avatar-girl.jpg', score: 58.2, likes: 0 },
]

/** The document of a classmate's dub, with a recording of every sentence. */
function documentOf(dub: Dub, { score }: Classmate, media: string) {
  const sentenceLibs = dub.lines.map(([begin, end, refText], index) => {
    const audioURL = `${media}/dub-kite-mei-${index + 1}.mp3`
    const length = (end - begin) * 1000
    const scoreOf = (word: string) =>
      Math.min(100, Math.round(score - 12 + ((word.length * 7 + index) % 5) * 6))
    const reading = readAloud({ text: refText, phones: {}, length, isPhones: false, scoreOf })
    const result = singsound['en.sent.score'](reading)
    return {
      materialId: dub.id,
      sentenceId: sentenceId(dub, index),
      audioURL,
      duration: length / 1000,
      evaluatingInfo: { refText, result, audioUrl: audioURL, engineType: 'singsound' },
    }
  })
  return { audioURL: `${media}/dub-kite-mei.mp3`, duration: dub.seconds, sentenceLibs }
}

function worksOfClassmates({ origin, objects }: Backend): DubWork[] {
  const dub = dubOf('dub-kite')
  if (!dub) return []
  const media = `${origin}/media`
  return classmates.map((classmate, index) => {
    const { id, name, photo, score, likes } = classmate
    const key = `dubWorks/${id}.info`
    objects.keep(`/velmo-main/${key}`, JSON.stringify(documentOf(dub, classmate, media)))
    const time = timeText(Date.now() - (index + 1) * 31 * hour)
    const photos = [`${media}/avatar-boy.jpg`, `${media}/avatar-girl.jpg`]
    return {
      id: `works-${id}`,
      studentId: id,
      studentName: name,
      headPhotoUrl: photo && `${media}/${photo}`,
      materialId: dub.id,
      score,
      totalScore: 100,
      infoUrl: `http://velmo-main.${new URL(origin).host}/${key}`,
      infoVersion: '1.0.0',
      publish: 1,
      publishAt: time,
      createAt: time,
      updateAt: time,
      totalLikes: likes,
      likesUserList: Array.from({ length: Math.min(likes, 5) }, (_, at) => photos[at % 2] ?? ''),
    }
  })
}

/** The dubs that pupils have saved. Each phone has a school of its own. */
export class DubWorks {
  private readonly phones = new Map<unknown, DubWork[]>()

  constructor(private readonly backend: Backend) {}

  of(phone: unknown): DubWork[] {
    const works = this.phones.get(phone) ?? worksOfClassmates(this.backend)
    this.phones.set(phone, works)
    return works
  }

  add(phone: unknown, data: Record<string, unknown>): DubWork {
    const now = timeText(Date.now())
    const work = {
      ...(data as unknown as DubWork),
      id: `works-${crypto.randomUUID()}`,
      publishAt: data.publish === 1 ? now : null,
      createAt: now,
      updateAt: now,
      totalLikes: 0,
      likesUserList: [],
    }
    this.of(phone).push(work)
    return work
  }

  /** As replies show it, with its material. */
  shown(work: DubWork) {
    const dub = dubOf(work.materialId)
    if (!dub) return work
    const { materialName, coverUrl, videoDuration, sentenceCount } = dubSummary(dub, this.backend.origin)
    return { ...work, materialName, coverUrl, videoDuration, sentenceCount }
  }
}
