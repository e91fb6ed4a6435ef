import { openScreen } from '@/common/utils/openScreen.ts'
import { ResourceUtils } from '@/common/utils/ResourceUtils.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { CourseCatalogModel } from './model/CourseCatalogModel.ts'
import { CourseLessonSource } from './playback/CourseLessonSource.ts'
import type { LessonVisit } from './playback/LessonVisit.ts'

const load = () => import('./CourseVideoDetailPage.tsx')

/** Brings the code, and opens the store of downloaded films, while the pupil still looks at the lessons. */
export function preloadLessons(): void {
  load().catch(() => {})
  void ResourceUtils.getFilePathOnUrl('any film').catch(() => {})
}

/**
 * Finds the film of a lesson that the pupil touches: its addresses are there when the finger goes up, before the page of
 * the lesson keeps a cheap phone busy.
 */
export function expectLesson(lesson: CourseCatalogModel): void {
  const source = new CourseLessonSource([lesson], UserData.loggedUserData?.id?.trim() ?? '')
  source.resourcesFor(lesson).catch(() => {})
}

/** Plays a lesson. Ends when the pupil has come back from the course's films. */
export async function openLesson(context: BuildContext, visit: LessonVisit): Promise<unknown> {
  if (context.route?.isCurrent === false) return null
  const lesson = visit.lessons.find(({ id }) => id === visit.lessonId)
  if (lesson) expectLesson(lesson)
  return openScreen(context, async () => new (await load()).CourseVideoDetailPage(visit))
}
