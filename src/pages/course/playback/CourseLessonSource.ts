import type { NetworkType } from '@/common/config/VLMethodChannel.ts'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import { CourseVodPlayInfoException } from '../model/CourseVodPlayInfoException.ts'
import type { CourseVodPlaySource } from '../model/CourseVodPlayInfoModel.ts'
import { CourseVodPlayInfoService } from '../model/CourseVodPlayInfoService.ts'
import { compareLessons } from '../model/sortLessons.ts'

/** Picture heights from which on a stream is of a kind. */
const kinds = { high: 700, middle: 400, low: 300, tiny: 0 }
type Kind = keyof typeof kinds

interface Taste {
  height: number
  /** Best first. */
  kinds: readonly Kind[]
}

const fast: Taste = { height: 720, kinds: ['high', 'middle', 'low', 'tiny'] }
const slow: Taste = { height: 360, kinds: ['low', 'middle', 'high', 'tiny'] }

/** What suits a network. */
const tastes: Record<NetworkType, Taste> = {
  wifi: fast,
  '5g': fast,
  '4g': { height: 480, kinds: ['middle', 'low', 'high', 'tiny'] },
  '3g': slow,
  '2g': slow,
}

/** Some web views play the sound of a film in H.265 without its picture, and report no error. */
const decodesH265 = () =>
  !DeviceSystem.isIOS &&
  document.createElement('video').canPlayType('video/mp4; codecs="hvc1.1.6.L93.B0"') !== ''

/** The streams, best first: by codec, then by height. */
export function orderSources(
  sources: readonly CourseVodPlaySource[],
  networkType: NetworkType,
): CourseVodPlaySource[] {
  const hasChoice = sources.some(({ specification }) => specification.includes('265'))
  const codecs = hasChoice && decodesH265() ? ['265', '264'] : ['264', '265']
  const { height: wanted, kinds: order } = tastes[networkType]
  const ranksOf = ({ specification, height }: CourseVodPlaySource) => {
    const codec = codecs.findIndex(each => specification.includes(each))
    const kind = order.indexOf(kindOf(height))
    return [codec < 0 ? codecs.length : codec, kind, Math.abs(height - wanted)]
  }
  const compare = (one: CourseVodPlaySource, other: CourseVodPlaySource) => {
    const others = ranksOf(other)
    const differences = ranksOf(one).map((rank, index) => rank - (others[index] ?? 0))
    return differences.find(each => each !== 0) ?? 0
  }
  return [...sources].sort(compare)
}

const kindOf = (height: number): Kind =>
  height >= kinds.high ? 'high' : height >= kinds.middle ? 'middle' : height >= kinds.low ? 'low' : 'tiny'

/** An address with a host, or the path of a file. */
const playable = /^(?:https?:\/\/[^\s/?#]\S*|(?:file|asset):\S+|[^\s:]+)$/i

/** For so many milliseconds an answer holds: while a pupil looks at the lessons, the film of the next one is found. */
const lookingTime = 60_000
const answers = new WeakMap<CourseCatalogModel, { resources: Promise<VLPlayVideoItem[]>; askedAt: number }>()

/** The lessons of a course in their order, and from where a pupil can play them. */
export class CourseLessonSource {
  readonly lessons: readonly CourseCatalogModel[]

  constructor(
    lessons: readonly CourseCatalogModel[],
    readonly userId: string,
  ) {
    const first = new Map<string, CourseCatalogModel>()
    for (const lesson of [...lessons].sort(compareLessons)) {
      const id = lesson.id.trim()
      if (id && !first.has(id)) first.set(id, lesson)
    }
    this.lessons = [...first.values()]
  }

  lessonForId(id: string | null): CourseCatalogModel | null {
    return this.lessons.find(each => each.id.trim() === id?.trim()) ?? null
  }

  /** After the last one comes the first again. */
  nextPlayableLesson(currentLessonId: string | null): CourseCatalogModel | null {
    const current = this.lessonForId(currentLessonId)
    const index = current ? this.lessons.indexOf(current) + 1 : 0
    return this.lessons[index % this.lessons.length] ?? null
  }

  /** The videos to try, best first. Rejects when the server names none. */
  resourcesFor(lesson: CourseCatalogModel, { forceRefresh = false } = {}): Promise<VLPlayVideoItem[]> {
    const last = answers.get(lesson)
    const now = performance.now()
    if (last && !forceRefresh && now - last.askedAt < lookingTime) return last.resources
    const resources = this.findResources(lesson, forceRefresh)
    answers.set(lesson, { resources, askedAt: now })
    return resources
  }

  private async findResources(lesson: CourseCatalogModel, forceRefresh: boolean): Promise<VLPlayVideoItem[]> {
    const service = CourseVodPlayInfoService.instance
    const networkType = await service.currentNetworkType()
    const { vodPlayInfo: known } = lesson
    if (forceRefresh || known?.networkType !== networkType || !known.isFresh) {
      const [userId, videoId] = [this.userId, lesson.vodVideoId.trim()]
      if (!userId || !videoId)
        throw new CourseVodPlayInfoException('视频播放参数缺失：userId 或 vodVideoId 为空')
      lesson.vodPlayInfo = await service.fetch(networkType, userId, videoId)
    }
    const sources = orderSources(lesson.vodPlayInfo?.usableSources ?? [], networkType)
    const addresses = sources.map(({ playURL }) => playURL.trim()).filter(url => playable.test(url))
    const items = await Promise.all(addresses.map(url => VLPlayVideoItem.auto(url)))
    return items.filter(item => item !== null)
  }
}
