import type { LoadScreen } from '@/common/utils/openScreen.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { dubHomework } from './dubHomework.ts'
import type { HomeworkBag } from './HomeworkBag.ts'
import { listeningHomework } from './listeningHomework.ts'
import { phoneticFilms, phoneticPlan, symbols } from './phonetics.ts'
import { textHomework } from './textHomework.ts'
import { wordHomework } from './wordHomework.ts'
import { writing } from './writing.ts'

/** The screen of an item, or who runs it instead. With "told" nothing opens: the pupil has read why. */
export type Opening = LoadScreen | 'host' | 'told'

/** A kind of item without an answer here is run by the host. */
export interface Exercise {
  /** What stands before it in lists. */
  picture: string
  ofHomework?(item: TaskBadDetailsData, bag: Pick<HomeworkBag, 'wordHomeworkVersion' | 'itemList'>): Opening
  ofCourseTask?(item: CourseTaskDetailsItem): Opening
  /** The server has the item's answers now. They must not go in again by themselves, should the teacher send them back. */
  forgetAnswers?(itemId: string | null): void
}

/** What opens each type of homework, and its picture. A type without a line here is run by the host. */
export const exercises: ReadonlyMap<HomeworkType | null, Exercise> = new Map<HomeworkType | null, Exercise>([
  [HomeworkType.symbols, symbols],
  [HomeworkType.word, wordHomework],
  [HomeworkType.wordGroup, wordHomework],
  [HomeworkType.textOrExpand, { picture: 'assets/images/home/text.png' }],
  [HomeworkType.textV2, textHomework],
  [HomeworkType.walkMan, listeningHomework],
  [HomeworkType.walkManPractice, listeningHomework],
  [HomeworkType.writingExam, { picture: 'assets/images/home/writing.png' }],
  [HomeworkType.writeV2, writing],
  [HomeworkType.writeTitle, writing],
  [HomeworkType.dub, dubHomework],
  [HomeworkType.phoneticPlanVideo, phoneticFilms],
  [HomeworkType.phoneticPlanHomework, phoneticPlan],
])

/** Also of a type that is newer than the module. */
export const exercisePicture = (flag: number | null): string =>
  exercises.get(HomeworkType.fromValue(flag))?.picture ?? 'assets/images/home/questions.png'
