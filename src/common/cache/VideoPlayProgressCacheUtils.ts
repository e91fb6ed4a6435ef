import { queryJson, saveJson } from './jsonCache.ts'

const keyOf = (userId: string, firstId: string, secondId: string) =>
  `video_play_progress_${userId}_${firstId}_${secondId}`

const readPosition = (json: unknown) => (Number.isInteger(json) ? Number(json) : null)

/** Where the pupil has stopped a video. */
export class VideoPlayProgressCacheUtils {
  static saveProgress(userId: string, firstId: string, secondId: string, position: number): Promise<boolean> {
    return saveJson(keyOf(userId, firstId, secondId), Math.round(position))
  }

  /** Milliseconds; 0 when nothing is known. */
  static async queryProgress(userId: string, firstId: string, secondId: string): Promise<number> {
    return (await queryJson(keyOf(userId, firstId, secondId), readPosition)) ?? 0
  }

  static deleteProgress(userId: string, firstId: string, secondId: string): Promise<boolean> {
    return saveJson(keyOf(userId, firstId, secondId), null)
  }
}
