import {
  decimal,
  type Field,
  forgiving,
  jsonRecord,
  readables,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'

const papers: Field<PaperModel[]> = readables(json => PaperModel.fromJson(json))

/** A paper, or a folder of papers. */
export class PaperModel extends jsonRecord(
  forgiving({
    id: text,
    name: text,
    /** With markup. */
    shortName: text,
    provinceId: decimal,
    cityId: decimal,
    gradeTypeId: decimal,
    /** Of the paper's pack. */
    version: decimal,
    seq: decimal,
    resource: text,
    groupType: decimal,
    materialTypeId: decimal,
    fromUnitId: text,
    materialCategory: decimal,
    /** In percent; null before it was done. */
    scoreRate: decimal,
    score: decimal,
    totalScore: decimal,
    teacherAssignCount: decimal,
    lockStatus: text,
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
