import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import styles from './PagedListState.module.css'
import { PagedRows } from './PagedRows.ts'
import type { VLRefreshController } from './VLRefreshController.ts'
import { VLRefresher } from './VLRefresher.tsx'

/** Leaving a screen cancels its requests, which is no failure. */
const wasCancelled = (error: unknown) => error instanceof TransportError && error.kind === 'cancel'

/** A list of the pupil's own: a pull-down loads it anew, a pull-up adds its next page. */
export abstract class PagedListState<
  W extends AppWidget,
  Row extends { readonly id: string | null },
> extends VLRefresher(AppWidgetStateNetRequest)<W> {
  protected readonly list = new PagedRows<Row>(page => this._fetchForOwner(page))
  private _owner: string | null = null

  protected abstract readonly emptyText: string
  /** Throws for a page that can't be had or read. */
  protected abstract fetchPage(page: number): Promise<readonly Row[]>
  protected abstract card(row: Row): ReactNode

  /** Whom the list belongs to. */
  protected get owner(): string | null {
    return UserData.loggedUserData?.id ?? null
  }

  override initState(): void {
    super.initState()
    this._owner = this.owner
  }

  override userDataChangedHandle(): boolean {
    if (this._owner === this.owner) return false
    this._owner = this.owner
    this.list.clear()
    this._show('loading')
    this.refreshController.requestRefresh()
    return false
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await this.refresh()
    controller.refreshCompleted({ resetFooterState: true })
  }

  override async vlOnLoadWhenPullUp(controller: VLRefreshController) {
    try {
      const mayFollow = await this.list.loadMore()
      this.showRows()
      if (mayFollow) controller.loadComplete()
      else controller.loadNoData()
    } catch (error) {
      this.tellFailure(error)
      controller.loadComplete()
    }
  }

  /** Answers whether it has succeeded. A failure leaves the rows that are shown. */
  protected async refresh({ tellsFailure = true } = {}): Promise<boolean> {
    try {
      await this.list.refresh()
      this.showRows()
      return true
    } catch (error) {
      if (tellsFailure) this.tellFailure(error)
      if (this.loadDataStatus === 'loading' && !wasCancelled(error)) this._show('failure')
      return false
    }
  }

  protected showRows(): void {
    this._show(this.list.rows.length > 0 ? 'success' : 'empty')
  }

  /** What the server says to a refusal shows already. */
  protected tellFailure(error: unknown): void {
    this.printLog(String(error))
    const isKnown = wasCancelled(error) || (error instanceof ApiError && error.note)
    if (this.mounted && !isKnown) this.toast('网络开了小差~')
  }

  override build(): ReactNode {
    const retry = () => this.refreshController.requestRefresh()
    return this.vlRefresher(this.widgetOfLoadDataStatus({ onTapTry: retry }), {
      enablePullUp: this.list.rows.length > 0,
    })
  }

  /** The refresh shows its own sign. */
  override widgetOfLoading(): ReactNode {
    return null
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty(this.emptyText)
  }

  override widgetOfContent(): ReactNode {
    const { rows } = this.list
    return (
      <div className={styles.list}>
        <ListView
          itemCount={rows.length}
          gap={ScaleEdgeInset.vlSetWidth(10)}
          itemBuilder={index => rows[index] && this.card(rows[index])}
        />
      </div>
    )
  }

  /** Rows of a pupil who has left meanwhile are nobody's. */
  private async _fetchForOwner(page: number): Promise<readonly Row[]> {
    const { owner } = this
    const rows = await this.fetchPage(page)
    return owner === this.owner ? rows : this._fetchForOwner(page)
  }

  private _show(status: typeof this.loadDataStatus) {
    this.setState(() => {
      this.loadDataStatus = status
    })
  }
}
