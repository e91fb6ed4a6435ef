import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { BlankFillInfo, BlankFillType } from '@/plugins/base_ui/widgets/textspan/BlankFillInfo.ts'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import type { WriteModel } from '../model/WriteModel.ts'
import { type WriteQuestionItem, WriteQuestionItemState } from './WriteQuestionItem.tsx'

/** The blanks of a question that the pupil types into, those in its text among them. */
export const fillBlanksOf = (question: WriteModel): BlankFillInfo[] =>
  question.blankInfoListOfAllLib.filter(blank => blank instanceof BlankFillInfo)

/** Gives blanks in a line the size of the design where the text leaves it open. */
export function sizeBlanks(question: WriteModel): void {
  for (const blank of fillBlanksOf(question)) {
    blank.width ??= ScaleEdgeInset.vlSetWidth(100)
    blank.height ??= ScaleEdgeInset.vlSetWidth(28)
  }
}

/** The same for blanks that take a whole sentence. */
export function widenBlanks(question: WriteModel): void {
  const padding = ScaleEdgeInset.only({ left: 15, top: 10, right: 15, bottom: 10 })
  for (const blank of fillBlanksOf(question)) {
    blank.width ??= ScaleEdgeInset.getScreenWidth() - ScaleEdgeInset.vlSetWidth(44)
    blank.height ??= ScaleEdgeInset.vlSetWidth(100)
    blank.fillType = new BlankFillType(10)
    blank.contentPadding ??= padding
    blank.textAlign = 'start'
  }
}

/** A question with blanks to type into. A lib is checked when the pupil leaves one of its blanks. */
export abstract class FillItemState<W extends WriteQuestionItem> extends WriteQuestionItemState<W> {
  /** Prepares the blanks. */
  protected abstract setUpBlanks(question: WriteModel): void
  /** Which blank comes after this one, as long as something is open. */
  protected abstract blankAfter(blank: BlankFillInfo): BlankFillInfo | null | undefined

  override initState(): void {
    super.initState()
    this.setUpBlanks(this.question)
    for (const blank of fillBlanksOf(this.question)) blank.onEditingComplete = this._onEditingComplete
    // Android's own key closes the keyboard, but leaves the blank its focus.
    const sizes = ScreenMetrics.changes.subscribe(({ keyboard }) => {
      const blank = fillBlanksOf(this.question).find(({ focusNode }) => focusNode.hasFocus)
      if (blank && keyboard === 0) this._onEditingComplete(blank, false)
    })
    this.vlAddStreamSubscription('sizes', sizes)
  }

  private readonly _onEditingComplete = (blank: BlankFillInfo, isDone: boolean): void => {
    this.question.getIndexAndLibBy(blank.infoId)?.second.setAnswerResultOnMultiFill()
    const isFinished = this.question.isFinished({ reload: true })
    this.setState()
    if (!isDone) return
    const next = isFinished ? null : this.blankAfter(blank)
    if (next) {
      next.requestFocus()
      return
    }
    blank.focusNode.unfocus()
    if (isFinished) this._next()
  }
}
