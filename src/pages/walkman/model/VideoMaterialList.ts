import { decimal, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** One video material of an album. */
export class VideoMaterialList extends jsonRecord({
  materialId: text,
  coverUrl: text,
  materialName: text,
  videoDuration: decimal,
  sentenceCount: decimal,
  seq: decimal,
  teacherAssignCount: decimal,
}) {}
