import { isMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'

/** How one member is read and written. */
export interface Field<T> {
  /** The value is never null; one of a wrong type throws. */
  read(value: unknown, key: string): T | null
  /** Maps, records and lists have one, and no key while they are null; a plain value is written as it is. */
  write?(value: T): unknown
}

type Fields = Record<string, Field<unknown>>
type Members<F extends Fields> = { [Name in keyof F]: ReturnType<F[Name]['read']> }

interface Writable {
  toJson(): JsonMap
}

interface RecordClass<T> {
  new (): T
  fromJson<Of>(this: new () => Of, json: unknown): Of
}

function wrong(key: string, expected: string): never {
  throw new TypeError(`"${key}" is not ${expected}`)
}

/**
 * The base class of a record that is kept in JSON form. Members and keys share names and order; `keys` names
 * the keys that differ from their members.
 */
export function jsonRecord<F extends Fields>(
  fields: F,
  keys?: Partial<Record<keyof F, string>>,
): RecordClass<Members<F> & Writable>
export function jsonRecord(fields: Fields, keys: Partial<Record<string, string>> = {}): unknown {
  const table = Object.entries(fields).map(([name, field]) => ({ name, key: keys[name] ?? name, field }))
  const empty = Object.fromEntries(table.map(({ name }) => [name, null]))

  return class {
    static fromJson<Of extends object>(this: new () => Of, json: unknown): Of {
      if (!isMap(json)) throw new TypeError('A record is read from a map')
      const record = new this()
      for (const { name, key, field } of table) {
        const value = json[key] ?? null
        if (value !== null) Reflect.set(record, name, field.read(value, key))
      }
      return record
    }

    constructor() {
      Object.assign(this, empty)
    }

    toJson(): JsonMap {
      const json: JsonMap = {}
      for (const { name, key, field } of table) {
        const value: unknown = Reflect.get(this, name) ?? null
        if (!field.write) json[key] = value
        else if (value !== null) json[key] = field.write(value)
      }
      return json
    }
  }
}

export const text: Field<string> = {
  read: (value, key) => (typeof value === 'string' ? value : wrong(key, 'a text')),
}

export const integer: Field<number> = {
  read: (value, key) =>
    typeof value === 'number' && Number.isInteger(value) ? value : wrong(key, 'a whole number'),
}

export const decimal: Field<number> = {
  read: (value, key) => (typeof value === 'number' ? value : wrong(key, 'a number')),
}

/** Accepts any number and keeps its integer part. */
export const truncated: Field<number> = {
  read: (value, key) => (typeof value === 'number' ? Math.trunc(value) : wrong(key, 'a number')),
}

/** Accepts the number as a text too; a text that holds none reads as null. */
export const lenientDecimal: Field<number> = {
  read: (value, key) => (typeof value === 'string' ? VLString.toDouble(value) : decimal.read(value, key)),
}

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
