import { fullNameOf } from '@/common/books/textbooks.ts'
import { anything, decimal, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** A textbook whose words are practised. */
export class WordBookModelV2 extends jsonRecord({
  id: text,
  name: text,
  textbookVerId: decimal,
  coverPicture: text,
  seq: decimal,
  createBy: text,
  updateBy: text,
  createUid: text,
  updateUid: text,
  unitNums: decimal,
  isEnable: decimal,
  section: decimal,
  gradeIds: anything,
  contentMaterialTypeList: anything,
  createAt: text,
  updateAt: text,
  /** The name of the series. */
  materialName: text,
}) {
  get showName(): string | null {
    return fullNameOf(this)
  }
}
