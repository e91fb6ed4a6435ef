import { idsBelow } from '@/common/books/textbooks.ts'
import { type Field, integer, jsonRecord, readables, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

const units: Field<ListenAndReadTheText_BookUnitModel[]> = readables(json =>
  ListenAndReadTheText_BookUnitModel.fromJson(json),
)

/** A unit of a textbook, which may hold other units. */
export class ListenAndReadTheText_BookUnitModel extends jsonRecord({
  id: text,
  name: text,
  shortName: text,
  unitType: text,
  parentId: text,
  seq: integer,
  children: units,
}) {
  /** The ids of all units below this one. */
  get textbookUnitIds(): string[] {
    return idsBelow(this)
  }
}
