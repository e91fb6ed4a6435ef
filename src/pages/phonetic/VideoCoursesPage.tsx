import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { VideoPlayProgressCacheUtils } from '@/common/cache/VideoPlayProgressCacheUtils.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { itemAnswerRequest, itemMaterialRequest, latestItem } from '@/common/run/itemRequests.ts'
import { hasRestedSince, loadedAt } from '@/common/run/presence.ts'
import { isJustHandedIn, noteKnown, noteReceipt, withReceipt } from '@/common/run/receipts.ts'
import { saveHomeworkRequest } from '@/common/run/saveHomeworkRequest.ts'
import { forgetSent, isOutdated, lastSent, placeOf, sendOnce } from '@/common/run/sendOnce.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { inTime } from '@/common/utils/inTime.ts'
import { BezierTabIndicator } from '@/common/widgets/BezierTabIndicator.tsx'
import { CustomProcessLine } from '@/common/widgets/question/CustomProcessLine.tsx'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { asMap, parseJson } from '@/platform/json.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { records } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { KeepAliveTabs } from '@/toolkit/KeepAliveTabs.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import { VideoCourseModel } from './model/VideoCourseModel.ts'
import styles from './VideoCoursesPage.module.css'
import { VideoCoursesContentPage } from './widget/VideoCoursesContentPage.tsx'

const labels = ['全部', '未学完', '已学完']

/** The server knows the learnt films by the JSON text of their ids. */
function listedIn(info: unknown): (video: VideoCourseModel) => boolean {
  const ids = parseJson(String(info))
  return ({ id }) => Array.isArray(ids) && ids.includes(id)
}

const idsOf = (videos: readonly VideoCourseModel[]) => JSON.stringify(videos.map(({ id }) => id))

/** Milliseconds that a film waits to be told on a bad line. */
const patience = 8000

const { value: flag } = HomeworkType.phoneticPlanVideo

/** The films of a homework with the phonetic plan. One is learnt once the pupil has seen it to its end. */
export class VideoCoursesPage extends AppWidget {
  constructor(readonly item: TaskBadDetailsData) {
    super()
  }

  createState() {
    return new _VideoCoursesPageState()
  }
}

class _VideoCoursesPageState extends AppWidgetStateNetRequest<VideoCoursesPage> {
  /** A film may have been seen further. */
  protected override readonly loadsOnWayBack = true
  private readonly _tabController = new TabController(labels.length)
  private readonly userId = UserData.loggedUserData?.id ?? ''
  private _videos: VideoCourseModel[] = []
  /** What is learnt is told one after the other. */
  private telling = Promise.resolve()
  /** What the server had when the page opened. */
  private infoBefore: string | null = null
  /** The time of what the pupil knew of the homework when opening it. */
  private knownSince = 0
  /** The time of the server's last word. */
  private toldAt = 0
  /** Seen to their ends, of which the server has not heard yet. */
  private readonly untold = new Set<VideoCourseModel>()
  /** The server had all of them when the page opened, and still they are to be seen. */
  private isSentBack = false
  /** The pupil knows that the server did not hear. */
  private isFailureTold = false

  private get _finishedVideos(): VideoCourseModel[] {
    return this._videos.filter(({ isLearnt }) => isLearnt)
  }

  private get _unfinishedVideos(): VideoCourseModel[] {
    return this._videos.filter(({ isLearnt }) => !isLearnt)
  }

  /** From 0 to 1. */
  private get _studyProgress(): number {
    return this._finishedVideos.length / this._videos.length || 0
  }

  private get itemId(): string {
    return this.widget.item.id ?? ''
  }

  override initState(): void {
    super.initState()
    this.knownSince = loadedAt(this.itemId)
    void this._getVideos()
  }

  protected override loadAgain(): void {
    if (this.loadDataStatus === 'failure') void this._getVideos()
    else if (hasRestedSince(this.toldAt, 'long')) void this.takeLearntElsewhere().then(() => this.setState())
    void this._getProgressCache()
    for (const video of this.untold) if (!video.isLearnt) this._learn(video)
  }

