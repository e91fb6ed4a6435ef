import { lenientDecimal } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText, serverRecord } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { canAnswer, handedIn, isFinished } from './itemStatus.ts'

/** One item of a homework bag. */
export class TaskBadDetailsData extends serverRecord({
  id: lenientText,
  bagId: lenientText,
  name: lenientText,
  secondName: lenientText,
  /** The value of a `HomeworkType`. */
  flag: lenientInteger,
  /** The source number of what is reported of the pupil's mistakes. */
  category: lenientInteger,
  status: lenientText,
  isLock: lenientInteger,
  /** 2: a single attempt. */
  answerTimes: lenientInteger,
  score: lenientDecimal,
  totalScore: lenientDecimal,
  /** The ids of words, or a JSON text. */
  paperQuestionIds: lenientText,
  /** Of a dubbing, its material. */
  paperGroupId: lenientText,
  materialId: lenientText,
  materialCategory: lenientInteger,
  toPublic: lenientInteger,
  publicTime: lenientText,
  dateEnd: lenientText,
  teacherId: lenientText,
  updateAt: lenientText,
}) {
  get finished(): boolean {
    return isFinished(this.status)
  }

  /** The pupil's study card does not open it. */
  get isLocked(): boolean {
    return this.isLock === 1
  }

  get canRedo(): boolean {
    return !this.isLocked && canAnswer(this.status, this.answerTimes)
  }

  /** The item once its answers are with the server, for who cannot wait until that says so. The score is to come. */
  handedIn(): TaskBadDetailsData {
    return this.finished ? this : Object.assign(this.copy(), { status: handedIn, score: null })
  }

  copy(): TaskBadDetailsData {
    return TaskBadDetailsData.fromJson(this.toJson())
  }
}
