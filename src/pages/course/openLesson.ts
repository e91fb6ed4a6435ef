import { openScreen } from '@/common/utils/openScreen.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { CourseVideoDetailPage } from './CourseVideoDetailPage.tsx'
import type { CourseCatalogModel } from './model/CourseCatalogModel.ts'
import { CourseLessonSource } from './playback/CourseLessonSource.ts'
import type { LessonVisit } from './playback/LessonVisit.ts'

const load = () => import('./CourseVideoDetailPage.tsx')

/** The lesson then has the addresses of its film by the time that its page is drawn. */
function findFilm(lesson: CourseCatalogModel) {
  const source = new CourseLessonSource([lesson], UserData.loggedUserData?.id.trim() ?? '')
  source.resourcesFor(lesson).catch(() => {})
}

/** Brings the code, and finds the film that will most likely be next, while the pupil still looks at the lessons. */
export function preloadLessons(next: CourseCatalogModel | undefined): void {
  load().catch(() => {})
  if (next) findFilm(next)
}

/** Plays a lesson. Ends when the pupil has come back from the course's films. */
export async function openLesson(context: BuildContext, visit: LessonVisit): Promise<unknown> {
  if (context.route?.isCurrent === false) return null
  const lesson = visit.lessons.find(({ id }) => id === visit.lessonId)
  if (lesson) findFilm(lesson)
  let page: CourseVideoDetailPage | undefined
  let isOver = false
  try {
    return await openScreen(context, async () => {
      const { CourseVideoDetailPage } = await load()
      page = new CourseVideoDetailPage(visit)
      // The browser asks for the film in a task of its own, which would else wait until the page is drawn.
      // Code that has taken too long opens no page, and must not play a film without one.
      if (!isOver) void page.viewing.start()
      await new Promise(resolve => setTimeout(resolve))
      return page
    })
  } finally {
    isOver = true
    // Also when the page could not open.
    page?.viewing.dispose()
  }
}
