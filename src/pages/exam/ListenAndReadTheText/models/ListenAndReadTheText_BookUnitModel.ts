import { idsBelow } from '@/common/books/textbooks.ts'
import { type Field, jsonRecord, readables } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

const units: Field<ListenAndReadTheText_BookUnitModel[]> = readables(json =>
  ListenAndReadTheText_BookUnitModel.fromJson(json),
)

/** A unit of a textbook, which may hold other units. */
export class ListenAndReadTheText_BookUnitModel extends jsonRecord({
  id: lenientText,
  name: lenientText,
  shortName: lenientText,
  unitType: lenientText,
  parentId: lenientText,
  seq: lenientInteger,
  children: units,
}) {
  /** The ids of all units below this one. */
  get textbookUnitIds(): string[] {
    return idsBelow(this)
  }
}
