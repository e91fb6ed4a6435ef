import { booksOfSeries } from '@/common/books/textbooks.ts'
import { jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { ListenAndReadTheText_BookModel } from './ListenAndReadTheText_BookModel.ts'

/** A series of textbooks. */
export class ListenAndReadTheText_BookTreeModel extends jsonRecord({
  id: lenientInteger,
  name: lenientText,
  chineseName: lenientText,
  seq: lenientInteger,
  textbookList: booksOfSeries(ListenAndReadTheText_BookModel),
}) {}
