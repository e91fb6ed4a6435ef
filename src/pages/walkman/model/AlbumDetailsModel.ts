import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { runInTurn } from '@/common/utils/runInTurn.ts'
import {
  bool,
  decimal,
  integer,
  jsonRecord,
  readables,
  record,
  text,
  wholeList,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ListenReadMaterialList } from './ListenReadMaterialList.ts'
import { VideoMaterialList } from './VideoMaterialList.ts'

const historyKey = (userId: string | null) => `WalkManListeningCache_${userId ?? ''}_`
const historyLength = 3

/** In what is stored of the player. */
export const decimals = /"(duration|playbackRate)":\d+(?=[,}])/g

/** An album of the listening player. `material` is what the pupil listened to last. */
export class AlbumDetailsModel extends jsonRecord({
  id: text,
  name: text,
  albumType: text,
  authorId: text,
  authorName: text,
  headPhotoUrl: text,
  onlineTime: text,
  introduction: text,
  coverPicture: text,
  subscribeNum: integer,
  playNum: decimal,
  subscribeFlag: bool,
  material: record(ListenReadMaterialList),
  videoMaterialList: readables(json => VideoMaterialList.fromJson(json)),
  listenReadMaterialList: readables(json => ListenReadMaterialList.fromJson(json)),
}) {
  /** All albums of a JSON list, or null when it is none or holds one that cannot be read. */
  static fromJsonList(value: unknown): AlbumDetailsModel[] | null {
    return wholeList(AlbumDetailsModel, value)
  }

  /** The albums that the pupil listened to last, the latest first. */
  static queryListeningCache(userId: string | null): Promise<AlbumDetailsModel[] | null> {
    return queryJson(historyKey(userId), AlbumDetailsModel.fromJsonList)
  }

  /** Puts the album first. Answers whether the host has stored it. */
  static async saveListeningCache(userId: string | null, album: AlbumDetailsModel | null): Promise<boolean> {
    if (!album) return false
    const key = historyKey(userId)
    return runInTurn(key, async () => {
      const known = (await AlbumDetailsModel.queryListeningCache(userId)) ?? []
      const others = known.filter(({ id }) => id !== album.id)
      return saveJson(key, [album, ...others].slice(0, historyLength), decimals)
    })
  }
}
