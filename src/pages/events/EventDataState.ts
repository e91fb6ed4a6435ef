import { RefreshedState } from '@/common/widgets/list/RefreshedState.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import type { EventPage } from './EventPage.ts'

/** What an event is for the pupil who is logged in. */
export abstract class EventDataState<W extends EventPage> extends RefreshedState<W> {
  private _owner: string | null = null

  /** Gives what takes the content over, and answers whether there is any. */
  protected abstract _requestData(pupil: UserData): Promise<() => boolean>

  protected async fetchContent(): Promise<() => boolean> {
    const pupil = UserData.loggedUserData
    this._owner = pupil?.id ?? null
    if (!pupil) throw new Error('Nobody is logged in')
    return this._requestData(pupil)
  }

  /** Who logs in over the page gets what concerns them. */
  override userDataChangedHandle(user: UserData | null): boolean {
    if (user && user.id !== this._owner) this.refreshController.requestRefresh()
    return false
  }
}
