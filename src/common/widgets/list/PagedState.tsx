import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { readEntries } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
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

  /** Throws for a page that can't be had. A row that can't be read is null. */
  protected abstract fetchPage(page: number): Promise<readonly (Row | null)[]>

  /** A page as the server's lists have it. The list has its own signs that it loads. */
  protected requestPage(
    path: string,
    data: JsonMap,
    read: (json: unknown) => Row | null,
  ): Promise<readonly (Row | null)[]> {
    return this.rowsOf(new VLDioRequestTask({ path, data, showLoading: false }), read)
  }

  /** The same for a request that is more than a path and its data. */
  protected async rowsOf(
    task: VLDioRequestTask,
    read: (json: unknown) => Row | null,
  ): Promise<readonly (Row | null)[]> {
    const { data } = await this.postTask(task, { returnSuccessOnly: true })
    return readEntries(asMap(data)?.pageContents, read)
  }

  protected get pageSize(): number {
    return 10
  }

  /** Whether the footer says at once that nothing follows a first page which is not full, or only after a pull-up. */
  protected readonly tellsEnd: 'always' | 'unless empty' | 'after pull-up' = 'unless empty'

  /** Whether the footer says that the next page did not come, or offers it as before. */
  protected readonly tellsFailedPage: boolean = false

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

  /** Another screen has put something into the list, or taken it away. What is new comes once the list is seen again. */
  protected follow(id: string | null, isPresent: boolean): void {
    const row = this.list.rows.find(each => each.id === id)
    if (row && !isPresent) this.takeOut(row)
    else if (isPresent && !row) this.outdate()
  }

  /** For rows that are gone on the server too. Behind the last one of those that are here, others may follow. */
  protected takeOut(...rows: readonly Row[]): void {
    for (const row of rows) this.list.remove(row)
    if (this.list.rows.length === 0 && this.list.mayFollow) {
      this._show('loading')
      this.refreshAgain()
    } else this.showRows()
  }

  /** Whether the pupil has picked or opened rows, which no load by itself may move or replace. */
  protected get isHeld(): boolean {
    return false
  }

  protected override loadAgain(): void {
    this.isOutdated = this.isHeld
    if (!this.isHeld) void this.refresh({ tellsFailure: false, keepsPages: true })
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await this.refresh()
    controller.refreshCompleted()
  }

  /** A list that was loaded anew may have become longer than its end said. */
  private _showEnd() {
    const isTold = {
      always: true,
      'unless empty': this.list.rows.length > 0,
      'after pull-up': false,
    }
    if (isTold[this.tellsEnd] && !this.list.mayFollow) this.refreshController.loadNoData()
    else this.refreshController.loadComplete()
  }

  /** For a pupil who wants other rows, or the same in another order. */
  protected reload(): void {
    this.list.outdate()
    this.refreshAgain()
  }

  /** For rows that have changed. A refresh that runs may have been sent too early. */
  protected refreshAgain(): void {
    if (this.refreshController.refreshing.value) void this.refresh({ tellsFailure: false })
    else this.refreshController.requestRefresh()
  }

  override async vlOnLoadWhenPullUp(controller: VLRefreshController) {
    try {
      const mayFollow = await this.list.loadMore()
      this.showRows()
      if (mayFollow) controller.loadComplete()
      else controller.loadNoData()
    } catch (error) {
      this.tellFailure(error)
      if (this.tellsFailedPage) controller.loadFailed()
      else controller.loadComplete()
    }
  }

  /**
   * Answers whether it has succeeded. A failure leaves the rows that are shown, unless others are wanted, and who comes
   * back from another screen meets a new load.
   */
  protected async refresh({ tellsFailure = true, keepsPages = false } = {}): Promise<boolean> {
    this.isOutdated = false
    try {
      await this.list.refresh({ keepsPages, isHeld: () => keepsPages && this.isHeld })
      this.showRows()
      this._showEnd()
      return true
    } catch (error) {
      if (tellsFailure) this.tellFailure(error)
      this.isOutdated = true
      if (this.list.isOutdated) this.list.clear()
      else if (this.loadDataStatus !== 'loading') return false
      this.showLoadFailure(error, { hasContent: false })
      return false
    }
  }

  protected showRows(): void {
    // No end is told of a list whose last row was taken away.
    if (this.list.rows.length === 0) this.refreshController.loadComplete()
    this._show(this.list.rows.length > 0 ? 'success' : 'empty')
  }

  override build(): ReactNode {
    const retry = () => this.refreshController.requestRefresh()
    return this.vlRefresher(this.widgetOfLoadDataStatus({ onTapTry: retry }), {
      enablePullUp: this.list.rows.length > 0,
    })
  }

  /** Rows of a pupil who has left meanwhile are nobody's. */
  private async _fetchForOwner(page: number): Promise<readonly (Row | null)[]> {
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
