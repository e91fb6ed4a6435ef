import { AppWidget } from '@/common/base/AppWidget.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { TextHomeworkPageState } from './homework/TextHomeworkPageState.tsx'

/** The homework with a text: its ways of practising, with what the pupil has reached in each. */
export class TextHomeworkPage extends AppWidget {
  /** The item of a homework bag, or that of a course task. */
  constructor(
    readonly task: TaskBadDetailsData | null,
    /** Whether the pupil may see scores and answers. */
    readonly answerPublic: boolean,
    readonly canRedo: boolean,
    readonly courseTask: CourseTaskDetailsItem | null = null,
  ) {
    super({ moduleKey: ModuleKey.textHomework })
  }

  private get item() {
    return this.task ?? this.courseTask
  }

  get taskId(): string | null {
    return this.task?.id ?? null
  }

  get title(): string | null {
    return this.item?.name ?? null
  }

  get answerTimes(): number | null {
    return this.item?.answerTimes ?? null
  }

  /** What the teacher has chosen of the text, as a JSON text. */
  get paperQuestionIds(): string | null {
    return this.item?.paperQuestionIds ?? null
  }

  override createState() {
    return new TextHomeworkPageState()
  }
}
