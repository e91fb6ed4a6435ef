import { AppWidget } from '@/common/base/AppWidget.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { KnownAnswers } from '@/common/run/sendOnce.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { SceneTypeEnum } from '@/pages/enum/SceneTypeEnum.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { WordsAnswerCacheModel } from '../model/cache/WordsAnswerCacheModel.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordUnitModel } from '../model/WordUnitModel.ts'
import type { RunKind } from '../run/RunKind.ts'

/** Makes the screen of the same practice with other words. */
export type PracticeAgain = (words: readonly WordDetailsModel[]) => Promise<BaseWidget>

export interface WordQuizOptions {
  itemId?: string | null
  /** The answers to the whole homework. The quiz adds its own. */
  answerCacheModel?: WordsAnswerCacheModel | null
  wordUnit?: WordUnitModel | null
  moduleId?: string | null
  sceneTypeEnum?: SceneTypeEnum | null
  homeworkType?: HomeworkType
  courseTask?: CourseTaskDetailsItem | null
  again?: PracticeAgain | null
  /** The score of this way of practising, for whoever can ask for it: a lost receipt is then made up for. */
  known?: KnownAnswers | null
}

/** What every quiz with words is given. It closes with a `PageStatusData`. */
export abstract class WordQuizPage extends AppWidget {
  readonly itemId: string | null
  readonly answerCacheModel: WordsAnswerCacheModel | null
  readonly wordUnit: WordUnitModel | null
  readonly moduleId: string | null
  readonly sceneTypeEnum: SceneTypeEnum | null
  readonly homeworkType: HomeworkType
  readonly courseTask: CourseTaskDetailsItem | null
  readonly again: PracticeAgain | null
  readonly known: KnownAnswers | null

  constructor(
    moduleKey: ModuleKey,
    readonly runKind: RunKind,
    /** Fresh ones: the quiz notes in them what becomes of each. */
    readonly words: readonly WordDetailsModel[],
    options: WordQuizOptions = {},
  ) {
    super({ moduleKey })
    this.itemId = options.itemId ?? null
    this.answerCacheModel = options.answerCacheModel ?? null
    this.wordUnit = options.wordUnit ?? null
    this.moduleId = options.moduleId ?? null
    this.sceneTypeEnum = options.sceneTypeEnum ?? null
    this.homeworkType = options.homeworkType ?? HomeworkType.word
    this.courseTask = options.courseTask ?? null
    this.again = options.again ?? null
    this.known = options.known ?? null
  }

  get isHomework(): boolean {
    return this.runKind === 2
  }
}
