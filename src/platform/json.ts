import { decodeText } from './decodeText.ts'

export type JsonMap = Record<string, unknown>

export const isMap = (value: unknown): value is JsonMap =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

export interface JsonTypes {
  text: string
  number: number
  bool: boolean
  list: unknown[]
  map: JsonMap
}

export type JsonType = keyof JsonTypes

const tests: { [T in JsonType]: (value: unknown) => value is JsonTypes[T] } = {
  text: value => typeof value === 'string',
  number: value => typeof value === 'number',
  bool: value => typeof value === 'boolean',
  list: Array.isArray,
  map: isMap,
}

export function isOfType<T extends JsonType>(type: T, value: unknown): value is JsonTypes[T] {
  return tests[type](value)
}

/** The value when it is a JSON object, else null. */
export const asMap = (value: unknown): JsonMap | null => (isMap(value) ? value : null)

/** The JSON objects of a list; none of anything else. */
export const mapsIn = (value: unknown): JsonMap[] => (Array.isArray(value) ? value.filter(isMap) : [])

/** What the text holds as JSON, with whole numbers of too many digits as texts; null when it is no JSON. */
export function parseJson(text: string): unknown {
  try {
    return decodeText(text)
  } catch {
    return null
  }
}

/** The map itself, or the one that a text holds as JSON. */
export const readMap = (value: unknown): JsonMap | null =>
  asMap(typeof value === 'string' ? parseJson(value) : value)

/**
 * The value when it has the type, or the one of that type that a text holds as JSON. The text of a list or a map is its
 * JSON text: hosts give a document back either way. An empty one holds nothing.
 */
export function readAs<T extends JsonType>(type: T, value: unknown): JsonTypes[T] | null {
  if (isOfType(type, value)) return value
  let other: unknown = null
  if (typeof value === 'string') other = /[{[]/.test(value) ? parseJson(value) : null
  else if (type === 'text' && Object.keys(Object(value)).length > 0) other = toJsonText(value)
  return isOfType(type, other) ? other : null
}

/** The JSON text of a value whose records, at any depth, write themselves with `toJson`. A `Map` becomes an object. */
export const toJsonText = (value: unknown): string =>
  JSON.stringify(value, (_key, each) => {
    if (each instanceof Map) return Object.fromEntries(each)
    return typeof each?.toJson === 'function' ? each.toJson() : each
  })
