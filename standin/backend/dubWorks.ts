import { readAloud } from '../host/src/evaluate/Reading.ts'
import { singsound } from '../host/src/evaluate/singsound.ts'
import type { Backend } from './Backend.ts'
import { type Dub, dubOf, dubSummary, sentenceId } from './dubs.ts'
import type { Liked } from './likes.ts'
import { timeText } from './orders.ts'
import { pupils } from './pupils.ts'

/** A finished dub as the back end keeps it. */
export interface DubWork extends Liked {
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
export function dubDocumentOf(dub: Dub, score: number, media: string) {
  const sentenceLibs = dub.lines.map(([begin, end, refText], index) => {
    const audioURL = `${media}/dub-kite-mei-${(index % 5) + 1}.mp3`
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

interface Sample extends Classmate {
  /** What has been dubbed: the kite, in any of its versions. */
  dubId: string
  publish: number
}

/** Nobody else dubs so much: more than a page of works that are saved, and a few that are published. */
const { id, realName: name } = pupils.senior
const worksOfSenior: Sample[] = Array.from({ length: 15 }, (_, index) => ({
  id,
  name,
  photo: null,
  score: 96 - index * 3,
  likes: index === 0 ? 1 : 0,
  dubId: `dub-kite-${2 + (index % 3)}`,
  publish: index < 3 ? 1 : 0,
}))

const samples: Sample[] = [
  ...classmates.map(classmate => ({ ...classmate, dubId: 'dub-kite', publish: 1 })),
  ...worksOfSenior,
]

function sampleWorks({ origin, objects }: Backend): DubWork[] {
  const media = `${origin}/media`
  return samples.flatMap((classmate, index) => {
    const { id, name, photo, score, likes, dubId, publish } = classmate
    const dub = dubOf(dubId)
    if (!dub) return []
    const key = `dubWorks/${id}-${index}.info`
    objects.keep(`/velmo-main/${key}`, JSON.stringify(dubDocumentOf(dub, score, media)))
    const time = timeText(Date.now() - (index + 1) * 31 * hour)
    const photos = [`${media}/avatar-boy.jpg`, `${media}/avatar-girl.jpg`]
    return {
      id: `works-${id}-${index}`,
      studentId: id,
      studentName: name,
      headPhotoUrl: photo && `${media}/${photo}`,
      materialId: dub.id,
      score,
      totalScore: 100,
      infoUrl: `http://velmo-main.${new URL(origin).host}/${key}`,
      infoVersion: '1.0.0',
      publish,
      publishAt: publish ? time : null,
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
    const works = this.phones.get(phone) ?? sampleWorks(this.backend)
    this.phones.set(phone, works)
    return works
  }

  /** On any phone. */
  find(id: unknown): DubWork | undefined {
    return [...this.phones.values()].flat().find(work => work.id === id)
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

  /** Only the pupil's own ones can be changed. */
  ownOf(phone: unknown, { studentId, worksIds }: Record<string, unknown>): DubWork[] {
    const ids = Array.isArray(worksIds) ? worksIds : []
    return this.of(phone).filter(work => work.studentId === studentId && ids.includes(work.id))
  }

  remove(phone: unknown, works: readonly DubWork[]): void {
    this.phones.set(
      phone,
      this.of(phone).filter(work => !works.includes(work)),
    )
  }

  /** As replies show it, with its material. */
  shown({ likedBy: _, ...work }: DubWork) {
    const dub = dubOf(work.materialId)
    if (!dub) return work
    const { materialName, coverUrl, videoDuration, sentenceCount } = dubSummary(dub, this.backend.origin)
    return { ...work, materialName, coverUrl, videoDuration, sentenceCount }
  }
}
