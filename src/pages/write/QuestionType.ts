import type { ReactNode } from 'react'
import type { WriteModel } from './model/WriteModel.ts'
import type { WrittenLibModel } from './model/WrittenLibModel.ts'
import type { NextQuestion, WriteQuestionItem } from './widgets/WriteQuestionItem.tsx'

/** How the questions of a type are answered and reviewed. */
export interface QuestionType {
  /** The page on which a question is answered. */
  Item: new (
    question: WriteModel,
    index: number,
    onNext: NextQuestion,
  ) => WriteQuestionItem
  /** What a review shows of a question and the pupil's answers, above the analysis. */
  review(question: WriteModel): ReactNode
  /** What the analysis shows of one lib. */
  detailOf?(lib: WrittenLibModel): ReactNode
  /** The right answers to all libs at once, for questions that are not analysed lib by lib. */
  rightAnswersOf?(question: WriteModel): ReactNode
  /** The analysis belongs to the question, which has a text for all its libs. */
  isPassage?: boolean
}
