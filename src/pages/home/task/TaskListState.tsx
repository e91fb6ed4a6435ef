import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { NoClassTasks } from './NoClassTasks.tsx'
import styles from './TaskListState.module.css'

const hasClass = (pupil: UserData | null) => VLString.isNotEmpty(pupil?.clazzId)

/** Whom a list belongs to: another class has other tasks. */
const ownerOf = (pupil: UserData | null) => `${pupil?.id} ${pupil?.clazzId}`

/** A whole list of the pupil's tasks of one kind, which a pull-down refreshes. */
export abstract class TaskListState<
  W extends AppWidget,
  Task extends { id: string | null },
> extends VLRefresher(AppWidgetStateNetRequest)<W> {
  private _tasks: readonly Task[] = []
  private _owner = ''
  private _loadCount = 0

  protected abstract readonly emptyText: string
  protected abstract fetchTasks(pupil: UserData): Promise<Task[]>
  protected abstract card(task: Task): ReactNode

  /** Loads again without a sign of it. */
  protected async reload(): Promise<void> {
    const pupil = UserData.loggedUserData
    const owner = ownerOf(pupil)
    const count = ++this._loadCount
    try {
      const tasks = pupil && hasClass(pupil) ? await this.fetchTasks(pupil) : []
      if (count === this._loadCount) this._show(owner, tasks)
    } catch (error) {
      if (count !== this._loadCount) return
      if (owner !== this._owner) this._tasks = []
      this.showLoadFailure(error, { hasContent: this._tasks.length > 0 })
    }
  }

  protected override loadAgain(): void {
    void this.reload()
  }

  /** For a task that has changed elsewhere. */
  protected reloadFor(id: string): void {
    if (this._tasks.some(task => task.id === id)) void this.reload()
  }

  /** The refresh shows its own sign. */
  protected async fetchData(task: VLDioRequestTask): Promise<unknown> {
    task.showLoading = false
    return (await this.postTask(task, { returnSuccessOnly: true })).data
  }

  /** The server tells with a reply that the pupil is no longer in their class. */
  protected leaveClassIf(isRemove: string | null, { id }: UserData): void {
    const pupil = UserData.loggedUserData
    if (isRemove === '1' && pupil?.id === id) pupil.refreshDataWhenRemoveClazzMsg()
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await this.reload()
    controller.refreshCompleted()
  }

  override userDataChangedHandle(user: UserData | null): boolean {
    if (ownerOf(user) !== this._owner) void this.reload()
    return false
  }

  override build(): ReactNode {
    return this.vlRefresher(
      this.widgetOfLoadDataStatus({ onTapTry: () => this.refreshController.requestRefresh() }),
    )
  }

  /** The refresh shows its own sign. */
  override widgetOfLoading(): ReactNode {
    return null
  }

  override widgetOfEmpty(): ReactNode {
    return new NoClassTasks(this.emptyText).toElement()
  }

  override widgetOfContent(): ReactNode {
    const tasks = this._tasks
    return (
      <div className={styles.list}>
        <ListView
          itemCount={tasks.length}
          gap={ScaleEdgeInset.vlSetWidth(10)}
          itemBuilder={index => tasks[index] && this.card(tasks[index])}
        />
      </div>
    )
  }

  private _show(owner: string, tasks: readonly Task[]) {
    this.setState(() => {
      this._owner = owner
      this._tasks = tasks
      this.loadDataStatus = tasks.length > 0 ? 'success' : 'empty'
    })
  }
}
