import { lenientDecimal } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText, serverRecord } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { canAnswer, handedIn, isFinished } from './itemStatus.ts'

/** One exercise of a course task. */
export class CourseTaskDetailsItem extends serverRecord({
  id: lenientText,
  appCourseTaskId: lenientText,
  /** Known from the task that the item belongs to. */
  appCourseId: { ...lenientText, read: () => null },
  name: lenientText,
  /** The value of a `HomeworkType`. */
  flag: lenientInteger,
  status: lenientInteger,
  score: lenientDecimal,
  totalScore: lenientDecimal,
  /** 2: a single attempt. */
  answerTimes: lenientInteger,
  paperQuestionIds: lenientText,
  dateEnd: lenientText,
  updateAt: lenientText,
}) {
  get finished(): boolean {
    return isFinished(this.status)
  }

  get canRedo(): boolean {
    return canAnswer(this.status, this.answerTimes)
  }

  /** The item once its answers are with the server. The score is to come. */
  handedIn(): CourseTaskDetailsItem {
    return this.finished
      ? this
      : new CourseTaskDetailsItem({ ...this, status: Number(handedIn), score: null })
  }
}
