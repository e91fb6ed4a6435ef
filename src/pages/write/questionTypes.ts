import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import type { WriteModel } from './model/WriteModel.ts'
import type { QuestionType } from './QuestionType.ts'
import { choiceSort } from './widgets/WriteChoiceSortItem.tsx'
import { cloze } from './widgets/WriteClozeItem.tsx'
import { completeSentence } from './widgets/WriteCompleteSentenceItem.tsx'
import { makeSentence } from './widgets/WriteMakeSentenceItem.tsx'
import { pictureChoice } from './widgets/WriteSelectByPicture.tsx'
import { connection } from './widgets/WriteSelectConnectionItem.tsx'
import { choice } from './widgets/WriteSingleChoiceItem.tsx'
import { singleFill } from './widgets/WriteSingleFillItem.tsx'
import { textCompletion } from './widgets/WriteTextCompletionItem.tsx'

const types = WrittenTypesEnum

const all = new Map<WrittenTypesEnum | null, QuestionType>([
  [types.singleChoice, choice],
  [types.multiChoice, choice],
  [types.clozeTest, cloze],
  [types.readingComprehension, cloze],
  [types.readAnswer, cloze],
  [types.textCompletion, textCompletion],
  [types.comprehensive, textCompletion],
  [types.singleFill, singleFill],
  [types.completeSentence, completeSentence],
  [types.choiceSort, choiceSort],
  [types.choiceConnection, connection],
  [types.pictureChoice, pictureChoice],
  [types.makeSentence, makeSentence],
])

/** Undefined for what is only read: passages, and questions of a type without a line here. */
export const questionTypeOf = (question: WriteModel): QuestionType | undefined =>
  all.get(question.writtenType)
