import { openScreen } from '@/common/utils/openScreen.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { LessonVisit } from './playback/LessonVisit.ts'

/** Plays a lesson. Ends when the pupil has come back from the course's films. */
export const openLesson = (context: BuildContext, visit: LessonVisit): Promise<unknown> =>
  openScreen(
    context,
    async () => new (await import('./CourseVideoDetailPage.tsx')).CourseVideoDetailPage(visit),
  )
