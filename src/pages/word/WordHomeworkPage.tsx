import { AppWidget } from '@/common/base/AppWidget.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { WordHomeworkPageState } from './homework/WordHomeworkPageState.tsx'

interface WordHomeworkOptions {
  /** The item of a homework bag, or that of a course task. */
  taskId?: string | null
  courseTask?: CourseTaskDetailsItem | null
}

/** A word homework: its ways of practising, with what the pupil has reached in each. */
export class WordHomeworkPage extends AppWidget {
  readonly taskId: string | null
  readonly courseTask: CourseTaskDetailsItem | null

  constructor(
    /** 2: a single attempt. */
    readonly answerTimes: number | null,
    readonly canRedo: boolean,
    /** The source number of the pupil's mistakes. */
    readonly category: number | null,
    readonly homeworkType: HomeworkType | null,
    readonly score: number | null,
    readonly title: string | null,
    /** Whether the pupil may see scores and answers. */
    readonly answerPublic: boolean,
    /** Ids of words, or a JSON text. */
    readonly paperQuestionIds: string | null,
    { taskId = null, courseTask = null }: WordHomeworkOptions = {},
  ) {
    super({ moduleKey: ModuleKey.wordHomeworkNew })
    this.taskId = taskId
    this.courseTask = courseTask
  }

  override createState() {
    return new WordHomeworkPageState()
  }
}
