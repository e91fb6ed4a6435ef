import type { JsonMap } from '@/platform/json.ts'
import { integer, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { WordBookModelV2 } from './WordBookModelV2.ts'

const books = list(WordBookModelV2)

/** A series of textbooks. */
export class WordMaterialModel extends jsonRecord({
  id: integer,
  name: text,
  chineseName: text,
  textbookList: {
    ...books,
    /** The books come without the name of their series. */
    read: (value: unknown, key: string, json?: JsonMap) => {
      const all = books.read(value, key)
      for (const book of all ?? []) book.materialName = json?.name == null ? null : String(json.name)
      return all
    },
  },
}) {
  /** Whether its books are shown. */
  isSelected = false
}
