import { AppWidget } from '@/common/base/AppWidget.ts'
import type { FinishAction } from '@/pages/enum/FinishAction.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { PaperSource } from './paperRequests.ts'
import { WritePageState } from './WritePageState.tsx'

interface WritePageFields extends Partial<PaperSource> {
  /** Whether the pupil may see scores and the report. */
  answerPublic: boolean
  /** Whether the pupil may answer again. */
  canRedo: boolean
  /** Whether it has been answered before. */
  finishAction: FinishAction
}

/** A writing paper: its sections, what they have brought, and the ways on. */
export class WritePage extends AppWidget implements PaperSource {
  /** The id of a paper that belongs to no homework and no course. */
  readonly writtenExamId: string | null
  readonly homeworkItem: TaskBadDetailsData | null
  readonly courseTask: CourseTaskDetailsItem | null
  readonly answerPublic: boolean
  readonly canRedo: boolean
  readonly finishAction: FinishAction

  constructor(fields: WritePageFields) {
    super()
    this.writtenExamId = fields.writtenExamId ?? null
    this.homeworkItem = fields.homeworkItem ?? null
    this.courseTask = fields.courseTask ?? null
    this.answerPublic = fields.answerPublic
    this.canRedo = fields.canRedo
    this.finishAction = fields.finishAction
  }

  override createState() {
    return new WritePageState()
  }
}
