import type { ReactNode } from 'react'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import type { EventPage } from './EventPage.ts'

/** Loads what a page tells of its event at once. A pull-down loads it anew. */
export abstract class EventDataState<W extends EventPage> extends VLRefresher(AppWidgetStateNetRequest)<W> {
  private _owner: string | null = null

  /** Fails where there is nothing to show. */
  protected abstract _requestData(pupil: UserData): Promise<void>

  protected get isEmpty(): boolean {
    return false
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController): Promise<void> {
    const pupil = UserData.loggedUserData
    this._owner = pupil?.id ?? null
    try {
      if (!pupil) throw new Error('Nobody is logged in')
      await this._requestData(pupil)
      this.setState(() => {
        this.loadDataStatus = this.isEmpty ? 'empty' : 'success'
      })
    } catch (error) {
      const hasContent = this.loadDataStatus === 'success' || this.loadDataStatus === 'empty'
      this.showLoadFailure(error, { hasContent })
    }
    controller.refreshCompleted()
  }

  /** Who logs in over the page gets what concerns them. */
  override userDataChangedHandle(user: UserData | null): boolean {
    if (user && user.id !== this._owner) this.refreshController.requestRefresh()
    return false
  }

  /** The refresh shows its own sign. */
  override widgetOfLoading(): ReactNode {
    return null
  }

  protected readonly tryAgain = (): void => this.refreshController.requestRefresh()
}
