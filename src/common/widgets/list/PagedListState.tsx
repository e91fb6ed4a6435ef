/*
 * Turns the rows held by the inherited `list` into a `ListView`, while fetching, refreshing and
 * removing stay with the base class. A subclass supplies the text for an empty list and draws a
 * single row in `card`.
 */
import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import styles from './PagedListState.module.css'
import { PagedState } from './PagedState.tsx'

/** Plain rows, one below the other, that the server gives page by page. */
export abstract class PagedListState<
  W extends AppWidget,
  Row extends { readonly id: string | null },
> extends PagedState<W, Row> {
  protected abstract readonly emptyText: string
  /** Between rows, in design lengths. */
  protected readonly gap: number = 10
  protected abstract card(row: Row): ReactNode

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty(this.emptyText)
  }

  override widgetOfContent(): ReactNode {
    // Kept for the builder, so that count and rows come from the same array; an index outside it
    // draws nothing.
    const { rows } = this.list
    return (
      <div className={styles.list}>
        <ListView
          itemCount={rows.length}
          gap={ScaleEdgeInset.vlSetWidth(this.gap)}
          itemBuilder={index => rows[index] && this.card(rows[index])}
        />
      </div>
    )
  }
}
