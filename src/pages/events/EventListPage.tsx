import type { ReactNode } from 'react'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import { AllCompositionPage } from './AllCompositionPage.tsx'
import { EntryMaterialPage } from './EntryMaterialPage.tsx'
import { EventDataState } from './EventDataState.ts'
import styles from './EventListPage.module.css'
import { EventPage } from './EventPage.ts'
import { EventRanking } from './home/EventRanking.tsx'
import { EventSummary } from './home/EventSummary.tsx'
import { Podium } from './home/Podium.tsx'
import { showEventDescription } from './home/showEventDescription.tsx'
import { EventsTaskModel } from './models/EventsTaskModel.ts'
import { EventsWorksModel } from './models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from './models/EventsWorksUpdatedEventNotification.ts'
import { openWork } from './openWork.ts'
import { takeLikes } from './takeLikes.ts'
import { EventButton } from './widgets/EventButton.tsx'

/** The home page of an event: what it is about, who is ahead, and the way to take part. */
export class EventListPage extends EventPage {
  createState() {
    return new EventListPageState()
  }
}

const rules = [
  '1.榜单仅统计前100个上榜学生，每半小时更新一次',
  '2.每个素材都可以提交一个作品，提交多个作品的以最佳作品作为上榜依据',
  '3.上榜规则：作品得分70%+作品点评30%',
  '4.星星与得分的关系：',
  '1颗星：0-20分',
  '2颗星：20-40分',
  '3颗星：40-60分',
  '4颗星：60-80分',
  '5颗星：80-100分',
]

export class EventListPageState extends EventDataState<EventListPage> {
  private readonly _tabController = new TabController(2)
  /** The event as the server has told of it last. The opener may know no more than its id. */
  private _loadedTask: EventsTaskModel | null = null
  private _globalRanks: EventsWorksModel[] = []
  private _schoolRanks: EventsWorksModel[] = []

  private get _detailEventTask(): EventsTaskModel {
    return this._loadedTask ?? this.widget.eventTask
  }

  private get isGlobalRanks(): boolean {
    return this._tabController.index === 0
  }

  private get _worksRanks(): readonly EventsWorksModel[] {
    return this.isGlobalRanks ? this._globalRanks : this._schoolRanks
  }

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, EventsWorksUpdatedEventNotification, 'WorksUpdate', news => {
      if (news.isLikesChanged && takeLikes(news.worksModel, this._globalRanks, this._schoolRanks))
        this.setState()
      // It may have taken the place of one in the rankings.
      if (news.isSubmitted && news.eventTask.id === this._detailEventTask.id) this.outdate()
    })
  }

  protected async _requestData({ id: userId, schoolId, clazzId }: UserData): Promise<() => boolean> {
    const data = { worksActivityId: this._detailEventTask.id, userId, schoolId, clazzId }
    const path = '/apiv2/student/activity/detail'
    const task = new VLDioRequestTask({ path, data, showLoading: !this._loadedTask })
    const reply = await this.postTask(task, { returnSuccessOnly: true })
    const detail = asMap(reply.data) ?? {}
    const readRanks = (ranks: unknown, before: EventsWorksModel[]) =>
      Array.isArray(ranks) ? readList(ranks, json => EventsWorksModel.fromJson(json)) : before
    return () => {
      this._loadedTask = EventsTaskModel.fromJson(detail) ?? this._patched(detail)
      this._globalRanks = readRanks(detail.globalRanks, this._globalRanks)
      this._schoolRanks = readRanks(detail.schoolRanks, this._schoolRanks)
      return true
    }
  }

  /** A reply that is no event still tells a little of the one that is known. */
  private _patched(detail: JsonMap): EventsTaskModel {
    const task = this._detailEventTask
    const known = { defaultActivityMaterialType: task.activityMaterialType }
    const told = EventsTaskModel.fromJson({ ...detail, id: task.id }, known)
    if (!told) return task
    task.activityMaterialType = told.activityMaterialType
    if (told.allowJoin === false) task.allowJoin = false
    task.studentCount ??= told.studentCount
    task.worksCount ??= told.worksCount
    return task
  }

  private readonly _reviewWorksDetail = (work: EventsWorksModel) =>
    openWork(this.context, this.widget.moduleKey, this._detailEventTask, work)

  private readonly _join = () => {
    // It may have ended meanwhile.
    if (this._detailEventTask.refusesEntry()) return this.setState()
    void new EntryMaterialPage(this.widget.moduleKey, this._detailEventTask).beingPush(this.context)
  }

  private readonly _openAllWorks = () =>
    void new AllCompositionPage(this.widget.moduleKey, this._detailEventTask).beingPush(this.context)

  private readonly _showRules = () => showEventDescription(this.context, '活动说明', rules.join('\n'))

  private readonly _showDescription = () => {
    const { title, description } = this._detailEventTask
    showEventDescription(this.context, title ?? '', description ?? '')
  }

  private _footerWidget(): ReactNode {
    const task = this._detailEventTask
    return (
      <footer className={styles.footer}>
        {(task.studentCount ?? 0) > 0 && (
          <EventButton text="全部作品" look="blue" onTap={this._openAllWorks} />
        )}
        <EventButton
          text="立即参赛"
          look={task.limitTodo({ showToast: false }) ? 'disabled' : 'filled'}
          onTap={this._join}
        />
      </footer>
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      titleText: '活动榜单',
      textColor: 0xffffffff,
      backIcon: 'assets/images/public/icon_back_transparent_96.png',
      statusBarIconBrightness: 'light',
      onPressed: () => this.vlPop(),
    })
    return (
      <div className={styles.page}>
        <img src="assets/images/events/活动榜单_背景图.png" alt="" className={styles.picture} />
        <Scaffold appBar={appBar} background={0} bottomBar={this._footerWidget()}>
          {super.build()}
        </Scaffold>
      </div>
    )
  }

  override widgetOfLoadError(action?: () => void): ReactNode {
    return <div className={styles.failure}>{super.widgetOfLoadError(action)}</div>
  }

  override widgetOfContent(): ReactNode {
    const { _detailEventTask: eventTask, _worksRanks: works, isGlobalRanks } = this
    const subtitleOf = ({ schoolName, clazzName }: EventsWorksModel) =>
      isGlobalRanks ? schoolName : clazzName
    const ranking = { works, eventTask, subtitleOf, onTap: this._reviewWorksDetail }
    return (
      <>
        <EventSummary eventTask={eventTask} onTapDescription={this._showDescription} />
        <Podium {...ranking} />
        <EventRanking
          {...ranking}
          controller={this._tabController}
          onTapTab={() => this.setState()}
          onTapRules={this._showRules}
        />
      </>
    )
  }
}
