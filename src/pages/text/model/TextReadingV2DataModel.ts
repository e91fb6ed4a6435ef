import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { jsonRecord, list, record } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ReadingData } from './ReadingData.ts'

/** A text with the words that are learnt with it. */
export class TextReadingV2DataModel extends jsonRecord({
  readingData: record(ReadingData),
  wordData: list(WordDetailsModel),
}) {}
