import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { type Field, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import type { CourseVodPlayInfoModel } from './CourseVodPlayInfoModel.ts'
import { courseCount, courseText } from './courseFields.ts'

const trimmed: Field<string> = { read: value => String(value).trim() || null }

/** One lesson of a course. */
export class CourseCatalogModel extends jsonRecord({
  id: courseText,
  name: courseText,
  /** In seconds, as is the part that may be watched before the enrolment. */
  videoDuration: courseCount,
  freeDuration: courseCount,
  /** The handout; empty when there is none. */
  pdfUrl: courseText,
  pdfPage: courseCount,
  /** The pages of the handout that may be read before the enrolment. */
  freePage: courseCount,
  /** Its place in the catalogue. */
  seq: courseCount,
  /** 0: switched off. */
  isEnable: courseCount,
  vodVideoId: courseText,
  playCount: { ...courseCount, readFrom: ['playCount', 'playNum'] },
  videoCoverUrl: trimmed,
}) {
  /** From where it was played last. It holds for other visits to the course too. */
  vodPlayInfo: CourseVodPlayInfoModel | null = null

  /** "04:05", "01:02:03" */
  get duration(): string {
    return VLString.formatTime(Math.max(0, this.videoDuration))
  }
}
