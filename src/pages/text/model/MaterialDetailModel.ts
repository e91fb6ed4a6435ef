import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** What a homework item is about. Each kind of material has its own member. */
export class MaterialDetailModel extends jsonRecord({
  itemId: text,
  wordPhraseData: list(WordDetailsModel),
}) {}
