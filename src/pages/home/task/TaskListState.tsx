import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { RefreshedState } from '@/common/widgets/list/RefreshedState.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { NoClassTasks } from './NoClassTasks.tsx'
import styles from './TaskListState.module.css'

const hasClass = (pupil: UserData | null) => VLString.isNotEmpty(pupil?.clazzId)

/** A whole list of the pupil's tasks of one kind. */
export abstract class TaskListState<
  W extends AppWidget,
  Task extends { id: string | null },
> extends RefreshedState<W> {
  private _tasks: readonly Task[] = []
  private _clazzId = UserData.loggedUserData?.clazzId

  protected abstract readonly emptyText: string
  protected abstract fetchTasks(pupil: UserData): Promise<Task[]>
  protected abstract card(task: Task): ReactNode

  protected async fetchContent() {
    const pupil = UserData.loggedUserData
    const tasks = pupil && hasClass(pupil) ? await this.fetchTasks(pupil) : []
    return () => {
      this._tasks = tasks
      return tasks.length > 0
    }
  }

  /** For a task that has changed elsewhere. */
  protected reloadFor(id: string): void {
    if (!this._tasks.some(task => task.id === id)) return
    // The phone may know sooner than the server that all of it is done.
    this.setState()
    void this.load()
  }

  /** The refresh shows its own sign. */
  protected async fetchData(task: VLDioRequestTask): Promise<unknown> {
    task.showLoading = false
    return (await this.postTask(task, { returnSuccessOnly: true })).data
  }

  /** Another class has other tasks. */
  override userDataChangedHandle(user: UserData | null): boolean {
    if (user?.clazzId !== this._clazzId) this.loadOther()
    this._clazzId = user?.clazzId
    return false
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
}
