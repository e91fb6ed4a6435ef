/*
 * Joins the items of two columns with lines: first those given beforehand, after the delay, then
 * those the pupil taps, unless it is a review. The state holds the lines and the picked end. A
 * first tap picks an item, a tap on the other side makes a line, and the owner gets the whole
 * list. The picked mark sits on the items, which come from outside, so the state has to take it
 * off again.
 */
import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { VLLinkItem } from '@/publicModel/VLLinkItem.ts'
import type { Insets } from '@/toolkit/ScreenMetrics.ts'
import { LinkColumn } from './LinkColumn.tsx'
import { LinkLines } from './LinkLines.tsx'
import { VLLineItem, type VLLinePoint } from './VLLineItem.ts'
import type { VLLineReviewItem } from './VLLineReviewItem.ts'
import styles from './VLLinkWidget.module.css'

const rightColor = 0xff27ae60
const wrongColor = 0xffe74c3c

/** Two columns whose items the pupil joins with lines. Its owner makes it once and keeps it. */
export class VLLinkWidget extends AppWidget {
  constructor(
    readonly rightItems: readonly VLLinkItem[],
    readonly leftItems: readonly VLLinkItem[],
    /** Lines are to be looked at only. */
    readonly isReview: boolean,
    readonly initialLines: readonly VLLineReviewItem[],
    /** Milliseconds after which they are drawn. */
    readonly delay: number,
    /** Gets all lines after every change. */
    readonly onFinished: ((lines: VLLineItem[]) => void) | null = null,
    /** Logical pixels. */
    readonly insets: Partial<Insets> = {},
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new VLLinkWidgetState()
  }
}

class VLLinkWidgetState extends AppWidgetState<VLLinkWidget> {
  private lines: VLLineItem[] = []
  private picked: VLLinePoint | null = null
  /** A tap before that would report its line without those of the earlier answers. */
  private isReady = false
  private timer: ReturnType<typeof setTimeout> | undefined

  override initState(): void {
    super.initState()
    const { widget } = this
    this.bindingFirstFrame(() => {
      if (widget.delay < 1) this._drawInitialLines()
      else this.timer = setTimeout(() => this._drawInitialLines(), widget.delay)
    })
  }

  private _drawInitialLines() {
    const { leftItems, rightItems, initialLines } = this.widget
    this.isReady = true
    leftItems.forEach((left, row) => {
      // At most one line is drawn for each left item, the first that names it. If its right item
      // is not found, findIndex gives -1, right is undefined and the item is passed over.
      const line = initialLines.find(({ leftId }) => leftId === left.id)
      const rightRow = rightItems.findIndex(({ id }) => id === line?.rightId)
      const right = rightItems[rightRow]
      if (!line || !right) return
      // It has to be undefined, not null, for the default colour of VLLineItem to apply.
      const color = line.isRight === null ? undefined : line.isRight ? rightColor : wrongColor
      this._add(
        new VLLineItem(
          { item: left, column: 'left', row },
          { item: right, column: 'right', row: rightRow },
          line.label,
          color,
        ),
      )
    })
  }

  private _add(line: VLLineItem) {
    this.setState(() => {
      this.lines = [...this.lines, line]
    })
    // Relies on setState having run its callback already. Three initial lines give three calls,
    // with 1, 2 and 3 lines.
    this.widget.onFinished?.(this.lines)
  }

  private readonly _tap = (point: VLLinePoint) => {
    if (!this.isReady) return
    const start = this.picked
    // A tap on the same side moves the pick, and a second tap on the picked item leaves it picked.
    if (!start || start.column === point.column) {
      this._pick(point)
      return
    }
    this._pick(null)
    // A new line displaces those at both its ends: with A–1 and B–2 drawn, joining A to 2 leaves
    // only A–2. The setState in _add shows the removal too.
    this.lines = this.lines.filter(line => !line.touches(start.item) && !line.touches(point.item))
    this._add(new VLLineItem(start, point))
  }

  private _pick(point: VLLinePoint | null) {
    this.setState(() => {
      // The old mark goes first. In the other order, tapping the picked item again would leave it
      // unmarked though still picked.
      if (this.picked) this.picked.item.isPicked = false
      if (point) point.item.isPicked = true
      this.picked = point
    })
  }

  override build(): ReactNode {
    const { leftItems, rightItems, isReview, insets } = this.widget
    const { left = 0, top = 0, right = 0, bottom = 0 } = insets
    const onTap = isReview ? null : this._tap
    return (
      <div className={styles.area} style={{ padding: `${top}px ${right}px ${bottom}px ${left}px` }}>
        <div className={styles.columns}>
          <LinkColumn column="left" items={leftItems} onTap={onTap} />
          <LinkColumn column="right" items={rightItems} onTap={onTap} />
          <LinkLines lines={this.lines} />
        </div>
      </div>
    )
  }

  override dispose(): void {
    // A timer still running would otherwise draw lines and call the owner after the widget is
    // gone.
    clearTimeout(this.timer)
    if (this.picked) this.picked.item.isPicked = false
    super.dispose()
  }
}
