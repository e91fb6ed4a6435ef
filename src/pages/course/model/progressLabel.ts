import type { CourseCatalogModel } from './CourseCatalogModel.ts'
import type { CourseVideoProgress } from './CourseVideoProgressCache.ts'

/** How far a lesson was watched, in a word; null for one that was not. */
export function progressLabel(
  { videoDuration }: CourseCatalogModel,
  progress: CourseVideoProgress | undefined,
): string | null {
  if (!progress) return null
  if (progress.completed) return '已看完'
  if (videoDuration <= 0) return '已观看'
  const percent = Math.round(progress.positionMs / (videoDuration * 10))
  return `已看${Math.min(Math.max(percent, 0), 99)}%`
}
