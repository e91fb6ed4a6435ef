import { booksOfSeries } from '@/common/books/textbooks.ts'
import { integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ListenAndReadTheText_BookModel } from './ListenAndReadTheText_BookModel.ts'

/** A series of textbooks. */
export class ListenAndReadTheText_BookTreeModel extends jsonRecord({
  id: integer,
  name: text,
  chineseName: text,
  seq: integer,
  textbookList: booksOfSeries(ListenAndReadTheText_BookModel),
}) {}
