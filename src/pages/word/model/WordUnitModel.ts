import { idsBelow } from '@/common/books/textbooks.ts'
import { type Field, integer, jsonRecord, readables, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

const units: Field<WordUnitModel[]> = readables(json => WordUnitModel.fromJson(json))

/** A unit of a textbook, which may hold other units. */
export class WordUnitModel extends jsonRecord({
  id: text,
  name: text,
  shortName: text,
  /** How many words the unit has; known once it has been chosen. */
  wordCount: integer,
  seq: integer,
  parentId: text,
  textbookId: text,
  unitType: text,
  children: units,
}) {
  /** The ids of all units below this one. */
  get textbookUnitIds(): string[] {
    return idsBelow(this)
  }
}
