import { createRef, type ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { NavigationHome } from '@/common/events/NavigationHome.ts'
import { NavigationProfile } from '@/common/events/NavigationProfile.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { TabController } from '@/toolkit/TabController.ts'
import { TouchArea } from '@/toolkit/TouchArea.tsx'
import { HomeCarousel } from './HomeCarousel.tsx'
import { HomeExamRoomWidget } from './HomeExamRoomWidget.tsx'
import { HomeLoadState } from './HomeLoadState.ts'
import styles from './HomePage.module.css'
import { HomeSection } from './HomeSection.tsx'
import { HomeShortcuts } from './HomeShortcuts.tsx'
import { HomeTaskTabs } from './HomeTaskTabs.tsx'
import { MockExamBubble } from './MockExamBubble.tsx'
import { PupilLine } from './PupilLine.tsx'
import { RecentMessage } from './RecentMessage.tsx'
import { RecommendedModules } from './RecommendedModules.tsx'

/** The first tab: what is new, what there is to do, and the ways to everything else. */
export class HomePage extends AppWidget {
  createState() {
    return new _HomeState()
  }
}

const loadExamRooms = async () => new (await import('./exam_room/AllExamRoomPage.tsx')).AllExamRoomPage()

/** The badge has to come to rest before something can point at it. */
const bubbleDelay = 500

class _HomeState extends HomeLoadState<HomePage> {
  private readonly _tabController = new TabController(3)
  private readonly _mockBadge = createRef<HTMLElement>()
  /** Once, for a pupil who has not left the tab yet. */
  private _mockBubbleAllowed = true
  private _mockBubblePlace: { x: number; y: number } | null = null

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, NavigationHome, 'mockBubble', () => {
      this._mockBubbleAllowed = false
      this._removeMockBubble()
    })
  }

  override build(): ReactNode {
    return (
      <TouchArea className={styles.page} onTouchMove={this._removeMockBubble}>
        <PicturePage
          picture="assets/images/bg_home.png"
          background={0xfff6f6f9}
          appBar={<PupilLine onTapPupil={this._openProfile} />}
          fades
        >
          {this.widgetOfLoadDataStatus({ onTapTry: () => void this._onRefresh() })}
        </PicturePage>
        {this._mockBubblePlace && this.data.unfinishedMockExamCount > 0 && (
          <MockExamBubble
            {...this._mockBubblePlace}
            count={this.data.unfinishedMockExamCount}
            onClose={this._removeMockBubble}
          />
        )}
      </TouchArea>
    )
  }

  override widgetOfLoading(): ReactNode {
    return (
      <div className={styles.loading}>
        <img src="assets/images/public/加载动画.gif" alt="" />
        努力加载中,请稍后......
      </div>
    )
  }

  override widgetOfContent(): ReactNode {
    const { data } = this
    return this.vlRefresher(
      <div className={styles.content}>
        {new HomeShortcuts().toElement()}
        <HomeCarousel banners={data.banners} activities={data.activities} />
        <RecentMessage
          notice={data.recentMsgNotice}
          viewState={data.noticeViewState}
          onReload={() => void this._reloadHomeData()}
        />
        <HomeTaskTabs
          controller={this._tabController}
          data={data}
          mockBadge={this._mockBadge}
          onBadgeShown={this._showMockBubble}
        />
        <HomeSection title="机房考试" loadMore={loadExamRooms}>
          {new HomeExamRoomWidget(data.examRooms).toElement()}
        </HomeSection>
        {data.recommendModules.length > 0 && (
          <HomeSection title="热门推荐">
            <RecommendedModules modules={data.recommendModules} />
          </HomeSection>
        )}
      </div>,
    )
  }

  private readonly _openProfile = () => {
    if (!this.isNotLoggedInAndShowMessage(this.context)) EnentBusUtils.eventBus.fire(new NavigationProfile())
  }

  private readonly _showMockBubble = () => {
    setTimeout(() => {
      const badge = this._mockBadge.current?.getBoundingClientRect()
      if (!this._mockBubbleAllowed || !badge) return
      this._mockBubbleAllowed = false
      this.setState(() => {
        this._mockBubblePlace = { x: badge.left + badge.width / 2, y: badge.top }
      })
    }, bubbleDelay)
  }

  private readonly _removeMockBubble = () => {
    if (!this._mockBubblePlace) return
    this.setState(() => {
      this._mockBubblePlace = null
    })
  }
}
