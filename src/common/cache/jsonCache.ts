import { toJsonText } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { StringCache } from './StringCache.ts'

/** Makes a record of decoded JSON; null or an error when it is none. */
export type JsonReader<T> = (json: unknown) => T | null

/** The record under a key. A damaged entry counts as absent, so that the next one takes its place. */
export async function queryJson<T>(key: string, read: JsonReader<T>): Promise<T | null> {
  const text = await new StringCache(key).queryCache()
  if (!VLString.isNotEmpty(text)) return null
  try {
    return read(JSON.parse(text))
  } catch (error) {
    VLLog.w('StringCache', `${key}: ${error}`)
    return null
  }
}

/**
 * Answers whether the host has stored it, and never fails. No value takes the entry away. Whole numbers that `decimals`
 * finds are written as "1.0": other versions of the app read nothing else there.
 */
export function saveJson(
  key: string,
  value: object | number | null | undefined,
  decimals?: RegExp,
): Promise<boolean> {
  const text = value == null ? null : toJsonText(value)
  return new StringCache(key, decimals && text ? text.replace(decimals, '$&.0') : text).updateCache()
}
