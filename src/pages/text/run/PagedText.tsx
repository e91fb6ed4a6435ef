import type { ReactNode } from 'react'
import { PagedRunState } from '@/common/run/PagedRunState.tsx'
import { RunFrame } from '@/common/run/RunFrame.tsx'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { LineSliderWidget } from '@/common/widgets/LineSliderWidget.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import type { Reading } from '../widget/TextReadingItemState.tsx'
import styles from './PagedText.module.css'
import { TextExerciseRun } from './TextExerciseRun.ts'
import type { TextPracticePage } from './TextPracticePage.ts'
import type { TextAnswer, TextPart, TextQuestion } from './textParts.ts'

/** A text that is read aloud piece by piece, with one piece a page. A pull beyond the last one hands the answers in. */
export function PagedText<Question extends TextQuestion, Answer extends TextAnswer>(
  part: TextPart<Question, Answer>,
) {
  abstract class WithPages<W extends TextPracticePage> extends TextExerciseRun(PagedRunState, part)<W> {
    protected abstract readonly title: string
    protected override readonly finishesByPull = true

    protected abstract buildCard(question: Question, index: number): ReactNode

    protected override begin(): void {
      this.openPages()
    }

    protected override get pageCount(): number {
      return this.questions.length
    }

    protected override isPageAnswered(index: number): boolean {
      const question = this.questions[index]
      return question !== undefined && this.isDone(question)
    }

    protected override isComplete(): boolean {
      return this.remainingCount === 0
    }

    protected override onPageShown(): void {
      void VLAudioPlayer.pause()
    }

    protected override buildPage(index: number): ReactNode {
      const question = this.questions[index]
      return question && this.buildCard(question, index)
    }

    /** How the pupil goes on from a page that has a score. */
    private nextOf(index: number) {
      if (this.isComplete()) return this.wayOn('左滑完成练习 ›', () => this.saveAnswer())
      const next = index + 1 < this.pageCount ? index + 1 : this.findFirstNotDoneItem()
      return this.wayOn('左滑读下一个 ›', () => this._pageController.animateToPage(next))
    }

    protected readingOf(question: Question, index: number): Reading<Question> {
      return {
        question,
        result: this.resultOf(question),
        itemId: this.widget.itemId,
        onBusyChanged: isBusy => this.setBusy(isBusy),
        onEvaluated: item => this.keepResult(question, item),
        next: this.nextOf(index),
      }
    }

    /** At the right of the title. */
    protected buildAction(): ReactNode {
      return null
    }

    override widgetOfContent(): ReactNode {
      if (this._alreadyFinished || !this.isEngineReady) return <CentredSpinner />
      const { doneCount, pageCount } = this
      return (
        <div className={styles.page}>
          <div className={styles.progress}>
            <LineSliderWidget
              value={doneCount / pageCount}
              canDrag={false}
              backgroundColor={0x1a000000}
              valueColor={0xff309af2}
              barHeight={ScaleEdgeInset.vlSetWidth(6)}
              dragWidth={ScaleEdgeInset.vlSetWidth(20)}
              dragWidget={<span className={styles.knob} />}
            />
            {doneCount}/{pageCount}
          </div>
          <div className={styles.pages}>{this.widgetOfPages()}</div>
        </div>
      )
    }

    override build(): ReactNode {
      return (
        <RunFrame
          title={this.title}
          picture="assets/images/text/bg_text_top.png"
          action={this.buildAction()}
          onLeave={() => this._pop()}
        >
          {this.widgetOfLoadDataStatus()}
        </RunFrame>
      )
    }
  }
  return WithPages
}
