import { jsonRecord, lenientDecimal } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

/** An exam that the pupil has sat in the school's computer room. */
export class ExamRoomDataDetails extends jsonRecord({
  batchNum: lenientText,
  createAt: lenientText,
  groupId: lenientText,
  id: lenientText,
  schoolId: lenientText,
  schoolName: lenientText,
  testName: lenientText,
  groupVersion: lenientInteger,
  dateStart: lenientText,
  dateEnd: lenientText,
  evaluateFlag: lenientInteger,
  uploadStatus: lenientInteger,
  /** The pupil's own record of the exam. */
  examineeId: lenientText,
  score: lenientDecimal,
  totalScore: lenientDecimal,
}) {}
