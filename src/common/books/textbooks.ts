import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import {
  type Field,
  type RecordClass,
  readables,
  type Writable,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'

interface NamedBook {
  name: string | null
  /** The name of the series. */
  materialName: string | null
}

export const fullNameOf = ({ materialName, name }: NamedBook): string | null =>
  VLString.isNotEmpty(materialName) ? `${materialName}-${name ?? ''}` : name

/** The books of a series, which come without its name. */
export function booksOfSeries<Book extends Writable & NamedBook>(type: RecordClass<Book>): Field<Book[]> {
  const field = readables(json => type.fromJson(json))
  return {
    ...field,
    read(value, key, series) {
      const books = field.read(value, key)
      for (const book of books ?? []) book.materialName = series?.name == null ? null : String(series.name)
      return books
    },
  }
}

interface UnitAbove {
  children: readonly (UnitAbove & { id: string | null })[] | null
}

/** The ids of all units below the one, each before those below it. */
export const idsBelow = ({ children }: UnitAbove): string[] =>
  (children ?? []).flatMap(child => [child.id, ...idsBelow(child)]).filter(VLString.isNotEmpty)
