import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { ExaminationCacheUtils } from '@/common/cache/ExaminationCacheUtils.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { copyAndTell } from '@/common/utils/copyAndTell.ts'
import { openHostPage } from '@/common/utils/openHostPage.ts'
import { type LoadScreen, openScreen } from '@/common/utils/openScreen.ts'
import { isDubbingLocked } from '@/pages/expand/dubModule.ts'
import type { NativePage } from '@/platform/hostContract.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { UserData } from '@/publicModel/UserData.ts'
import styles from './ProfilePage.module.css'
import { MenuCard, type MenuRow } from './widgets/MenuCard.tsx'
import { PupilCard } from './widgets/PupilCard.tsx'
import { StudyCard } from './widgets/StudyCard.tsx'

/** The fifth tab: the pupil, their study card, and the ways to all that is theirs. */
export class ProfilePage extends AppWidget {
  createState() {
    return new ProfilePageState()
  }
}

/** Written by the host's tools for developers. */
const debugToolsKey = 'VLUserDefaults_Key_DebugToolsManageCache'
const debugToolsDelay = 20

class ProfilePageState extends AppWidgetStateRouteAware<ProfilePage> {
  private _showsDebugTools = false

  override initState(): void {
    super.initState()
    setTimeout(
      () => void this._readDebugTools().catch(error => this.printLog(String(error))),
      debugToolsDelay,
    )
  }

  private async _readDebugTools() {
    const tools = await FlutterVLBaseMCPlugin.cacheGet(debugToolsKey, 'map')
    if (!tools) return
    this.setState(() => {
      this._showsDebugTools = tools.showDebugTools === true
    })
  }

  private readonly _openHostPage = (page: NativePage) => void openHostPage(this.context, page)

  /** For a pupil of their own: visitors are offered the log-in. */
  private _forPupil(action: () => unknown) {
    return () => {
      if (!this.isNotLoggedInAndShowMessage(this.context)) action()
    }
  }

  private _toScreen(load: LoadScreen) {
    return this._forPupil(() => openScreen(this.context, load))
  }

  private readonly _copyAccount = () => {
    const user = UserData.loggedUserData
    if (user && !user.isVisitorAccount) void copyAndTell(user.loginAccount)
  }

  private readonly _openAccount = this._toScreen(
    async () => new (await import('./AccountSettingPage.tsx')).AccountSettingPage(),
  )

  private readonly _openDubs = this._toScreen(async () => {
    const { ExpandDubMyWorksPage } = await import('@/pages/expand/DubMyWorks/ExpandDubMyWorksPage.tsx')
    return new ExpandDubMyWorksPage(ModuleKey.dubPracticeNew, isDubbingLocked())
  })

  private readonly _openFavorites = this._toScreen(
    async () => new (await import('./MyFavorites/MyFavoritesPage.tsx')).MyFavoritesPage(),
  )

  private readonly _buyCard = () =>
    void openScreen(
      this.context,
      async () => new (await import('@/pages/shop/VipQueryPage.tsx')).VipQueryPage(),
    )

  private readonly _openOrders = this._toScreen(
    async () => new (await import('./MyOrderListPage.tsx')).MyOrderListPage(),
  )

  private readonly _openCards = this._toScreen(
    async () => new (await import('@/pages/shop/VipListPage.tsx')).VipListPage(),
  )

  private readonly _openEvents = this._forPupil(() => {
    if (!VLString.isNotEmpty(UserData.loggedUserData?.clazzId)) {
      this.toast('需要加入班级才能查看活动哦')
      return
    }
    void openScreen(this.context, async () => {
      const { MyEventsPage } = await import('@/pages/events/MyEventsPage.tsx')
      return new MyEventsPage({ moduleKey: ModuleKey.events })
    })
  })

  private readonly _askToClearCache = () =>
    this.showMessageDialog('确认清除缓存？清除后所有未完成的试题进度都将被清空', {
      confirmText: '清除',
      confirmCallback: () => void this._clearCache(),
    })

  private async _clearCache() {
    const release = GlobalLoading.show()
    const isDeleted = await ExaminationCacheUtils.deleteAllCache()
    const { error } = await VLMethodChannel.shared.nativeAnswer('profile.clearCache', { within: 60_000 })
    release()
    if (error) this.showMessageDialog(error.detailMessage)
    else this.toast(isDeleted ? '清除缓存成功' : '清除缓存失败，请重试')
  }

