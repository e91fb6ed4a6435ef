import { jsonRecord, text, texts } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** A paragraph that the teacher has chosen. It goes from the first to the last of its sentences. */
export class ParagraphList extends jsonRecord({
  paragraphId: text,
  sentenceIds: texts,
}) {}
