import { PronunciationDataModel } from '@/pages/symbols/model/PronunciationDataModel.ts'
import { ListenReadMaterialDetailsModel } from '@/pages/walkman/model/ListenReadMaterialDetailsModel.ts'
import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { WriteDetailModel } from '@/pages/write/model/WriteDetailModel.ts'
import { WrittenTitleBaseList } from '@/pages/write/model/WrittenTitleBaseList.ts'
import { type Field, jsonRecord, list, record, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { TextReadingV2DataModel } from './TextReadingV2DataModel.ts'

const titles = list(WrittenTitleBaseList)

/** Sections of a writing paper, or a whole paper. */
const writtenTitles: Field<WrittenTitleBaseList[]> = {
  ...titles,
  read: (value, key) =>
    Array.isArray(value) ? titles.read(value, key) : WriteDetailModel.fromJson(value).writtenTitleBaseList,
  readFrom: ['writtenTitleData', 'writtenGroupData'],
}

/** What a homework item is about. Each kind of material has its own member. */
export class MaterialDetailModel extends jsonRecord({
  itemId: text,
  wordPhraseData: list(WordDetailsModel),
  writtenTitleData: writtenTitles,
  pronunciationData: list(PronunciationDataModel),
  newReadingV2Data: record(TextReadingV2DataModel),
  listenReadMaterialData: record(ListenReadMaterialDetailsModel),
  listenReadMaterialPracticeData: record(ListenReadMaterialDetailsModel),
}) {}
