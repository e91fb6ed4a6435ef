import { idsBelow } from '@/common/books/textbooks.ts'
import { type Field, integer, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

const units: Field<ListenAndReadTheText_BookUnitModel[]> = {
  read: (value, key) => list(ListenAndReadTheText_BookUnitModel).read(value, key),
  write: all => all.map(unit => unit.toJson()),
}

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
