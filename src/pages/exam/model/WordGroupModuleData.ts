import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { jsonRecord, list } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** Some of the words of a unit. */
export class WordGroupModuleData extends jsonRecord({ wordList: list(WordDetailsModel) }) {}
