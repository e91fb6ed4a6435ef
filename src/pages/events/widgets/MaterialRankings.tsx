import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { EventNotification } from '@/common/events/EventNotification.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { TmdTabIndicator } from '@/common/widgets/TmdTabIndicator.tsx'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from '@/pages/events/models/EventsWorksUpdatedEventNotification.ts'
import { openWork } from '@/pages/events/openWork.ts'
import { takeLikes } from '@/pages/events/takeLikes.ts'
import { asMap } from '@/platform/json.ts'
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

/** By the places of their tabs. */
const lists = ['great', 'latest'] as const
type List = (typeof lists)[number]

export class MaterialRankingsState extends AppWidgetStateNetRequest<MaterialRankings> {
  private readonly _tabController = new TabController(2)
  /** Null until the server was asked. */
  private readonly _works: Record<List, EventsWorksModel[] | null> = { great: null, latest: null }
  private _selected: List = 'great'

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, EventNotification, 'WorksUpdate', news => {
      if (news instanceof EventsWorksUpdatedEventNotification) {
        if (takeLikes(news.worksModel, this._works.great, this._works.latest)) this.setState()
        if (news.isSubmitted && news.materialId === this.widget.materialId) this.outdate()
      } else if (news.name === 'DubVideo.PublishedWorks') this.outdate()
    })
  }

  protected override loadAgain(): void {
    for (const list of lists) if (this._works[list]) void this._load(list)
  }

  /** Loads the list that is shown. Great works stay once there are any, until they are outdated. */
  async _loadDatasOfRankingList(): Promise<void> {
    const { _selected: list } = this
    if (list === 'latest' || !this._works.great?.length || this.isOutdated) await this._load(list)
  }

  /** Who has nothing to look at hears of a failure, and who comes back meets a new load. */
  private async _load(list: List) {
    const { materialId, eventTask } = this.widget
    const userId = UserData.loggedUserData?.id
    const isGreat = list === 'great'
    const page = isGreat ? {} : { page: 1, pageSize: newestCount }
    const data = { materialId, worksActivityId: eventTask.id, ...page, ...(userId ? { userId } : {}) }
    const path = `/apiv2/student/activityWorks/${isGreat ? 'getGreatWorksRankList' : 'getPublishRankingPage'}`
    const task = new VLDioRequestTask({ path, data, showLoading: !this._works[list] })
    let works: EventsWorksModel[] | null = null
    try {
      const reply = await this.postTask(task, { returnSuccessOnly: true })
      const rows = isGreat ? reply.data : asMap(reply.data)?.pageContents
      works = readList(rows, json => EventsWorksModel.fromJson(json))
    } catch (error) {
      if (!this._works[list]) this.tellFailure(error)
      this.isOutdated = true
    }
    this.setState(() => {
      this._works[list] = works ?? this._works[list] ?? []
    })
  }

  private readonly _select = (index: number) => {
    const list = lists[index] ?? 'great'
    if (this._selected === list) return
    this.setState(() => {
      this._selected = list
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
    const works = this._works[this._selected]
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
    if (this._selected === 'latest') {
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
