import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from './VLString.ts'

interface ValueTypes {
  int: number
  double: number
  text: string
  bool: boolean
  map: JsonMap
  list: unknown[]
}

const readers: { [Type in keyof ValueTypes]: (value: unknown) => ValueTypes[Type] | null } = {
  int: value => {
    const number = typeof value === 'string' && /^\s*[+-]?\d+\s*$/.test(value) ? Number(value) : value
    return typeof number === 'number' && Number.isInteger(number) ? number : null
  },
  double: value => VLString.ToDouble(value),
  text: value => (typeof value === 'string' ? value : null),
  bool: value => (typeof value === 'boolean' ? value : null),
  map: asMap,
  list: value => (Array.isArray(value) ? value : null),
}

/** Operations on maps with text keys, such as decoded JSON. */
export class VLMap {
  /** Stores the value, or removes the key when there is none. Gives the map, for the next call. */
  static add<M extends JsonMap>(map: M, key: string, value: unknown): M {
    if (value == null) Reflect.deleteProperty(map, key)
    else Object.assign(map, { [key]: value })
    return map
  }

  /** The value when it has the type; a number also reads from its text. */
  static value<Type extends keyof ValueTypes>(
    map: JsonMap,
    key: string,
    type: Type,
  ): ValueTypes[Type] | null {
    return Object.hasOwn(map, key) ? readers[type](map[key]) : null
  }

  static valueOfDouble(map: JsonMap, key: string): number | null {
    return VLMap.value(map, key, 'double')
  }
}