  private async _getVideos() {
    try {
      const material = await this._ask(itemMaterialRequest({ taskId: this.itemId, courseTask: null }, 1))
      const videos = records(VideoCourseModel).read(material?.videoMaterialData)
      const info = await this._getInfo()
      const isTold = listedIn(info)
      const sent = await lastSent(this.userId, this.itemId)
      const isSent = listedIn(sent?.result)
      const isOver = sent !== null && isOutdated(sent, this.widget.item)
      this.infoBefore = info
      this.toldAt = Date.now()
      // The server has it all, and still it is to be done.
      const isOpen = !withReceipt(this.widget.item).finished && videos.every(isTold)
      this.isSentBack = isOpen && !(await this.isDoneElsewhere())
      for (const video of videos) {
        const place = placeOf(video.id, this.itemId)
        if (isTold(video)) noteKnown(place)
        video.isLearnt = isJustHandedIn(place) || (isTold(video) && !this.isSentBack)
      }
      this._videos = videos
      await this._getProgressCache()
      this.setState(() => {
        this.loadDataStatus = videos.length > 0 ? 'success' : 'empty'
      })
      // An earlier visit has seen them to their ends, which the server did not hear.
      for (const video of videos)
        if (isSent(video) && !video.isLearnt && !(isOver && isTold(video))) this._learn(video)
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  /** The films that the server knows as learnt, as a JSON text. */
  private readonly _getInfo = async () => {
    const request = itemAnswerRequest({ taskId: this.itemId, courseTask: null }, flag)
    return filledText((await this._ask(request))?.info)
  }

  private async _ask(request: VLDioRequestTask) {
    request.showLoading = false
    return asMap((await this.postTask(request, { returnSuccessOnly: true })).data)
  }

  private async _getProgressCache() {
    await Promise.all(
      this._videos.map(async video => {
        const { id, videoDuration } = video
        const seen = await VideoPlayProgressCacheUtils.queryProgress(
          this.userId,
          id ?? '',
          this.itemId,
        ).catch(() => 0)
        const percent = Math.trunc((seen / ((videoDuration ?? 0) * 1000)) * 100)
        video.progress = Number.isFinite(percent) ? Math.min(percent, 100) : 0
        if (this.untold.has(video)) video.progress = 100
      }),
    )
    this.setState()
  }

  /** The player may tell of one end several times. What the server did not hear waits for the way back. */
  private readonly onVideoPlayEnd = (videoId: string) => {
    const video = this._videos.find(({ id }) => id === videoId)
    if (video && !video.isLearnt && !this.untold.has(video)) this._learn(video)
  }

  private _learn(video: VideoCourseModel) {
    this.untold.add(video)
    video.isLearnt = true
    this.telling = this.telling.then(() => this._tellLearnt(video))
  }

  /** Whether an item that was open in its list has been finished on another device. */
  private async isDoneElsewhere(): Promise<boolean> {
    if (!hasRestedSince(this.knownSince)) return false
    const item = latestItem(this, this.widget.item, { showLoading: false })
    return (await inTime(item, patience).catch(() => null))?.finished ?? false
  }

  /** The list that is sent replaces the server's, in which there may be films that were seen on another device. */
  private async takeLearntElsewhere() {
    if (!hasRestedSince(this.toldAt)) return
    const askedAt = Date.now()
    const info = await inTime(this._getInfo(), patience).catch(() => null)
    const isTold = listedIn(info)
    const isOld = this.isSentBack && this._videos.every(isTold) && !(await this.isDoneElsewhere())
    if (info !== null) this.toldAt = askedAt
    if (!isOld) for (const each of this._videos) if (isTold(each)) each.isLearnt = true
  }

  private async _tellLearnt(video: VideoCourseModel) {
    // The one before may have told of this film too.
    if (!this.untold.has(video)) return
    const { userId, itemId } = this
    const { item } = this.widget
    const learnt = () => this._videos.filter(each => each.isLearnt || this.untold.has(each))
    let told = learnt()
    const info = idsOf(told)
    const given = { place: itemId, answers: info, result: info }
    const known = { earlier: this.infoBefore, item, ask: this._getInfo }
    try {
      await sendOnce(userId, given, known, async remember => {
        remember()
        await this.takeLearntElsewhere()
        told = learnt()
        await this.postTask(this.requestOf(told), { returnSuccessOnly: true })
        return true
      })
      this.toldAt = Date.now()
      forgetSent(userId, itemId)
      this.isFailureTold = false
      for (const each of told) {
        each.isLearnt = true
        noteReceipt(placeOf(each.id, itemId))
        if (this.untold.delete(each))
          void VideoPlayProgressCacheUtils.deleteProgress(userId, each.id ?? '', itemId)
      }
    } catch (error) {
      // Behind the film nobody would read it.
      if (!this.isFailureTold) this.tellFailure(error)
      this.isFailureTold ||= this.isInFront
      video.isLearnt = false
    }
    if (told.length === this._videos.length)
      new FinishHomeworkTask({ taskItem: item, isUnsure: !video.isLearnt }).fireEvent()
    this.setState()
  }

  private requestOf(learnt: readonly VideoCourseModel[]): VLDioRequestTask {
    const courseProgress = Math.trunc((learnt.length * 100) / this._videos.length)
    const answer = { score: 100, info: idsOf(learnt), courseProgress }
    const request = saveHomeworkRequest({ itemId: this.itemId, courseTask: null }, flag, answer)
    // The pupil may be at the next film.
    request.showLoading = false
    return request
  }

  /** Who leaves right after the last film has seen it all the same. */
  override cancelRequestingTasks(): void {
    if (this.untold.size === 0) super.cancelRequestingTasks()
  }

  override widgetOfContent(): ReactNode {
    const lists = [this._videos, this._unfinishedVideos, this._finishedVideos]
    const pages = lists.map(videos =>
      new VideoCoursesContentPage(videos, this.onVideoPlayEnd, this.itemId).toElement(),
    )
    const share = VLDouble.vlToStringAsFixedAndTrimmingZero(this._studyProgress * 100)
    return (
      <div className={styles.content}>
        <div className={styles.tabs}>
          <TabBar
            controller={this._tabController}
            tabs={labels}
            onTap={() => this.setState()}
            labelStyle={{ color: '#333', fontSize: 20, fontWeight: 700 }}
            unselectedLabelStyle={{ color: '#696969', fontSize: 16 }}
            indicator={<BezierTabIndicator borderSide={{ color: 0xfff87858, width: 4 }} width={30} />}
          />
        </div>
        <div className={styles.pages}>
          <KeepAliveTabs current={this._tabController.index} pages={pages} />
        </div>
        <footer className={styles.panel}>
          <div className={styles.progress}>
            <CustomProcessLine progress={this._studyProgress} height={ScaleEdgeInset.vlSetWidth(12)} />
            <span>学习进度{share}%</span>
          </div>
        </footer>
      </div>
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      titleText: `视频课程（${this._videos.length}）`,
    })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f6}>
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._getVideos() })}
      </Scaffold>
    )
  }
}
