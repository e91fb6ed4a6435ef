import { VLLog } from '@/plugins/base_kit/VLLog.ts'

/** The entries of a list from outside, each read by itself: null for one that cannot be read. No list has none. */
export const readEntries = <T>(list: unknown, read: (json: unknown) => T | null): (T | null)[] =>
  (Array.isArray(list) ? list : []).map(json => {
    try {
      return read(json)
    } catch (error) {
      VLLog.w('readEntries', String(error))
      return null
    }
  })

/** Those that can be read. */
export const readList = <T>(list: unknown, read: (json: unknown) => T | null): T[] =>
  readEntries(list, read).filter(each => each !== null)
