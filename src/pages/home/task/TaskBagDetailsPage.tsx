import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { TaskBagRefresh } from '@/common/events/TaskBagRefresh.ts'
import { forgetReceipt, isJustHandedIn, noteReceipt, placeOfBag, withReceipt } from '@/common/run/receipts.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExerciseListState } from './ExerciseListState.tsx'
import { exercisePicture, exercises } from './exercises.ts'
import { HomeworkBag } from './HomeworkBag.ts'
import { HomeworkItemUpdatedEventNotification } from './HomeworkItemUpdatedEventNotification.ts'
import { homeworkContract } from './homeworkContract.ts'
import { openExercise } from './openExercise.ts'
import { reportBagFinished } from './reportBagFinished.ts'
import { StatusTag, whyClosed } from './StatusTag.tsx'
import { showLockedItem } from './showLockedItem.ts'
import { TaskCard } from './TaskCard.tsx'

/** A homework bag with its exercises. */
export class TaskBagDetailsPage extends AppWidget {
  /** The title until the bag is there. */
  readonly name: string | null

  constructor(
    readonly bagId: string,
    { name = null, ...options }: AppWidgetOptions & { name?: string | null } = {},
  ) {
    super(options)
    this.name = name
  }

  createState() {
    return new TaskBagDetailsPageState()
  }
}

export class TaskBagDetailsPageState extends ExerciseListState<TaskBagDetailsPage, HomeworkBag> {
  protected override readonly pageName = PageName.homeworkBag
  private _isReported = false

  protected get knownName() {
    return this.widget.name
  }

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FinishHomeworkTask, 'finish', ({ homeworkType, taskItem, isUnsure }) => {
      // Of its many practices its own page takes care.
      if (homeworkType === HomeworkType.walkManPractice) return
      this.noteFinished(taskItem, { isUnsure }, this.widget.bagId)
      this._refreshLists()
    })
  }

  protected async fetchTask(showLoading: boolean): Promise<HomeworkBag> {
    const data = { bagId: this.widget.bagId, userId: UserData.loggedUserData?.id ?? '' }
    const request = new VLDioRequestTask({ path: homeworkContract.itemsOfBag, data, showLoading })
    return HomeworkBag.fromJson((await this.postTask(request, { returnSuccessOnly: true })).data)
  }

  protected override taskLoaded({ itemList }: HomeworkBag, before: HomeworkBag | null): void {
    for (const item of itemList) {
      const old = before?.itemList.find(({ id }) => id === item.id)
      // Another attempt leaves the status as it was.
      if (!old || (old.status === item.status && old.updateAt === item.updateAt)) continue
      this._isReported = false
      // What was begun anew after a receipt stays.
      if (!old.finished && item.finished && !isJustHandedIn(item.id))
        exercises.get(HomeworkType.fromValue(item.flag))?.forgetAnswers?.(item.id)
      new HomeworkItemUpdatedEventNotification(item).fireEvent()
    }
    // What the host has run may have been sent back at once.
    if (itemList.some(item => !withReceipt(item).finished)) forgetReceipt(placeOfBag(this.widget.bagId))
    if (itemList.length > 0 && itemList.every(({ finished }) => finished)) void this._reportFinished()
  }

  private _refreshLists() {
    EnentBusUtils.eventBus.fire(new TaskBagRefresh(this.widget.bagId))
  }

  /** Once for each opening of the bag, and again after one of its exercises has changed. What fails is tried again after the next load. */
  private async _reportFinished() {
    if (this._isReported) return
    this._isReported = true
    this._isReported = await reportBagFinished(this.widget.bagId)
    if (!this._isReported) return
    noteReceipt(placeOfBag(this.widget.bagId))
    this._refreshLists()
  }

  protected rows(bag: HomeworkBag) {
    return bag.itemList.map(each => {
      const item = withReceipt(each)
      const { id, flag, name, status, isLocked, dateEnd } = item
      const score = TaskUtils.answerPublic(item) ? item.score : null
      return (
        <TaskCard
          key={id}
          picture={exercisePicture(flag)}
          name={name}
          dateEnd={item.finished ? null : dateEnd}
          end={<StatusTag status={status} score={score} isLocked={isLocked} />}
          onTap={() => void this._practice(each)}
        />
      )
    })
  }

  /** Opens the exercise of an item. */
  private async _practice(shown: TaskBadDetailsData) {
    const item = await this.finishedItems.toOpen(shown)
    const bag = this.task
    if (!item || !bag || !this.isOpen) return
    const reason = whyClosed(item.status, '作业')
    if (reason) {
      this.toast(reason)
      return
    }
    if (item.isLocked && !item.finished) {
      void showLockedItem(this.context)
      return
    }
    // Listening goes on from one item to the next, and is not to come to what has just been done.
    const itemList = bag.itemList.map(withReceipt)
    openExercise(this.context, item, exercise => exercise.ofHomework?.(item, { ...bag, itemList }))
  }
}
