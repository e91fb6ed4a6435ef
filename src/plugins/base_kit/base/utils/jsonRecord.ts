import { isLongNumber } from '@/platform/decodeText.ts'
import { isMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { readEntries, readList } from './readEntries.ts'

/** How one member is read and written. */
export interface Field<T> {
  /** The value is never null; one of a wrong type throws. Records also give the map around it. */
  read(value: unknown, key: string, json?: JsonMap): T | null
  /** What a record read without the value holds, where that is not what a new one holds. */
  absent?(key: string, json: JsonMap): T | null
  /** Where it is read, the first that is there, when that is not where it is written. */
  readFrom?: readonly string[]
  /** Maps, records and lists have one, and no key while they are null; a plain value is written as it is. */
  write?(value: T): unknown
  /** Has a key while it is null all the same. */
  writesNull?: boolean
  /** What a member that is never null holds until it is set. */
  initial?(): T
}

export type Fields = Record<string, Field<unknown>>
type Member<F> = F extends { initial(): infer T } ? T : F extends Field<infer T> ? T | null : never
export type Members<F extends Fields> = { [Name in keyof F]: Member<F[Name]> }

export interface Writable {
  toJson(): JsonMap
}

export interface RecordClass<T> {
  readonly name: string
  new (): T
  fromJson<Of extends object>(this: new () => Of, json: unknown): Of
}

function wrong(key: string, expected: string): never {
  throw new TypeError(`"${key}" is not ${expected}`)
}

/**
 * The base class of a record that is kept in JSON form. Members and keys share names and order; `keys` names
 * the keys that differ from their members. The class itself derives from `Base`.
 */
export function jsonRecord<F extends Fields, B extends object = object>(
  fields: F,
  keys?: Partial<Record<keyof F, string>>,
  Base?: abstract new () => B,
): RecordClass<Members<F> & Writable & B>
export function jsonRecord(
  fields: Fields,
  keys: Partial<Record<string, string>> = {},
  Base: abstract new () => object = Object,
): unknown {
  const table = Object.entries(fields).map(([name, field]) => {
    const key = keys[name] ?? name
    return { name, key, field, readFrom: field.readFrom ?? [key] }
  })

  return class extends Base {
    static fromJson<Of extends object>(this: new () => Of, json: unknown): Of {
      if (!isMap(json)) throw new TypeError('A record is read from a map')
      const record = new this()
      for (const { name, key, field, readFrom } of table) {
        const value = readFrom.map(each => json[each] ?? null).find(each => each !== null) ?? null
        if (value !== null) Reflect.set(record, name, field.read(value, key, json))
        else if (field.absent) Reflect.set(record, name, field.absent(key, json))
      }
      return record
    }

    constructor() {
      super()
      for (const { name, field } of table) Reflect.set(this, name, field.initial?.() ?? null)
    }

    toJson(): JsonMap {
      const json: JsonMap = {}
      for (const { name, key, field } of table) {
        const value: unknown = Reflect.get(this, name) ?? null
        if (value !== null) json[key] = field.write ? field.write(value) : value
        else if (!field.write || field.writesNull) json[key] = null
      }
      return json
    }
  }
}

export const text: Field<string> = {
  read: (value, key) => (typeof value === 'string' ? value : wrong(key, 'a text')),
}

/** A number with too many digits has arrived as a text: where only its size counts, the nearest one will do. */
function readNumber(value: unknown, key: string): number {
  const number = isLongNumber(value) ? Number(value) : value
  return typeof number === 'number' ? number : wrong(key, 'a number')
}

export const integer: Field<number> = {
  read: (value, key) => {
    const number = readNumber(value, key)
    return Number.isInteger(number) ? number : wrong(key, 'a whole number')
  },
}

export const decimal: Field<number> = { read: readNumber }

/** Accepts any number and keeps its integer part. */
export const truncated: Field<number> = {
  read: (value, key) => Math.trunc(readNumber(value, key)),
}

/** Accepts the number as a text too; a text that holds none reads as null. */
export const lenientDecimal: Field<number> = {
  read: (value, key) => (typeof value === 'string' ? VLString.toDouble(value) : decimal.read(value, key)),
}

/** Accepts the number as a text too. One with too many digits stays a text, so that none is lost. */
export const exactNumber: Field<number | string> = {
  read: (value, key) => (isLongNumber(value) ? value : lenientDecimal.read(value, key)),
}

/** Accepts anything, and keeps its text. */
export const asText: Field<string> = { read: value => String(value) }

/** Kept as it came. */
export const anything: Field<unknown> = { read: value => value }

export const map: Field<JsonMap> = {
  read: (value, key) => (isMap(value) ? value : wrong(key, 'a map')),
  write: value => value,
}

export const record = <T extends Writable>(type: RecordClass<T>): Field<T> => ({
  read: value => type.fromJson(value),
  write: value => value.toJson(),
})

export const list = <T extends Writable>(type: RecordClass<T>): Field<T[]> => ({
  read: (value, key) =>
    Array.isArray(value) ? value.map(each => type.fromJson(each)) : wrong(key, 'a list'),
  write: values => values.map(each => each.toJson()),
})

/** One page of a longer list, with null in the place of each record that cannot be read. */
export const pageOf = <T extends Writable>(type: RecordClass<T>): Field<(T | null)[]> => ({
  read: (value, key) =>
    Array.isArray(value) ? readEntries(value, each => type.fromJson(each)) : wrong(key, 'a list'),
  write: values => values.map(each => each?.toJson() ?? null),
})

/** All records of a list; null when the value is none, or one of them cannot be read. */
export function wholeList<T extends object>(type: RecordClass<T>, value: unknown): T[] | null {
  if (!Array.isArray(value)) return null
  try {
    return value.map(each => type.fromJson(each))
  } catch (error) {
    VLLog.w(type.name, String(error))
    return null
  }
}

/** Records that are of use one by one: what cannot be read is left out. No list reads as an empty one. */
export const readables = <T extends Writable>(read: (json: unknown) => T | null): Field<T[]> => ({
  read: value => readList(value, read),
  write: values => values.map(each => each.toJson()),
})

/** Records by the keys under which a map holds them. */
export const byKey = <T extends Writable>(type: RecordClass<T>): Field<Map<string, T>> => ({
  read: (value, key) =>
    isMap(value)
      ? new Map(Object.entries(value).map(([name, each]) => [name, type.fromJson(each)]))
      : wrong(key, 'a map'),
  write: values => Object.fromEntries([...values].map(([name, each]) => [name, each.toJson()])),
})

/** No list reads as an empty one. */
export const texts = {
  read: (value: unknown, key: string) =>
    Array.isArray(value) ? value.map(each => text.read(each, key) ?? '') : wrong(key, 'a list'),
  initial: (): string[] => [],
}

export const bool: Field<boolean> = {
  read: (value, key) => (typeof value === 'boolean' ? value : wrong(key, 'true or false')),
}

/** The field, written as null where it would have no key. */
export const orNull = <T>(field: Field<T>): Field<T> => ({ ...field, writesNull: true })

/** The field, without a key where it would be written as null. */
export const optional = <T>(field: Field<T>): Field<T> => ({ write: value => value, ...field })

function readOrNull<T>(field: Field<T>, value: unknown, key: string, json?: JsonMap): T | null {
  try {
    return field.read(value, key, json)
  } catch (error) {
    VLLog.w('jsonRecord', String(error))
    return field.initial?.() ?? null
  }
}

/** The same fields, where a value of a wrong type counts as missing and leaves the others alone. */
export const forgiving = <F extends Fields>(fields: F): F =>
  Object.assign(
    {},
    fields,
    ...Object.entries(fields).map(([name, field]) => ({
      [name]: {
        ...field,
        read: (value: unknown, key: string, json?: JsonMap) => readOrNull(field, value, key, json),
      },
    })),
  )
