import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { HandIn } from '@/common/run/HandIn.ts'
import { latestItem } from '@/common/run/itemRequests.ts'
import { saveHomeworkRequest } from '@/common/run/saveHomeworkRequest.ts'
import { isOutdated } from '@/common/run/sendOnce.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { asMap } from '@/platform/json.ts'
import { VLBriefTimer } from '@/plugins/base_kit/base/utils/VLBriefTimer.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { unlessRefused } from '@/plugins/net/error/unlessRefused.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import { heardKey } from '../heardKey.ts'
import { TaskPlayer } from './TaskPlayer.ts'

interface Owner {
  /** Every item is finished. */
  onAllDone(): void
  /** An answer did not get through. Answers whether to send it again. */
  askToRetry(): Promise<boolean>
}

/** The seconds, and the item's `updateAt`. Earlier versions have stored the seconds alone. */
const readHeard = (json: unknown) => asMap(json) ?? { seconds: json }

/** The latest of each item. It may still run when the pupil opens the item again. */
const handIns = new Map<string, HandIn>()

/** Homework that is done by listening to the end: the item is handed in, and the next one follows. */
export class HomeworkPlayer extends TaskPlayer {
  /** In milliseconds, of all items of the page. */
  private wasteTime = 0
  private timeCount: VLBriefTimer | null = null
  /** An item is being listened to. */
  private isListening = false
  private readonly lifecycle = AppLifecycle.changes.subscribe(() => this.count())

  constructor(
    private readonly firstTask: TaskBadDetailsData,
    /** What is still to be listened to. The task is among them unless it was done before. */
    private readonly taskList: readonly TaskBadDetailsData[],
    private readonly owner: Owner,
  ) {
    super(firstTask)
    this.addListener(() => this.count())
  }

  protected get nextItem(): TaskBadDetailsData | null {
    return this.taskList[this.currentIndex + 1] ?? null
  }

  protected get previousItem(): TaskBadDetailsData | null {
    return this.taskList[this.currentIndex - 1] ?? null
  }

  private get currentIndex(): number {
    return this.taskList.findIndex(({ id }) => id === this.task.id)
  }

  protected get tasks(): readonly TaskBadDetailsData[] {
    return [this.firstTask, ...this.taskList]
  }

  protected override start(position: number): void {
    this.isListening = true
    this.count()
    super.start(position)
  }

  override close(): void {
    this.lifecycle.unsubscribe()
    super.close()
  }

  /** Time counts while the page is seen, and while the sound is heard without it. */
  private count() {
    const isHere = this.playerState === 'playing' || AppLifecycle.state === 'resumed'
    if (this.isListening && isHere) {
      this.timeCount ??= new VLBriefTimer(new Date())
      return
    }
    this.wasteTime += this.timeCount?.milliseconds ?? 0
    this.timeCount = null
  }

  protected override willLeaveMaterial(): void {
    const details = this.materialDetails
    if (details && (details.playedPercent ?? 0) < 100)
      details.playedPercent = Math.trunc(this.durationRate * 100)
  }

  protected onCompleted(): void {
    void this.addPlayNum()
    this.isListening = false
    this.count()
    const seconds = Math.floor(this.wasteTime / 1000)
    const { finished, updateAt } = this.task
    if (!finished) void saveJson(this.heardKey, { seconds, updateAt })
    void this.saveHomeworkAnswer(seconds)
  }

  private get heardKey(): string {
    return heardKey(this.userId, this.task.id)
  }

  /** What did not get through last time is sent now, and not listened to again. */
  protected override async didLoadMaterial(): Promise<boolean> {
    const { task, heardKey } = this
    const heard = await queryJson(heardKey, readHeard).catch(() => null)
    if (!heard) return true
    // It has arrived after all. Once the teacher sends it back, it is to be heard anew.
    if (task.finished || (task.score && isOutdated(heard, task))) {
      void saveJson(heardKey, null)
      return true
    }
    void this.saveHomeworkAnswer(Number(heard.seconds), { mayBeThere: true })
    return false
  }

  /** Goes on when the pupil leaves the page. An answer that was sent before may be there, though its receipt got lost. */
  private async saveHomeworkAnswer(wasteTime: number, { mayBeThere = false } = {}) {
    const { task, materialDetails, heardKey } = this
    const earlier = handIns.get(heardKey)
    const isOnItsWay = earlier?.isClosed && !earlier.isAccepted
    if (isOnItsWay) return
    // The teacher allows a single attempt.
    if (task.canRedo && !(await this.handIn(task, wasteTime, mayBeThere || earlier !== undefined))) return
    if (materialDetails) materialDetails.playedPercent = 100
    if (this.task === task && this.canSwitch) this.goOn()
  }

  /** Answers whether the server has it, or the pupil gives up for now. */
  private async handIn(task: TaskBadDetailsData, wasteTime: number, mayBeThere: boolean): Promise<boolean> {
    const { heardKey } = this
    const handIn = new HandIn()
    handIns.set(heardKey, handIn)
    let isSentAgain = mayBeThere
    const send = async () => (isSentAgain && (await this.hasArrived(task))) || this.send(task, wasteTime)
    let isAccepted: boolean | null
    do {
      isAccepted = await handIn.run(ModuleKey.undefined.value, send)
      isSentAgain = true
    } while (!isAccepted && (await this.owner.askToRetry()))
    // Also after a failure: whoever shows the item then asks the server, which may have it all the same.
    this.tellLists(task, !isAccepted)
    if (!isAccepted) return false
    void saveJson(heardKey, null)
    task.status = '1'
    if (this.isOfPupil) void FlutterVLBaseMCPlugin.shared.toast('完成作业')
    return true
  }

  /** Fails without a line. Of an item that was finished before nobody can tell. */
  private async hasArrived(task: TaskBadDetailsData): Promise<boolean> {
    if (task.finished) return false
    const item = await latestItem(this, task).catch(unlessRefused)
    return item?.finished ?? false
  }

  private async send({ id: itemId, totalScore }: TaskBadDetailsData, wasteTime: number): Promise<boolean> {
    const answer = { score: 100, totalScore, wasteTime }
    const request = saveHomeworkRequest({ itemId, courseTask: null }, HomeworkType.walkMan.value, answer)
    // It goes in by itself, wherever the pupil is by now.
    request.showLoading = false
    await this.postTask(request, { returnSuccessOnly: true })
    return true
  }

  private goOn() {
    const stops = this.stopsAfterCurrent()
    const next = this.taskList.find(({ finished }) => !finished)
    if (!next) this.owner.onAllDone()
    else if (!stops) void this.open(next)
  }
}
