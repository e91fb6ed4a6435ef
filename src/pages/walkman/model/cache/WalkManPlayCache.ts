import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { asMap, isMap } from '@/platform/json.ts'

const keyOf = (userId: string | null, albumId: string | null) =>
  `WalkManPlayCache_${userId ?? ''}_${albumId ?? ''}`

/** How much of each material of an album was played, in whole percent. */
export class WalkManPlayCache {
  constructor(
    public albumId: string | null = null,
    public materials: Record<string, number> | null = null,
  ) {}

  static fromJson(json: unknown): WalkManPlayCache {
    const { albumId, materials } = asMap(json) ?? {}
    const percents = isMap(materials)
      ? Object.fromEntries(Object.entries(materials).map(([id, value]) => [id, StringUtils.readInt(value)]))
      : null
    return new WalkManPlayCache(typeof albumId === 'string' ? albumId : null, percents)
  }

  toJson() {
    return { albumId: this.albumId, materials: this.materials }
  }

  static queryPlayProgressCache(
    userId: string | null,
    albumId: string | null,
  ): Promise<WalkManPlayCache | null> {
    return queryJson(keyOf(userId, albumId), WalkManPlayCache.fromJson)
  }

  /** Answers whether the host has stored it. */
  static async savePlayProgressCache(
    userId: string | null,
    record: WalkManPlayCache | null,
  ): Promise<boolean> {
    return record !== null && saveJson(keyOf(userId, record.albumId), record)
  }
}
