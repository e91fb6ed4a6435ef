import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { ReadAloud } from '@/common/run/ReadAloud.ts'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { TextQuestion } from '../run/textParts.ts'
import { TextReadingCard } from './TextReadingCard.tsx'

export interface Reading<Question extends TextQuestion> {
  question: Question
  /** How the pupil has read it so far. */
  result: OralEvaluatedItemV2 | null
  /** Of the homework. */
  itemId: string | null
  onBusyChanged: (isBusy: boolean) => void
  /** Keeps a reading that was scored, and answers whether it is safe. */
  onEvaluated: (item: OralEvaluatedItemV2) => Promise<boolean>
  next: { text: string; onTap: () => void }
}

/** One page of what is read aloud. */
export abstract class TextReadingItem<Question extends TextQuestion> extends AppWidget {
  constructor(readonly reading: Reading<Question>) {
    super()
  }
}

export abstract class TextReadingItemState<
  Question extends TextQuestion,
  W extends TextReadingItem<Question> = TextReadingItem<Question>,
> extends AppWidgetState<W> {
  protected readonly reader = new ReadAloud(this, {
    onBusyChanged: isBusy => this.widget.reading.onBusyChanged(isBusy),
    onEvaluated: item => this.widget.reading.onEvaluated(item),
  })

  /** How it is read. */
  protected abstract get model(): VLAudioItem | null
  protected abstract textOf(result: OralEvaluatedItemV2 | null): ReactNode
  /** Null when there is nothing to show. */
  protected abstract scoresOf(result: OralEvaluatedItemV2): ReactNode

  override initState(): void {
    super.initState()
    this.showPassage()
  }

  protected showPassage(): void {
    const { question, result } = this.widget.reading
    this.reader.show({ question, result, model: this.model })
  }

  /** Who has no study card any more sees less of the homework's scores. */
  protected get isLocked(): boolean {
    return this.widget.reading.itemId !== null && UserData.loggedUserData?.isExpired === true
  }

  private resultView(): ReactNode {
    const { result } = this.widget.reading
    const scores = result && this.scoresOf(result)
    if (!scores || !this.isLocked) return scores
    return VipUtils.lock(this.context, UserData.loggedUserData?.lastVoucher ?? null)
  }

  override build(): ReactNode {
    const { result, next } = this.widget.reading
    return (
      <TextReadingCard result={this.resultView()} next={next} control={this.reader.control.toElement()}>
        {this.textOf(result)}
      </TextReadingCard>
    )
  }

  override dispose(): void {
    this.reader.dispose()
    super.dispose()
  }
}
