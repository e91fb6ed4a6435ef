import { asText, type Field, jsonRecord, pageOf, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { FeedbackMediaUtils, type FeedbackRemoteMedia } from '../utils/FeedbackMediaUtils.ts'

/** Its integer part, also of a number as a text. */
const readStatus: Field<number> = {
  read: value => {
    const number = typeof value === 'string' && /^\s*[+-]?\d+\s*$/.test(value) ? Number(value) : value
    return typeof number === 'number' ? Math.trunc(number) : null
  },
}

const withBlank = (time: string | null) => (time ?? '').replaceAll('T', ' ')

/** What a pupil has told customer service, and the answer. */
export class FeedbackModel extends jsonRecord({
  id: asText,
  createAt: text,
  content: text,
  /** Addresses with "|" between them, as in `replyFiles`. */
  photos: text,
  logFile: text,
  replyContent: text,
  replyTime: text,
  replyFiles: text,
  replyReadStatus: readStatus,
}) {
  get mediaList(): FeedbackRemoteMedia[] {
    return FeedbackMediaUtils.parseMediaUrls(this.photos)
  }

  get replyMediaList(): FeedbackRemoteMedia[] {
    return FeedbackMediaUtils.parseMediaUrls(this.replyFiles)
  }

  get createAtText(): string {
    return withBlank(this.createAt)
  }

  get replyTimeText(): string {
    return withBlank(this.replyTime)
  }
}

/** One page of what the pupil has told. */
export class FeedbackPageModel extends jsonRecord({
  page: lenientInteger,
  pageSize: lenientInteger,
  total: lenientInteger,
  pageContents: pageOf(FeedbackModel),
}) {}
