import { asMap, type JsonMap, mapsIn } from '@/platform/json.ts'
import {
  type Field,
  type Fields,
  forgiving,
  jsonRecord,
  lenientDecimal,
  type Members,
  type RecordClass,
  text,
  type Writable,
} from './jsonRecord.ts'

/** The map that the record was read from. */
const received = Symbol('received')

interface ServerRecordClass<T> extends RecordClass<T & Writable> {
  new (values?: Partial<T>): T & Writable
}

/**
 * The base class of a record that the server sends and that may go on to the host. It reads what it can, and
 * writes what it was read from, with what has changed since.
 */
export function serverRecord<F extends Fields>(fields: F): ServerRecordClass<Members<F>>
export function serverRecord(fields: Fields): unknown {
  const Known: RecordClass<Writable> = jsonRecord(forgiving(fields))

  return class extends Known {
    static override fromJson<Of extends object>(this: new () => Of, json: unknown): Of {
      const map = asMap(json) ?? {}
      return Object.assign(new this(), Known.fromJson(map), { [received]: map })
    }

    private readonly [received]: JsonMap = {}

    constructor(values: object = {}) {
      super()
      Object.assign(this, values)
    }

    override toJson(): JsonMap {
      const before = Known.fromJson(this[received]).toJson()
      const changes = Object.entries(super.toJson()).filter(([key, value]) => value !== before[key])
      return { ...this[received], ...Object.fromEntries(changes) }
    }
  }
}

/** Accepts a number too. */
export const lenientText: Field<string> = {
  read: (value, key) => (typeof value === 'number' ? String(value) : text.read(value, key)),
}

/** Accepts the number as a text too. */
export const lenientInteger: Field<number> = {
  read: (value, key) => {
    const number = lenientDecimal.read(value, key)
    return Number.isInteger(number) ? number : null
  },
}

/** No list reads as an empty one, and what is no map is left out. */
export const records = <T extends Writable>(type: RecordClass<T>) => ({
  read: (value: unknown) => mapsIn(value).map(each => type.fromJson(each)),
  write: (values: readonly T[]) => values.map(each => each.toJson()),
  initial: (): T[] => [],
})
