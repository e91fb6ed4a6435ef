import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { decimal, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** Some of the words of a unit. */
export class WordGroupModuleData extends jsonRecord({
  wordGroupId: text,
  wordGroupName: text,
  shortName: text,
  subjectId: text,
  seq: decimal,
  textbookUnitId: text,
  wordList: list(WordDetailsModel),
}) {}
