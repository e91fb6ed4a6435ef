import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { VLRefreshController } from './VLRefreshController.ts'
import { VLRefresher } from './VLRefresher.tsx'

/** A screen whose content comes as a whole: when it is first shown, and again by each pull-down. */
export abstract class RefreshedState<W extends AppWidget> extends VLRefresher(AppWidgetStateNetRequest)<W> {
  private _newest = Promise.resolve()

  /** Asks for the content, and gives what takes it over. That answers whether there is any. Throws when it can't be had. */
  protected abstract fetchContent(): Promise<() => boolean>

  /** Content that is there stays when a load fails. What an older load brings counts no more: it ends with the newest. */
  protected load(): Promise<void> {
    this.isOutdated = false
    const load = this._load(() => this._newest === load)
    this._newest = load
    return load
  }

  private async _load(isNewest: () => boolean): Promise<void> {
    try {
      const take = await this.fetchContent()
      if (!isNewest()) return await this._newest
      // Also for a pupil who has left, of whose screen nothing is drawn any more.
      const hasContent = take()
      this.setState(() => {
        this.loadDataStatus = hasContent ? 'success' : 'empty'
      })
    } catch (error) {
      if (!isNewest()) return await this._newest
      this.showLoadFailure(error, { hasContent: ['success', 'empty'].includes(this.loadDataStatus) })
    }
  }

  protected override loadAgain(): void {
    void this.load()
  }

  /** For a pupil who wants other content. That which is there must have gone. */
  protected loadOther(): void {
    this.setState(() => {
      this.loadDataStatus = 'loading'
    })
    // A refresh that runs is for the former content.
    if (this.refreshController.refreshing.value) void this.load()
    else this.refreshController.requestRefresh()
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController): Promise<void> {
    await this.load()
    controller.refreshCompleted()
  }

  override build(): ReactNode {
    return this.vlRefresher(
      this.widgetOfLoadDataStatus({ onTapTry: () => this.refreshController.requestRefresh() }),
    )
  }
}
