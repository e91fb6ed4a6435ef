import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { noteReceipt, placeOfBag } from '@/common/run/receipts.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './ExerciseListState.module.css'
import { FinishedItems, type FinishedOptions } from './FinishedItems.ts'
import { NoTasks } from './NoTasks.tsx'

interface Task {
  name: string | null
  itemList: readonly (TaskBadDetailsData | CourseTaskDetailsItem)[]
}

/** A task with its exercises. It loads again when the pupil has finished one of them. */
export abstract class ExerciseListState<W extends AppWidget, T extends Task> extends VLRefresher(
  AppWidgetStateNetRequest,
)<W> {
  override refreshController = new VLRefreshController()
  /** Meanwhile the teacher may have sent something back. */
  protected override readonly loadsOnWayBack = true
  protected task: T | null = null
  protected readonly finishedItems = new FinishedItems<T['itemList'][number]>(() => this.reload())
  private _newest = Promise.resolve()

  /** The name that the screen before has shown, if any. */
  protected abstract readonly knownName: string | null
  protected abstract fetchTask(showLoading: boolean): Promise<T>
  protected abstract rows(task: T): ReactNode

  protected isEmpty({ itemList }: T): boolean {
    return itemList.length === 0
  }

  /** A reply has come. There is no task before the first one. */
  protected taskLoaded(_task: T, _before: T | null): void {}

  override initState(): void {
    super.initState()
    void this.reload({ showLoading: true })
  }

  protected override loadAgain(): void {
    void this.reload()
  }

  /** The pupil has finished an exercise, which the list shows at once, and with the last one that of all tasks. */
  protected noteFinished(
    item: { id: string | null } | null,
    options: FinishedOptions,
    taskId: string | null = null,
  ): void {
    this.setState(() => this.finishedItems.add(item, options))
    const isDone = this.task?.itemList.every(each => this.finishedItems.latest(each).finished) ?? false
    noteReceipt(taskId && placeOfBag(taskId), { isUnsure: !isDone })
    void this.reload()
  }

  /** A failure leaves what is shown. What an older load brings counts no more: it ends with the newest. */
  protected reload({ showLoading = false } = {}): Promise<void> {
    this.isOutdated = false
    const load = this._load(showLoading, () => this._newest === load)
    this._newest = load
    return load
  }

  private async _load(showLoading: boolean, isNewest: () => boolean): Promise<void> {
    const pupil = UserData.loggedUserData?.id
    try {
      const task = await this.fetchTask(showLoading)
      if (!isNewest()) return await this._newest
      const before = this.task
      this.setState(() => {
        this.task = task
        this.loadDataStatus = this.isEmpty(task) ? 'empty' : 'success'
      })
      // What follows is told in the name of whoever is logged in.
      if (UserData.loggedUserData?.id !== pupil) return
      this.finishedItems.follow(task.itemList)
      this.taskLoaded(task, before)
    } catch (error) {
      if (!isNewest()) return await this._newest
      this.showLoadFailure(error, { hasContent: this.task !== null })
    }
  }

  /** A pupil who leaves right after an exercise has finished it all the same: the server is still to hear what follows. */
  override cancelRequestingTasks(): void {
    if (!this.finishedItems.areWaiting) super.cancelRequestingTasks()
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
