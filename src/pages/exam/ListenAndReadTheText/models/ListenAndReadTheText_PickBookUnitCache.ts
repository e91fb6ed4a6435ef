import { asMap } from '@/platform/json.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListenAndReadTheText_BookModel } from './ListenAndReadTheText_BookModel.ts'
import { ListenAndReadTheText_BookUnitModel } from './ListenAndReadTheText_BookUnitModel.ts'

/** The book and the unit whose texts the pupil has chosen. */
export class ListenAndReadTheText_PickBookUnitCache {
  constructor(
    readonly book: ListenAndReadTheText_BookModel,
    readonly unit: ListenAndReadTheText_BookUnitModel,
  ) {}

  private static get _cacheKey(): string {
    return `PickTextBookUnitCache2_${UserData.loggedUserData?.id ?? null}`
  }

  /** The last choice of the pupil. A damaged one counts as none. */
  static async ReadCache(): Promise<ListenAndReadTheText_PickBookUnitCache | null> {
    try {
      const stored = await FlutterVLBaseMCPlugin.cacheGet(this._cacheKey, 'map')
      if (!asMap(stored?.book) || !asMap(stored?.unit)) return null
      const book = ListenAndReadTheText_BookModel.fromJson(stored?.book)
      return new this(book, ListenAndReadTheText_BookUnitModel.fromJson(stored?.unit))
    } catch (error) {
      VLLog.w('PickBookUnitCache', String(error))
      return null
    }
  }

  /** Never fails: a choice that the host does not keep still holds for now. */
  static async UpdateCache(
    book: ListenAndReadTheText_BookModel,
    unit: ListenAndReadTheText_BookUnitModel,
  ): Promise<ListenAndReadTheText_PickBookUnitCache> {
    const choice = { book: book.toJson(), unit: unit.toJson() }
    await FlutterVLBaseMCPlugin.cacheSet(this._cacheKey, choice).catch(error =>
      VLLog.w('PickBookUnitCache', String(error)),
    )
    return new this(book, unit)
  }
}
