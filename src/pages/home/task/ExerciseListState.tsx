import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './ExerciseListState.module.css'
import { NoTasks } from './NoTasks.tsx'
import { sendWordErrors } from './sendWordErrors.ts'

interface Task {
  name: string | null
  itemList: readonly (TaskBadDetailsData | CourseTaskDetailsItem)[]
}

/** A task with its exercises. It loads again when the pupil has finished one of them. */
export abstract class ExerciseListState<W extends AppWidget, T extends Task> extends VLRefresher(
  AppWidgetStateNetRequest,
)<W> {
  override refreshController = new VLRefreshController()
  protected task: T | null = null
  /** The host does not say which item it has finished. */
  protected lastOpened: T['itemList'][number] | null = null
  /** Finished items whose word errors wait until the server knows of it. */
  private readonly _justFinished = new Set<string>()
  private _loadCount = 0

  /** The name that the screen before has shown, if any. */
  protected abstract readonly knownName: string | null
  protected abstract fetchTask(showLoading: boolean): Promise<T>
  protected abstract rows(task: T): ReactNode

  /** A reply has come. There is no task before the first one. */
  protected taskLoaded(_task: T, _before: T | null): void {}

  override initState(): void {
    super.initState()
    void this.reload({ showLoading: true })
  }

  /** A failure leaves what is shown. */
  protected async reload({ showLoading = false } = {}): Promise<void> {
    const count = ++this._loadCount
    const justFinished = [...this._justFinished]
    try {
      const task = await this.fetchTask(showLoading)
      if (count !== this._loadCount) return
      const before = this.task
      this.setState(() => {
        this.task = task
        this.loadDataStatus = task.itemList.length > 0 ? 'success' : 'empty'
      })
      for (const id of justFinished) {
        this._justFinished.delete(id)
        if (task.itemList.some(item => item.id === id && item.finished)) sendWordErrors(id)
      }
      this.taskLoaded(task, before)
    } catch (error) {
      if (count === this._loadCount) this.showLoadFailure(error, { hasContent: this.task !== null })
    }
  }

  /** An exercise was finished: the given one, or else the one that was opened last. */
  protected exerciseFinished(item: { id: string | null } | null, { skipFollowUp = false } = {}): void {
    const id = item?.id ?? this.lastOpened?.id
    if (id && !skipFollowUp) this._justFinished.add(id)
    void this.reload()
  }

  /** A pupil who leaves right after an exercise has finished it all the same: the server is still to hear what follows. */
  override cancelRequestingTasks(): void {
    if (this._justFinished.size === 0) super.cancelRequestingTasks()
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await this.reload()
    controller.refreshCompleted()
  }

  override build(): ReactNode {
    const titleText = this.task?.name ?? this.knownName
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText })} background={0xfff6f6f9}>
        {this.vlRefresher(
          this.widgetOfLoadDataStatus({ onTapTry: () => void this.reload({ showLoading: true }) }),
        )}
      </Scaffold>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return <NoTasks text="暂无作业" />
  }

  override widgetOfContent(): ReactNode {
    return this.task && <div className={styles.rows}>{this.rows(this.task)}</div>
  }
}
