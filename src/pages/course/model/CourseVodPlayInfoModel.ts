import { type JsonMap, mapsIn } from '@/platform/json.ts'
import { jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { courseCount, courseText } from './courseFields.ts'

/** One stream of a lesson's video. */
export class CourseVodPlaySource extends jsonRecord({
  playURL: courseText,
  /** Names the codec: "H264", "H265" … */
  specification: courseText,
  height: courseCount,
  status: courseText,
}) {
  get isUsable(): boolean {
    return this.playURL.trim() !== '' && this.status.trim().toLowerCase() === 'normal'
  }
}

const lifetime = 36 * 3_600_000

/** From where a lesson can be played. The addresses hold for a day and a half. */
export class CourseVodPlayInfoModel {
  private readonly fetchedAt = Date.now()

  private constructor(
    readonly success: boolean,
    readonly usableSources: readonly CourseVodPlaySource[],
    readonly errorCode: string,
    /** Of the phone, for which the video service has chosen. */
    readonly networkType: string,
  ) {}

  static fromJson(
    { success, playInfoList, errorCode }: JsonMap,
    networkType: string,
  ): CourseVodPlayInfoModel {
    const sources = mapsIn(playInfoList).map(each => CourseVodPlaySource.fromJson(each))
    const usable = sources.filter(({ isUsable }) => isUsable)
    return new CourseVodPlayInfoModel(success === true, usable, String(errorCode ?? '').trim(), networkType)
  }

  get isFresh(): boolean {
    return Date.now() - this.fetchedAt < lifetime
  }
}
