import { decimal, forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** The pupil's result in one practice; `WalkmanPracticeEnum` lists the categories. */
export class PracticeAnswerScoreModel extends jsonRecord(
  forgiving({
    materialId: text,
    materialCategory: decimal,
    score: decimal,
    totalScore: decimal,
    questionsId: text,
  }),
) {}
