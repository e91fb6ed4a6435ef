import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { EventNotification } from '@/common/config/EventNotification.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { TmdTabIndicator } from '@/common/widgets/TmdTabIndicator.tsx'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from '@/pages/events/models/EventsWorksUpdatedEventNotification.ts'
import { openWork } from '@/pages/events/openWork.ts'
import { takeLikes } from '@/pages/events/takeLikes.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import { EntryLikes } from './EntryLikes.tsx'
import { EntryRow } from './EntryRow.tsx'
import styles from './MaterialRankings.module.css'

/** What pupils have entered with one material: the best, and the newest. Its owner makes it once and keeps it. */
export class MaterialRankings extends AppWidget {
  state: MaterialRankingsState | null = null

  constructor(
    moduleKey: ModuleKey,
    readonly eventTask: EventsTaskModel,
    readonly materialId: string,
  ) {
    super({ moduleKey })
  }

  createState() {
    this.state = new MaterialRankingsState()
    return this.state
  }
}

const medals = [
  'assets/images/events/ic_no1_素材详情.png',
  'assets/images/events/ic_no2_素材详情.png',
  'assets/images/events/ic_no3_素材详情.png',
]

const newestCount = 10

export class MaterialRankingsState extends AppWidgetStateNetRequest<MaterialRankings> {
  private readonly _tabController = new TabController(2)
  /** Null until the server was asked, as the other one. Once it has entries it stays. */
  private _greatWorks: EventsWorksModel[] | null = null
  /** Unless time has passed, or the pupil has entered something: then one of them may be no more. */
  private _isGreatOutdated = false
  private _latestWorks: EventsWorksModel[] | null = null
  private _isGreatSelected = true

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, EventNotification, 'WorksUpdate', news => {
      if (news instanceof EventsWorksUpdatedEventNotification) {
        if (takeLikes(news.worksModel, this._greatWorks, this._latestWorks)) this.setState()
        if (news.isSubmitted && news.materialId === this.widget.materialId) this.loadAgain()
        return
      }
      const isOfMaterial = asMap(news.data)?.materialId === this.widget.materialId
      if (news.name === 'DubVideo.PublishedWorks' && isOfMaterial) void this._loadGreatWorks()
    })
  }

  protected override loadAgain(): void {
    this._isGreatOutdated = true
    void this._loadDatasOfRankingList()
  }

  /** Null as long as the list that is shown has not come. */
  private get _works(): readonly EventsWorksModel[] | null {
    return this._isGreatSelected ? this._greatWorks : this._latestWorks
  }

  /** Loads the list that is shown. */
  async _loadDatasOfRankingList(): Promise<void> {
    await (this._isGreatSelected ? this._loadGreatWorks() : this._loadLatestWorks())
  }

  private async _loadGreatWorks() {
    if (this._greatWorks?.length && !this._isGreatOutdated) return
    const works = await this._request('getGreatWorksRankList')
    this.setState(() => {
      if (works) this._isGreatOutdated = false
      this._greatWorks = works
        ? readList(works, json => EventsWorksModel.fromJson(json))
        : (this._greatWorks ?? [])
    })
  }

  private async _loadLatestWorks() {
    const reply = await this._request('getPublishRankingPage', { page: 1, pageSize: newestCount })
    this.setState(() => {
      this._latestWorks = reply
        ? readList(asMap(reply)?.pageContents, json => EventsWorksModel.fromJson(json))
        : (this._latestWorks ?? [])
    })
  }

  /** Null for what could not be had. Whoever is at it hears so, and who comes back meets a new load. */
  private async _request(name: string, page: JsonMap = {}): Promise<unknown> {
    const { materialId, eventTask } = this.widget
    const userId = UserData.loggedUserData?.id
    const data = { materialId, worksActivityId: eventTask.id, ...page, ...(userId ? { userId } : {}) }
    const path = `/apiv2/student/activityWorks/${name}`
    const task = new VLDioRequestTask({ path, data, showLoading: !this._works })
    try {
      return (await this.postTask(task, { returnSuccessOnly: true })).data
    } catch (error) {
      this.tellFailure(error)
      this.isOutdated = true
      return null
    }
  }

  private readonly _select = (index: number) => {
    if (this._isGreatSelected === (index === 0)) return
    this.setState(() => {
      this._isGreatSelected = index === 0
    })
    void this._loadDatasOfRankingList()
  }

  override build(): ReactNode {
    const scale = ScaleEdgeInset.vlSetWidth
    return (
      <section>
        <div className={styles.head}>
          <h2 className={styles.title}>素材作品</h2>
          <TabBar
            controller={this._tabController}
            tabs={['优秀榜', '最新发布']}
            onTap={this._select}
            indicator={
              <TmdTabIndicator borderSide={{ color: 0xfff87858, width: scale(3) }} width={scale(24)} />
            }
          />
        </div>
        {this.widgetOfContent()}
      </section>
    )
  }

  override widgetOfContent(): ReactNode {
    const works = this._works
    if (!works) return null
    if (works.length === 0) {
      return (
        <div className={styles.empty}>
          <img src="assets/images/public/icon_alert_scare_01.png" alt="" />
          快来抢占榜单~
        </div>
      )
    }
    return (
      <ListView
        itemCount={works.length}
        itemBuilder={index => works[index] && this._row(works[index], index)}
      />
    )
  }

  private _row(work: EventsWorksModel, index: number): ReactNode {
    const { moduleKey, eventTask } = this.widget
    const row = {
      work,
      hasArrow: true,
      hasLine: index > 0,
      onTap: () => openWork(this.context, moduleKey, eventTask, work),
    }
    if (!this._isGreatSelected) {
      return (
        <EntryRow {...row}>
          <time className={styles.time}>
            {DateUtil.transformDateString(work.publishAt) ?? '----/--/-- --:--'}
          </time>
        </EntryRow>
      )
    }
    const medal = medals[index]
    return (
      <EntryRow {...row} place={medal ? <img src={medal} alt={`第${index + 1}名`} /> : index + 1}>
        {new EntryLikes(work, eventTask).toElement()}
      </EntryRow>
    )
  }
}
