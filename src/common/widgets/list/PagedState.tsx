import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { PagedRows } from './PagedRows.ts'
import type { VLRefreshController } from './VLRefreshController.ts'
import { VLRefresher } from './VLRefresher.tsx'

/** A list of the pupil's own: a pull-down loads it anew, a pull-up adds its next page. */
export abstract class PagedState<
  W extends AppWidget,
  Row extends { readonly id: string | null },
> extends VLRefresher(AppWidgetStateNetRequest)<W> {
  protected readonly list = new PagedRows<Row>(page => this._fetchForOwner(page), this.pageSize)
  private _owner: string | null = null

  /** Throws for a page that can't be had or read. */
  protected abstract fetchPage(page: number): Promise<readonly Row[]>

  protected get pageSize(): number {
    return 10
  }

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
      this.endFailedLoad(controller)
    }
  }

  /** The footer offers the next page as before. */
  protected endFailedLoad(controller: VLRefreshController): void {
    controller.loadComplete()
  }

  /** Answers whether it has succeeded. A failure leaves the rows that are shown. */
  protected async refresh({ tellsFailure = true } = {}): Promise<boolean> {
    try {
      await this.list.refresh()
      this.showRows()
      return true
    } catch (error) {
      if (tellsFailure) this.tellFailure(error)
      if (this.loadDataStatus === 'loading') this.showLoadFailure(error, { hasContent: false })
      return false
    }
  }

  protected showRows(): void {
    this._show(this.list.rows.length > 0 ? 'success' : 'empty')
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
