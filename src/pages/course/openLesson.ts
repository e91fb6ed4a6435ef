import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { CourseCatalogModel } from './model/CourseCatalogModel.ts'

export interface LessonVisit {
  courseId: string
  /** The whole catalogue, and the lesson to begin with. */
  lessons: readonly CourseCatalogModel[]
  lessonId: string
  /** Others see the free part, and are offered to enrol. */
  isEnrolled: boolean
  onEnroll?: () => void
}

/** Plays a lesson. Ends when the pupil has come back from the course's films, which are still to come. */
export async function openLesson(_context: BuildContext, _visit: LessonVisit): Promise<void> {
  await FlutterVLBaseMCPlugin.shared.toast('敬请期待')
}
