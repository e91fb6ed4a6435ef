import { jsonRecord, readables, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { BannerImageList } from './BannerImageList.ts'

/** The pictures of one place: "1" is the home tab, "3" the dubbing challenge. */
export class BannerData extends jsonRecord({
  bannerLocation: text,
  bannerImgs: readables(json => BannerImageList.fromJson(json)),
}) {}
