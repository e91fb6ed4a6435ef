import { decimal, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { PracticeTypes } from './PracticeTypes.ts'

/** What a pupil has reached in a homework item that is practised in several ways. */
export class TextQuestionInfoModel extends jsonRecord({
  studentId: text,
  itemId: text,
  score: decimal,
  /** In seconds. */
  wasteTime: decimal,
  totalScore: decimal,
  scoreRate: decimal,
  practiceTypes: list(PracticeTypes),
}) {}
