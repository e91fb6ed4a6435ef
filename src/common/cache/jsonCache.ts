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

/** Answers whether the host has stored it, and never fails. No value takes the entry away. */
export function saveJson(key: string, value: object | number | null | undefined): Promise<boolean> {
  return new StringCache(key, value == null ? null : toJsonText(value)).updateCache()
}
