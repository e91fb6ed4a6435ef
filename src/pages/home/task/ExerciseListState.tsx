import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { forgetReceipt, noteReceipt, placeOfBag, withReceipt } from '@/common/run/receipts.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { RefreshedState } from '@/common/widgets/list/RefreshedState.tsx'
import { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './ExerciseListState.module.css'
import { FinishedItems, type FinishedOptions } from './FinishedItems.ts'

interface Task {
  name: string | null
  itemList: readonly (TaskBadDetailsData | CourseTaskDetailsItem)[]
}

/** A task with its exercises. It loads again when the pupil has finished one of them. */
export abstract class ExerciseListState<W extends AppWidget, T extends Task> extends RefreshedState<W> {
  override refreshController = new VLRefreshController()
  /** Meanwhile the teacher may have sent something back. */
  protected override readonly loadsOnWayBack = true
  protected task: T | null = null
  protected readonly finishedItems = new FinishedItems<T['itemList'][number]>(() => this.load())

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
    void this.load()
  }

  /** The pupil has finished an exercise, which the list shows at once, and with the last one that of all tasks. */
  protected noteFinished(
    item: { id: string | null } | null,
    options: FinishedOptions,
    taskId: string | null = null,
  ): void {
    this.setState(() => this.finishedItems.add(item, options))
    const isDone = this.task?.itemList.every(each => withReceipt(each).finished) ?? false
    if (taskId) (isDone ? noteReceipt : forgetReceipt)(placeOfBag(taskId))
    void this.load()
  }

  protected async fetchContent() {
    const pupil = UserData.loggedUserData?.id
    const task = await this.fetchTask(this.loadDataStatus === 'loading')
    return () => {
      const before = this.task
      this.task = task
      // What follows is told in the name of whoever is logged in.
      if (UserData.loggedUserData?.id === pupil) {
        this.finishedItems.follow(task.itemList)
        this.taskLoaded(task, before)
      }
      return !this.isEmpty(task)
    }
  }

  /** A pupil who leaves right after an exercise has finished it all the same: the server is still to hear what follows. */
  override cancelRequestingTasks(): void {
    if (!this.finishedItems.areWaiting) super.cancelRequestingTasks()
  }

  override build(): ReactNode {
    const titleText = this.task?.name ?? this.knownName
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText })} background={0xfff6f6f9}>
        {this.vlRefresher(this.widgetOfLoadDataStatus({ onTapTry: () => void this.load() }))}
      </Scaffold>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return <EmptyView text="暂无作业" />
  }

  override widgetOfContent(): ReactNode {
    return this.task && <div className={styles.rows}>{this.rows(this.task)}</div>
  }
}
