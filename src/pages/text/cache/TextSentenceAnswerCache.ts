import { decimal, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { SentenceList } from './SentenceList.ts'

/** The answers to the sentences of a text as they are handed in. The scores are those of the whole practice. */
export class TextSentenceAnswerCache extends jsonRecord({
  score: decimal,
  accuracyScore: decimal,
  integrityScore: decimal,
  fluencyScore: decimal,
  materialId: text,
  materialType: decimal,
  sentenceList: list(SentenceList),
}) {}
