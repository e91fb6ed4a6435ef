import { decimal, forgiving, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

/** A film of the phonetic plan. */
export class VideoCourseModel extends jsonRecord(
  forgiving({
    id: lenientText,
    title: text,
    coverUrl: text,
    videoUrl: text,
    /** In seconds. */
    videoDuration: decimal,
    /** How much the pupil has seen, in percent. */
    progress: integer,
  }),
) {
  /** Seen to its end, and the server knows it. */
  isLearnt = false
}