  private get _items(): MenuRow[] {
    const openHost = (page: NativePage) => () => this._openHostPage(page)
    const report: MenuRow = {
      title: '举报',
      icon: 'assets/images/profile/我的_首页_问题反馈.png',
      onTap: this._toScreen(async () => new (await import('./ReportPage.tsx')).ReportPage()),
    }
    return [
      {
        title: '下载管理',
        icon: 'assets/images/profile/我的_下载管理.png',
        onTap: openHost('profile.downloadManager'),
      },
      { title: '我的活动', icon: 'assets/images/profile/我的活动.png', onTap: this._openEvents },
      {
        title: '我的课程',
        icon: 'assets/images/profile/我的_我的课程.png',
        onTap: this._toScreen(
          async () => new (await import('@/pages/course/MyCoursePage.tsx')).MyCoursePage(),
        ),
      },
      {
        title: '清除缓存',
        icon: 'assets/images/profile/我的_首页_缓存管理.png',
        onTap: this._askToClearCache,
      },
      {
        title: '问题反馈',
        icon: 'assets/images/profile/我的_首页_问题反馈.png',
        onTap: this._toScreen(
          async () => new (await import('./feedback/FeedbackSubmitPage.tsx')).FeedbackSubmitPage(),
        ),
      },
      ...(BuildConfig.isIOS ? [] : [report]),
      {
        title: '联系客服',
        icon: 'assets/images/profile/我的_首页_联系客服.png',
        onTap: openHost('profile.contactUs'),
      },
      {
        title: '成绩查询（旧版本）',
        icon: 'assets/images/profile/我的_首页_成绩查询(旧版本).png',
        onTap: this._forPupil(openHost('profile.oldReviewScore')),
      },
      {
        title: '配音作品（旧版本）',
        icon: 'assets/images/profile/我的_首页_配音作品(旧版本).png',
        onTap: this._forPupil(openHost('profile.oldDub')),
      },
    ]
  }

  private get _notLoggedItems(): MenuRow[] {
    const logIn = () => void VLMethodChannel.shared.nativePage('account.exit')
    return [{ title: '立即登录', icon: 'assets/images/profile/我的_首页_立即登录.png', onTap: logIn }]
  }

  private get _debugToolsItems(): MenuRow[] {
    const open = () => this._openHostPage('profile.debugTools')
    return [{ title: '调试工具', icon: 'assets/images/debug/VL_Bug_Info_128.png', onTap: open }]
  }

  override build(): ReactNode {
    return (
      <PicturePage
        picture="assets/images/bg_home.png"
        background={0xfff6f6f9}
        appBar={<div className={styles.statusBar} />}
        fades
      >
        {this.widgetOfContent()}
      </PicturePage>
    )
  }

  private widgetOfContent(): ReactNode {
    const user = UserData.loggedUserData
    const scan = this._forPupil(() => this._openHostPage('profile.qrCode'))
    return (
      <div className={styles.content}>
        <div className={styles.tools}>
          <button type="button" aria-label="扫一扫" onClick={scan}>
            <img src="assets/images/profile/我的_首页_扫码.png" alt="" />
          </button>
          <button type="button" aria-label="设置" onClick={() => this._openHostPage('profile.setting')}>
            <img src="assets/images/profile/我的_首页_设置.png" alt="" />
          </button>
        </div>
        <PupilCard user={user} onTap={this._openAccount} onCopy={this._copyAccount} />
        <div className={styles.shortcuts}>
          <Shortcut
            title="配音作品"
            background="assets/images/profile/我的_首页_配音作品背景图.png"
            icon="assets/images/profile/我的_首页_配音作品.png"
            onTap={this._openDubs}
          />
          <Shortcut
            title="我的收藏"
            background="assets/images/profile/我的_首页_我的收藏背景图.png"
            icon="assets/images/profile/我的_首页_我的收藏.png"
            onTap={this._openFavorites}
          />
        </div>
        {!(user?.isVisitorAccount || user?.isReviewAccount) && (
          <StudyCard
            user={user}
            onBuy={this._buyCard}
            onOrders={this._openOrders}
            onCards={this._openCards}
          />
        )}
        <MenuCard rows={this._items} />
        {this.isNotLoggedIn() && <MenuCard rows={this._notLoggedItems} />}
        {this._showsDebugTools && <MenuCard rows={this._debugToolsItems} />}
      </div>
    )
  }
}

const Shortcut = ({ title, background, icon, onTap }: MenuRow & { background: string }) => (
  <button type="button" onClick={onTap}>
    <img src={background} alt="" />
    <span>
      <img src={icon} alt="" />
      {title}
    </span>
  </button>
)
