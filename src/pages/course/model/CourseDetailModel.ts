import { asMap, type JsonMap, mapsIn } from '@/platform/json.ts'
import { jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { CourseCatalogModel } from './CourseCatalogModel.ts'
import { courseCount, courseFlag, coursePrice, courseText, priceTextOf } from './courseFields.ts'

/** How often each lesson was played, by its id. */
function playCountsOf({ catalogStats }: JsonMap): Map<string, number> {
  const stats = mapsIn(Object.values(asMap(catalogStats) ?? {}))
  const known = stats.filter(({ catalogId }) => String(catalogId ?? '') !== '')
  return new Map(
    known.map(({ catalogId, totalPlayCount }) => [String(catalogId), courseCount.read(totalPlayCount)]),
  )
}

const lessons = {
  read: (value: unknown, _key: string, course: JsonMap = {}) => {
    const counts = playCountsOf(course)
    return mapsIn(value).map(json => {
      const lesson = CourseCatalogModel.fromJson(json)
      const playCount = counts.get(lesson.id) ?? lesson.playCount
      return Object.assign(lesson, { playCount })
    })
  },
  initial: (): CourseCatalogModel[] => [],
}

/** A course with its lessons. */
export class CourseDetailModel extends jsonRecord({
  id: courseText,
  name: courseText,
  coverUrl: courseText,
  sellPrice: coursePrice,
  originalPrice: coursePrice,
  /** The picture that introduces the course. */
  detailUrl: courseText,
  /** 1: the teaching assistant can be added in WeChat. */
  wechatEnabled: courseCount,
  wechatTitle: courseText,
  wechatIntro: courseText,
  wechatQrUrl: courseText,
  wechatLink: courseText,
  registerCount: courseCount,
  catalogs: lessons,
  /** Whether the pupil is enrolled. */
  registered: courseFlag,
  appCourseType: courseText,
}) {
  get priceText(): string {
    return priceTextOf(this.sellPrice)
  }

  get originalPriceText(): string {
    return priceTextOf(this.originalPrice)
  }

  get isLiveCourse(): boolean {
    return this.appCourseType === 'LIVE_COURSE'
  }

  get shouldShowAssistant(): boolean {
    return this.registered && this.wechatEnabled === 1
  }
}
