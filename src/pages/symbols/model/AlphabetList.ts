import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { integer, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** Letters that write a sound, with words as examples. */
export class AlphabetList extends jsonRecord({
  id: text,
  /** The letters. */
  name: text,
  seq: integer,
  wordList: list(WordDetailsModel),
}) {}
