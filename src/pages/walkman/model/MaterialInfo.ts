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
) {}
