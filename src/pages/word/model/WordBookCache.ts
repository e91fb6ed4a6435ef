import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordBookModelV2 } from './WordBookModelV2.ts'
import { WordUnitModel } from './WordUnitModel.ts'

/** The book and the unit whose words the pupil practises. */
export class WordBookCache {
  static currentBook: WordBookModelV2 | null = null
  static currentUnit: WordUnitModel | null = null
  /** The entry of the pupil who made the choice. */
  private static heldKey: string | null = null
  /** The host has not stored the choice, which is newer than what the host would give. */
  private static isUnkept = false

  private static get _cacheKey(): string {
    return `wordBookDownloadV2_${UserData.loggedUserData?.id ?? ''}`
  }

  /** Takes over what the pupil has chosen before. Null when there is nothing to take over. */
  static async readCache(): Promise<WordBookCache | null> {
    const key = WordBookCache._cacheKey
    // What another pupil has chosen is not for this one.
    if (WordBookCache.heldKey !== key) WordBookCache.hold(key, null, null)
    if (WordBookCache.isUnkept) return new WordBookCache()
    try {
      const stored = await FlutterVLBaseMCPlugin.cacheGet(key, 'map')
      if (!stored || key !== WordBookCache._cacheKey) return null
      const book = WordBookModelV2.fromJson(stored.book)
      const unit = stored.unit == null ? WordBookCache.currentUnit : WordUnitModel.fromJson(stored.unit)
      WordBookCache.hold(key, book, unit)
      return new WordBookCache()
    } catch (error) {
      VLLog.w('WordBookCache', `${key}: ${error}`)
      return null
    }
  }

  /** Never fails: a choice that the host does not keep still holds for now. */
  static async updateCache(book: WordBookModelV2 | null, unit: WordUnitModel | null): Promise<void> {
    const key = WordBookCache._cacheKey
    WordBookCache.hold(key, book, unit)
    const choice = { book: book?.toJson() ?? null, unit: unit?.toJson() ?? null }
    const isKept = await FlutterVLBaseMCPlugin.cacheSet(key, choice).catch(error => {
      VLLog.w('WordBookCache', `${key}: ${error}`)
      return false
    })
    if (WordBookCache.heldKey === key) WordBookCache.isUnkept = !isKept
  }

  private static hold(key: string, book: WordBookModelV2 | null, unit: WordUnitModel | null) {
    WordBookCache.heldKey = key
    WordBookCache.isUnkept = false
    WordBookCache.currentBook = book
    WordBookCache.currentUnit = unit
  }
}
