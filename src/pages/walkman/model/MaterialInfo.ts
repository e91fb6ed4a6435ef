import { decimal, forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** One practice that belongs to a listening material; `WalkmanPracticeEnum` lists the categories. */
export class MaterialInfo extends jsonRecord(
  forgiving({
    materialId: text,
    materialCategory: decimal,
    materialName: text,
    score: decimal,
    totalScore: decimal,
  }),
) {
  /** The server has taken answers whose score is still to come. */
  isHandedIn = false

  get isDone(): boolean {
    return this.score !== null || this.isHandedIn
  }
}
