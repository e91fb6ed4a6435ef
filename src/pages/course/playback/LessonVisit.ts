import type { Observable } from 'rxjs'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import type { CourseVideoProgressCache } from '../model/CourseVideoProgressCache.ts'

export interface LessonVisit {
  courseId: string
  /** The whole catalogue, and the lesson to begin with. */
  lessons: readonly CourseCatalogModel[]
  lessonId: string
  /** Others see the free part, and are offered to enrol. */
  isEnrolled: boolean
  /** Where it is known already. */
  progress?: CourseVideoProgressCache | null
  onEnroll?: () => void
  /** Tells when they have enrolled meanwhile. */
  enrolled?: Observable<unknown>
}
