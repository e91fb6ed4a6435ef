import {
  type Field,
  forgiving,
  jsonRecord,
  lenientDecimal,
  readables,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

const papers: Field<PaperModel[]> = readables(json => PaperModel.fromJson(json))

/** A paper, or a folder of papers. */
export class PaperModel extends jsonRecord(
  forgiving({
    id: lenientText,
    name: lenientText,
    /** With markup. */
    shortName: lenientText,
    provinceId: lenientDecimal,
    cityId: lenientDecimal,
    gradeTypeId: lenientDecimal,
    /** Of the paper's pack. */
    version: lenientDecimal,
    seq: lenientDecimal,
    resource: text,
    groupType: lenientDecimal,
    materialTypeId: lenientDecimal,
    fromUnitId: lenientText,
    materialCategory: lenientDecimal,
    /** In percent; null before it was done. */
    scoreRate: lenientDecimal,
    score: lenientDecimal,
    totalScore: lenientDecimal,
    teacherAssignCount: lenientDecimal,
    lockStatus: lenientText,
    /** What a folder holds. */
    unitGroupList: papers,
  }),
) {
  /** Whether the host has the pack of the paper; null until the host has been asked. */
  resourceExists: boolean | null = null
  /** Whether the folder is open. */
  expanded = false

  get isFolder(): boolean {
    return this.materialCategory === 2
  }

  /** The host loads a pack for it, and keeps that. */
  get hasPack(): boolean {
    return this.materialCategory === 1 && this.groupType === 1
  }

  get isWritten(): boolean {
    return this.groupType === 2
  }
}
