import { jsonRecord, lenientDecimal } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

/** One question group of an exam, as the pupil has answered it. */
export class ExamRoomScoreModel extends jsonRecord({
  answerId: lenientText,
  schoolId: lenientText,
  batchNum: lenientText,
  groupId: lenientText,
  questionsId: lenientText,
  examineeNum: lenientText,
  score: lenientDecimal,
  totalScore: lenientDecimal,
  info: lenientText,
  questionsTypeName: lenientText,
  questionsTypeEnName: lenientText,
  questionsName: lenientText,
  questionsTypeId: lenientInteger,
  seq: lenientInteger,
}) {}
