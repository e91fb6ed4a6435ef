import { type JsonReader, queryJson, saveJson } from './jsonCache.ts'

const keyOf = (userId: string, itemId: string) => `${userId}_Phonetic-Practice-${itemId}`

/** The answers of a phonetic practice that the pupil has left halfway. */
export class PhoneticAnswerCacheUtils {
  static save(userId: string, itemId: string, answers: readonly object[]): Promise<boolean> {
    return saveJson(keyOf(userId, itemId), answers)
  }

  static query<T>(userId: string, itemId: string, read: JsonReader<T[]>): Promise<T[] | null> {
    return queryJson(keyOf(userId, itemId), read)
  }

  static delete(userId: string, itemId: string): Promise<boolean> {
    return saveJson(keyOf(userId, itemId), null)
  }
}
