import { fullNameOf } from '@/common/books/textbooks.ts'
import { jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

/** A textbook whose texts are practised. */
export class ListenAndReadTheText_BookModel extends jsonRecord({
  id: lenientText,
  name: lenientText,
  textbookVerId: lenientInteger,
  coverPicture: text,
  seq: lenientInteger,
  /** The name of the series. */
  materialName: lenientText,
}) {
  get showName(): string | null {
    return fullNameOf(this)
  }
}
