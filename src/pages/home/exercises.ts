import type { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { CourseTaskDetailsItem } from './CourseTaskDetailsItem.ts'
import type { HomeworkBag } from './HomeworkBag.ts'
import type { TaskBadDetailsData } from './TaskBadDetailsData.ts'

/** The screen for an item, imported when it is needed. Null leaves the item to the host. */
type Screen = Promise<BaseWidget | null>

export interface Exercise {
  ofHomework?(item: TaskBadDetailsData, bag: HomeworkBag): Screen
  ofCourseTask?(item: CourseTaskDetailsItem): Screen
}

/** What opens each type of homework. A type without a line here is run by the host. */
export const exercises: ReadonlyMap<HomeworkType | null, Exercise> = new Map([])
