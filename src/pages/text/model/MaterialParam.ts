import { isMap, type JsonMap } from '@/platform/json.ts'
import {
  decimal,
  type Field,
  jsonRecord,
  list,
  optional,
  texts,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ParagraphList } from './ParagraphList.ts'

const maps: Field<JsonMap[]> = {
  read(value, key) {
    if (Array.isArray(value) && value.every(isMap)) return value
    throw new TypeError(`"${key}" is not a list of maps`)
  },
  write: value => value,
}

/** What the teacher has chosen of a text for one way of practising. */
export class MaterialParam extends jsonRecord({
  /** The value of a `TextPracticeType`. */
  practiceType: optional(decimal),
  /** For reading by paragraphs. 1: the whole text is one paragraph. Else those in `paragraphs` are read. */
  paragraphType: optional(decimal),
  paragraphs: list(ParagraphList),
  sentenceIds: texts,
  wordIds: texts,
  /** Words with the meaning that they have in the text. */
  wordList: maps,
}) {}
