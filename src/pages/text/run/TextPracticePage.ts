import { AppWidget } from '@/common/base/AppWidget.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { KnownAnswers } from '@/common/run/sendOnce.ts'
import { uploadsKey, VLAliYunOssURLsItemMixin } from '@/common/tools/VLAliYunOssURLsItemMixin.ts'
import type { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TextAnswerCacheModel } from '../cache/TextAnswerCacheModel.ts'

/** What the pupil works at. Without an item and a course task it is a free practice. */
export interface TextPracticeOptions {
  /** Of the homework. */
  itemId?: string | null
  courseTask?: CourseTaskDetailsItem | null
  /** What the phone has kept of the item, shared with who opens the practice. */
  answerCacheModel?: TextAnswerCacheModel | null
  /** The item had been handed in before. */
  redo?: boolean | null
  /** The source number of the pupil's mistakes. */
  category?: number | null
  /** The score of this way of practising, for whoever can ask for it: a lost receipt is then made up for. */
  known?: KnownAnswers | null
}

/** A way of practising a text. Closes with a `PageStatusData`. */
export abstract class TextPracticePage extends VLAliYunOssURLsItemMixin(AppWidget) {
  readonly itemId: string | null
  readonly courseTask: CourseTaskDetailsItem | null
  readonly answerCacheModel: TextAnswerCacheModel | null
  readonly redo: boolean
  readonly category: number | null
  readonly known: KnownAnswers | null

  abstract readonly practiceType: TextPracticeType
  /** The start of the name under which the host lists the uploaded recordings. */
  protected abstract readonly uploadName: string
  protected abstract get questions(): readonly { id: string | null }[]

  constructor(options: TextPracticeOptions) {
    const { itemId, courseTask, answerCacheModel, redo, category, known } = options
    const isHomework = (itemId ?? courseTask?.id ?? null) !== null
    super({ moduleKey: isHomework ? ModuleKey.textHomework : ModuleKey.textPractice })
    this.itemId = itemId ?? null
    this.courseTask = courseTask ?? null
    this.answerCacheModel = answerCacheModel ?? null
    this.redo = redo ?? false
    this.category = category ?? null
    this.known = known ?? null
  }

  get isHomework(): boolean {
    return this.answerId !== null
  }

  /** Under which the phone keeps the answers to the homework. */
  get answerId(): string | null {
    return this.itemId ?? this.courseTask?.id ?? null
  }

  override ossURLsItemItemId(): string {
    return uploadsKey([this.uploadName, this.itemId, this.courseTask?.id], this.questions)
  }
}
