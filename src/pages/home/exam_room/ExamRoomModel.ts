import { jsonRecord, pageOf } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { ExamRoomDataDetails } from './ExamRoomDataDetails.ts'

/** One page of the pupil's exams in the computer room. */
export class ExamRoomModel extends jsonRecord({
  page: lenientInteger,
  pageSize: lenientInteger,
  total: lenientInteger,
  pageContents: pageOf(ExamRoomDataDetails),
}) {}
