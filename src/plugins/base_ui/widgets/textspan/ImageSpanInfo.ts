import type { JsonMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'

/** A picture that stands inside a marked-up text. */
export class ImageSpanInfo {
  constructor(
    public fileUrl: string | null = null,
    public width: number | null = null,
    public height: number | null = null,
    /** True for a picture of the module itself. */
    public isAssets = false,
    public index: number | null = null,
  ) {}

  static fromJson(json: JsonMap): ImageSpanInfo {
    return new ImageSpanInfo(
      VLMap.value(json, 'fileUrl', 'text'),
      readLength(json, 'width'),
      readLength(json, 'height'),
      VLMap.value(json, 'isAssets', 'bool') ?? false,
      VLMap.value(json, 'index', 'int'),
    )
  }

  toJson(): JsonMap {
    const { fileUrl, width, height, isAssets, index } = this
    return { fileUrl, width, height, isAssets, index }
  }
}

/** A number counts only when it is whole; a text may hold any. */
function readLength(json: JsonMap, key: string): number | null {
  return typeof json[key] === 'number' ? VLMap.value(json, key, 'int') : VLMap.valueOfDouble(json, key)
}
