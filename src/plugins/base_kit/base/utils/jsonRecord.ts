import { isMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

/** How one member is read and written. */
export interface Field<T> {
  /** The value is never null; one of a wrong type throws. */
  read(value: unknown, key: string): T | null
  /** Maps, records and lists have one, and no key while they are null; a plain value is written as it is. */
  write?(value: T): unknown
  /** What a member that is never null holds until it is set. */
  initial?(): T
}

type Fields = Record<string, Field<unknown>>
type Member<F> = F extends { initial(): infer T } ? T : F extends Field<infer T> ? T | null : never
type Members<F extends Fields> = { [Name in keyof F]: Member<F[Name]> }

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
      for (const { name, field } of table) Reflect.set(this, name, field.initial?.() ?? null)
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

/** No list reads as an empty one. */
export const texts = {
  read: (value: unknown, key: string) =>
    Array.isArray(value) ? value.map(each => text.read(each, key) ?? '') : wrong(key, 'a list'),
  initial: (): string[] => [],
}

export const bool: Field<boolean> = {
  read: (value, key) => (typeof value === 'boolean' ? value : wrong(key, 'true or false')),
}

function readOrNull<T>(field: Field<T>, value: unknown, key: string): T | null {
  try {
    return field.read(value, key)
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
      [name]: { ...field, read: (value: unknown, key: string) => readOrNull(field, value, key) },
    })),
  )
