import { AppWidget } from '@/common/base/AppWidget.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { PhoneticPracticeState } from './run/PhoneticPracticeState.tsx'
import { PhoneticReportState } from './run/PhoneticReportState.tsx'

interface PhoneticPracticeOptions {
  /** Of a homework. */
  item?: TaskBadDetailsData | null
  /** Of a course. */
  courseTask?: CourseTaskDetailsItem | null
  /** Shows what was handed in, in place of another try. */
  isReport?: boolean
}

/** A practice of the phonetic plan: its questions are answered by a choice, by pieces in their order or aloud. */
export class PhoneticPracticePage extends AppWidget {
  readonly item: TaskBadDetailsData | null
  readonly courseTask: CourseTaskDetailsItem | null
  readonly isReport: boolean

  constructor({ item, courseTask, isReport }: PhoneticPracticeOptions) {
    super({ moduleKey: ModuleKey.phoneticSymbolPlan })
    this.item = item ?? null
    this.courseTask = courseTask ?? null
    this.isReport = isReport ?? false
  }

  get itemId(): string {
    return this.item?.id ?? this.courseTask?.id ?? ''
  }

  /** The item was done before. */
  get isFinished(): boolean {
    return (this.item ?? this.courseTask)?.finished ?? false
  }

  again(options: PhoneticPracticeOptions): PhoneticPracticePage {
    return new PhoneticPracticePage(options)
  }

  createState() {
    return this.isReport ? new PhoneticReportState() : new PhoneticPracticeState()
  }
}
