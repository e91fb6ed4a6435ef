import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { isMap } from '@/platform/json.ts'
import { decimal, integer, jsonRecord, record, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { AlbumDetailsModel, decimals } from '../AlbumDetailsModel.ts'
import { ListenReadMaterialList } from '../ListenReadMaterialList.ts'
import { PlayTypeEnum } from '../PlayTypeEnum.ts'
import { WalkManPlayCache } from './WalkManPlayCache.ts'

const keyOf = (userId: string | null) => `WalkManCache_${userId ?? ''}_`

const audioItem = {
  read(value: unknown): VLAudioItem {
    if (!isMap(value) || typeof value.url !== 'string') throw new TypeError('An audio item needs a "url"')
    const item = new VLAudioItem(value.url, { itemKey: value.itemKey ?? null })
    item.category = 'Playback'
    return item
  },
}

const playType = {
  read: (value: unknown) => PlayTypeEnum.fromValue(value),
  write: ({ value }: PlayTypeEnum) => value,
}

/** What the listening player was doing when the pupil left it. */
export class WalkManCache extends jsonRecord({
  playingAudioItem: audioItem,
  albumDetailsModel: record(AlbumDetailsModel),
  material: record(ListenReadMaterialList),
  walkManPlayCache: { read: WalkManPlayCache.fromJson },
  playType,
  /** The seconds left of the sleep timer, null when none runs. */
  regularTime: integer,
  playbackRate: { ...decimal, initial: () => 1 },
  /** The chosen option of the sleep timer, empty for none. */
  regularTimeType: { ...text, initial: () => '' },
}) {
  static queryWalkManCache(userId: string | null): Promise<WalkManCache | null> {
    return queryJson(keyOf(userId), json => WalkManCache.fromJson(json))
  }

  /** Answers whether the host has stored it. */
  static saveWalkManCache(userId: string | null, cache: WalkManCache): Promise<boolean> {
    return saveJson(keyOf(userId), cache, decimals)
  }
}
