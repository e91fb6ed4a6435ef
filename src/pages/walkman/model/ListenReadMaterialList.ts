import { decimal, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** One audio material of an album. */
export class ListenReadMaterialList extends jsonRecord({
  id: text,
  title: text,
  duration: decimal,
  playNum: integer,
  seq: integer,
  mediaUrl: text,
}) {}
