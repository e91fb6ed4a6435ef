import { jsonRecord, pageOf } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { NoticeDetails } from './NoticeDetails.ts'

/** One page of the pupil's messages. */
export class NoticeDetailsModel extends jsonRecord({
  total: lenientInteger,
  page: lenientInteger,
  pageSize: lenientInteger,
  pageContents: pageOf(NoticeDetails),
}) {}
