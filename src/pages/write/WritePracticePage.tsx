import { AppWidget } from '@/common/base/AppWidget.ts'
import type { SubmittedAnswerBase } from '@/pages/home/task/SubmittedAnswerBase.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { WriteDetailModel } from './model/WriteDetailModel.ts'
import type { PaperSource } from './paperRequests.ts'
import { WritePracticePageState } from './WritePracticePageState.tsx'

/** A writing paper being answered, one question a page. */
export class WritePracticePage extends AppWidget {
  readonly homeworkItem: TaskBadDetailsData | null
  readonly courseTask: CourseTaskDetailsItem | null

  constructor(
    /** Takes the answers, so it must be a copy. */
    readonly writeDetailModel: WriteDetailModel,
    { homeworkItem = null, courseTask = null }: Partial<PaperSource> = {},
    /** Gets the answers once the server has them. */
    readonly onHandedIn: ((answer: SubmittedAnswerBase) => void) | null = null,
    /** The item as the pupil knows it, which may be newer than what was opened. */
    readonly item: TaskBadDetailsData | CourseTaskDetailsItem | null = homeworkItem ?? courseTask,
  ) {
    super()
    this.homeworkItem = homeworkItem
    this.courseTask = courseTask
  }

  override createState() {
    return new WritePracticePageState()
  }
}
