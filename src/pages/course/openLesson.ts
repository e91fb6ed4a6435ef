import { openScreen } from '@/common/utils/openScreen.ts'
import { ResourceUtils } from '@/common/utils/ResourceUtils.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { CourseLessonSource } from './playback/CourseLessonSource.ts'
import type { LessonVisit } from './playback/LessonVisit.ts'

const load = () => import('./CourseVideoDetailPage.tsx')

/** Brings the code, and opens the store of downloaded films, while the pupil still looks at the lessons. */
export function preloadLessons(): void {
  load().catch(() => {})
  void ResourceUtils.getFilePathOnUrl('any film').catch(() => {})
}

/** The lesson then has the addresses of its film by the time that its page is drawn. */
function findFilm({ lessons, lessonId }: LessonVisit) {
  const source = new CourseLessonSource(lessons, UserData.loggedUserData?.id?.trim() ?? '')
  const lesson = source.lessonForId(lessonId)
  if (lesson) source.resourcesFor(lesson).catch(() => {})
}

/** Plays a lesson. Ends when the pupil has come back from the course's films. */
export async function openLesson(context: BuildContext, visit: LessonVisit): Promise<unknown> {
  if (context.route?.isCurrent === false) return null
  findFilm(visit)
  return openScreen(context, async () => new (await load()).CourseVideoDetailPage(visit))
}
