import { fullNameOf } from '@/common/books/textbooks.ts'
import { integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** A textbook whose texts are practised. */
export class ListenAndReadTheText_BookModel extends jsonRecord({
  id: text,
  name: text,
  textbookVerId: integer,
  coverPicture: text,
  seq: integer,
  /** The name of the series. */
  materialName: text,
}) {
  get showName(): string | null {
    return fullNameOf(this)
  }
}
