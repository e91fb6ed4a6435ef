import { decimal, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { MaterialParam } from './MaterialParam.ts'

/** What the teacher has chosen of a text. Items carry it as a JSON text. */
export class TextPaperQuestionIds extends jsonRecord({
  materialId: text,
  materialType: decimal,
  /** One for each way of practising. */
  materialParams: list(MaterialParam),
}) {}
