import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { WriteModel } from './model/WriteModel.ts'
import { WriteChoiceSortItem } from './widgets/WriteChoiceSortItem.tsx'
import { WriteClozeItem } from './widgets/WriteClozeItem.tsx'
import { WriteCompleteSentenceItem } from './widgets/WriteCompleteSentenceItem.tsx'
import { WriteMakeSentenceItem } from './widgets/WriteMakeSentenceItem.tsx'
import type { NextQuestion } from './widgets/WriteQuestionItem.tsx'
import { WriteSelectByPicture } from './widgets/WriteSelectByPicture.tsx'
import { WriteSelectConnectionItem } from './widgets/WriteSelectConnectionItem.tsx'
import { WriteSingleChoiceItem } from './widgets/WriteSingleChoiceItem.tsx'
import { WriteSingleFillItem } from './widgets/WriteSingleFillItem.tsx'
import { WriteTextCompletionItem } from './widgets/WriteTextCompletionItem.tsx'
import { WriteTitleContentItem } from './widgets/WriteTitleContentItem.tsx'

type AnswerView = new (question: WriteModel, index: number, onNext: NextQuestion) => BaseWidget

const types = WrittenTypesEnum

/** The view in which each type of question is answered. */
const views: ReadonlyMap<WrittenTypesEnum | null, AnswerView> = new Map<WrittenTypesEnum, AnswerView>([
  [types.singleChoice, WriteSingleChoiceItem],
  [types.multiChoice, WriteSingleChoiceItem],
  [types.clozeTest, WriteClozeItem],
  [types.readingComprehension, WriteClozeItem],
  [types.readAnswer, WriteClozeItem],
  [types.textCompletion, WriteTextCompletionItem],
  [types.comprehensive, WriteTextCompletionItem],
  [types.singleFill, WriteSingleFillItem],
  [types.completeSentence, WriteCompleteSentenceItem],
  [types.choiceSort, WriteChoiceSortItem],
  [types.choiceConnection, WriteSelectConnectionItem],
  [types.pictureChoice, WriteSelectByPicture],
  [types.makeSentence, WriteMakeSentenceItem],
])

/** Passages, and questions of a type without a view, are only read. */
export const answerViewOf = (question: WriteModel): AnswerView =>
  views.get(question.writtenType) ?? WriteTitleContentItem
