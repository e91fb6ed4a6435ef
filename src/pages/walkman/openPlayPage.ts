import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { AlbumDetailsModel } from './model/AlbumDetailsModel.ts'
import type { WalkManPlayCache } from './model/cache/WalkManPlayCache.ts'
import type { ListenReadMaterialList } from './model/ListenReadMaterialList.ts'

/** Where the play page takes over from a mini player. */
export interface PlayPageArguments {
  albumDetailsModel: AlbumDetailsModel | null
  material: ListenReadMaterialList | null
  playbackRate: number
  regularTime: number | null
  regularTimeType: string
  playingAudioItem?: VLAudioItem | null
  walkManPlayCache?: WalkManPlayCache | null
}

/** What a tap on a mini player opens. */
export function openPlayPage(_context: BuildContext, _given: PlayPageArguments): void {}
