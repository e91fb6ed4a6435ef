import { booksOfSeries } from '@/common/books/textbooks.ts'
import { integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { WordBookModelV2 } from './WordBookModelV2.ts'

/** A series of textbooks. */
export class WordMaterialModel extends jsonRecord({
  id: integer,
  name: text,
  chineseName: text,
  textbookList: booksOfSeries(WordBookModelV2),
}) {}
