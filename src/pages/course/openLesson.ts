import { openScreen } from '@/common/utils/openScreen.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { LessonVisit } from './playback/LessonVisit.ts'

const load = () => import('./CourseVideoDetailPage.tsx')

/** Brings the code while the pupil still looks at the lessons. */
export const preloadLessons = (): void => void load().catch(() => {})

/** Plays a lesson. Ends when the pupil has come back from the course's films. */
export const openLesson = (context: BuildContext, visit: LessonVisit): Promise<unknown> =>
  openScreen(context, async () => {
    const page = new (await load()).CourseVideoDetailPage(visit)
    page.findFilm()
    return page
  })
