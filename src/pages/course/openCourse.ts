import { openScreen } from '@/common/utils/openScreen.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** The page of a course that the pupil takes. */
export const openCourse = (context: BuildContext, courseId: string): Promise<unknown> =>
  openScreen(context, async () => new (await import('./CourseDetailsPage.tsx')).CourseDetailsPage(courseId))
