import { type ReactNode, useState } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { CustomScrollPhysics } from '@/common/widgets/CustomScrollPhysics.ts'
import { CustomScrollPhysicsController } from '@/common/widgets/CustomScrollPhysicsController.ts'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { QuicklyAlwaysScrollableScrollPhysics } from '@/plugins/base_ui/widgets/QuicklyAlwaysScrollableScrollPhysics.ts'
import { ScrollPhysics } from '@/plugins/base_ui/widgets/ScrollPhysics.ts'
import { skipEcho } from '@/toolkit/useSingleTaps.ts'
import { ExerciseRunState } from './ExerciseRunState.ts'
import styles from './PagedRunState.module.css'

/** How far beyond the last page the pupil pulls to finish, in widths of the screen. */
const finishingPull = 0.2

/** A question that is still open arrives with a motion. The answer changes nothing about that. */
function Card({ isFresh, children }: { isFresh: boolean; children: ReactNode }) {
  const [className] = useState(() => `${styles.card} ${isFresh ? styles.fresh : ''}`)
  return <div className={className}>{children}</div>
}

/**
 * An exercise with one question a page. The pupil swipes back at will, and on from a page once it is answered.
 *
 * `openPages` begins at the first open question, or hands in a run that is complete already. `widgetOfPages` is the
 * pager.
 */
export abstract class PagedRunState<W extends AppWidget = AppWidget> extends ExerciseRunState<W> {
  /** -1 between two rounds. */
  protected _currentIndex = 0
  private readonly _lockedScrollPhysics = new CustomScrollPhysics(
    new CustomScrollPhysicsController(true, false),
  )
  protected _scrollPhysics: ScrollPhysics = this._lockedScrollPhysics
  protected _pageController = new PageController()
  private isPulled = false

  protected abstract get pageCount(): number
  /** Whether the pupil may swipe on from a page. */
  protected abstract isPageAnswered(index: number): boolean
  /** Whether nothing is left to be answered. */
  protected abstract isComplete(): boolean
  protected abstract buildPage(index: number): ReactNode

  /** A page with another key is another question. */
  protected pageKey(index: number): string {
    return String(index)
  }

  /** Whether a pull beyond the last page hands a complete run in. */
  protected readonly finishesByPull: boolean = false

  /** Whether a run that was complete when the pupil left is handed in as soon as it is opened again. */
  protected readonly handsInOnOpening: boolean = true

  /** A page has come up: on opening, by a swipe, or because the exercise has gone on. */
  protected onPageShown(_index: number): void {}

  protected openPages(): void {
    if (this.handsInOnOpening && this.keepsAnswers && !this.isUntouched && this.isComplete()) {
      this._alreadyFinished = true
      void this.saveAnswer()
      return
    }
    this._currentIndex = Math.max(0, this.findFirstNotDoneItem())
    this._pageController = new PageController({ initialPage: this._currentIndex })
    if (this.finishesByPull) this._pageController.addListener(() => this.finishWhenPulled())
    this.startTimeCount()
    this._pageViewOnPageEndChanged(this._currentIndex, { isReturn: false })
  }

  /** -1 when all are answered. */
  protected findFirstNotDoneItem(): number {
    return Array.from({ length: this.pageCount }).findIndex((_, index) => !this.isPageAnswered(index))
  }

  protected _pageViewOnPageEndChanged(index: number, { isReturn = true } = {}): void {
    if (isReturn && index === this._currentIndex) return
    this._currentIndex = index
    this._updateScrollPhysics()
    this.setState()
    if (index < this.pageCount) this.onPageShown(index)
  }

  /** How the page on show can be swiped. */
  protected _updateScrollPhysics(): void {
    if (this.isBusy) this._scrollPhysics = ScrollPhysics.never
    else if (this.finishesByPull && this.isComplete()) this._scrollPhysics = ScrollPhysics.bouncing
    else if (this.isPageAnswered(this._currentIndex)) {
      this._scrollPhysics = new QuicklyAlwaysScrollableScrollPhysics()
    } else this.lockPages()
  }

  protected lockPages(): void {
    this._scrollPhysics = this._lockedScrollPhysics
    this._lockedScrollPhysics.controller.lastOffset = null
  }

  protected override onBusyChanged(): void {
    this._updateScrollPhysics()
    super.onBusyChanged()
  }

  /** The button that leads on from a page that was read aloud. Like a swipe it waits for a reading under way. */
  protected wayOn(text: string, go: () => unknown): { text: string; onTap: () => void } {
    const onTap = () => {
      if (this.checkEvalRunningStatus()) return
      // The button of the next page comes to lie under the finger.
      skipEcho()
      go()
    }
    return { text, onTap }
  }

  private finishWhenPulled() {
    const { offset, maxScrollExtent, viewportDimension } = this._pageController
    const wasPulled = this.isPulled
    this.isPulled = offset - maxScrollExtent > finishingPull * viewportDimension
    if (this.isPulled && !wasPulled && this.isComplete()) void this.saveAnswer()
  }

  protected widgetOfPages(): ReactNode {
    return BasePageView.builder(
      this._pageController,
      (_, index) => (
        <Card key={this.pageKey(index)} isFresh={!this.isPageAnswered(index)}>
          {this.buildPage(index)}
        </Card>
      ),
      this.pageCount,
      this._scrollPhysics,
      {
        // Already on the way there: a second swipe that follows at once does not pass an open page.
        onPageChanged: index => {
          if (index > this._currentIndex && !this.isPageAnswered(index)) this.setState(() => this.lockPages())
        },
        onPageEndChanged: index => this._pageViewOnPageEndChanged(index),
      },
    )
  }
}
