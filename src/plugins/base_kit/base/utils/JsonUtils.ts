import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '../extension/VLString.ts'

const textAt = (map: JsonMap, key: string) => String(map[key] ?? '')

/** Reads values of decoded JSON through their text, so that 5 and "5" read alike. */
export class JsonUtils {
  static tryGetDouble(map: JsonMap, key: string): number | null {
    return VLString.toDouble(textAt(map, key))
  }

  static getDouble(map: JsonMap, key: string): number {
    return JsonUtils.tryGetDouble(map, key) ?? 0
  }

  static tryGetDouble2(json: unknown, key: string): number | null {
    const map = asMap(json)
    return map && JsonUtils.tryGetDouble(map, key)
  }

  static tryGetInt2(json: unknown, key: string): number | null {
    const text = textAt(asMap(json) ?? {}, key).trim()
    if (!/^[+-]?(\d+|0x[\da-f]+)$/i.test(text)) return null
    const size = Number(text.replace(/^[+-]/, ''))
    return text.startsWith('-') ? -size : size
  }

  static getInt2(json: unknown, key: string): number {
    return JsonUtils.tryGetInt2(json, key) ?? 0
  }

  static tryGetBool(map: JsonMap, key: string): boolean | null {
    const text = textAt(map, key).toLowerCase()
    return text === 'true' ? true : text === 'false' ? false : null
  }

  /** Throws when the value is neither true nor false. */
  static getBool(map: JsonMap, key: string): boolean {
    const value = JsonUtils.tryGetBool(map, key)
    if (value === null) throw new TypeError(`"${key}" is neither true nor false`)
    return value
  }
}
