import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { AddAccountSuccess } from '@/common/events/AddAccountSuccess.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { FinishExam } from '@/common/events/FinishExam.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { LoginSuccess } from '@/common/events/LoginSuccess.ts'
import { NavigationHome } from '@/common/events/NavigationHome.ts'
import { NoticeRead } from '@/common/events/NoticeRead.ts'
import { TaskBagRefresh } from '@/common/events/TaskBagRefresh.ts'
import { showReloadDialog } from '@/common/utils/dialog/showReloadDialog.ts'
import { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { AssistantInfo } from './AssistantInfo.ts'
import { dubChallengeBanner } from './dubChallengeBanner.ts'
import { HomeData } from './HomeData.ts'
import { homeRequests } from './homeRequests.ts'

const known = (text: string | null | undefined) => (VLString.isNotEmpty(text) ? text : '')

/** In ms. */
const moment = 50
/** In ms, from a new pupil to the last word of their log-in. */
const logInTime = 1000

/** What of a pupil the parts of the tab hang on. */
const traitsOf = (pupil: UserData | null) => ({
  id: pupil?.id ?? null,
  tasks: [pupil?.id, pupil?.clazzId, pupil?.expireAt].map(known).join(),
  modules: [pupil?.provinceId, pupil?.cityId].map(known).join(),
  exams: known(pupil?.examineNum),
  clazz: known(pupil?.clazzId),
})

/** Its own page handles each of these, of which a listening item has many. */
const isListeningPractice = ({ data }: FinishHomeworkTask) => asMap(data)?.flag === '30'

/** Others offer the pupil the assistant's help. */
function storeAssistant(assistant: AssistantInfo | null, pupil: UserData | null) {
  const isReachable = VLString.isNotEmpty(assistant?.assistantPhone)
  const entry = isReachable ? { ...assistant?.toJson(), studentId: pupil?.id } : null
  FlutterVLBaseMCPlugin.cacheSet('assistantInfo', entry).catch(() => {})
}

/** Loads what the home tab shows, and keeps it up to date. */
export abstract class HomeLoadState<W extends AppWidget> extends VLRefresher(AppWidgetStateNetRequest)<W> {
  /** The list is built from what has just been loaded, so it has no reason to refresh by itself. */
  override refreshController = new VLRefreshController()
  protected data = new HomeData()
  /** Of the pupil whose data it is. */
  private _traits = traitsOf(UserData.loggedUserData)
  /** When this pupil took the place of another one, or of nobody. */
  private _arrival = Number.NEGATIVE_INFINITY
  private _showSchoolNotice = true
  private _noticeReadPending = false
  /** The lists that show are those of another class, and of no use until they have loaded again. */
  private _areTasksOfBefore = false
  private _lastLoad = 0
  private _shownLoad = 0

  override initState(): void {
    super.initState()
    this._welcome()
    vlAddEventBusListen(this, NoticeRead, 'noticeRead', () => {
      if (this.isInFront) void this._loadHomeData()
      else this._noticeReadPending = true
    })
    vlAddEventBusListen(this, NavigationHome, 'navigation', () => this.loadOutdated())
    vlAddEventBusListen(this, FinishHomeworkTask, 'homework', event => {
      if (!isListeningPractice(event)) this._reload()
    })
    vlAddEventBusListen(this, TaskBagRefresh, 'bag', () => this._reload())
    vlAddEventBusListen(this, FinishCourseTask, 'courseTask', () => this._reload())
    vlAddEventBusListen(this, FinishExam, 'exam', () => this._reload())
    vlAddEventBusListen(this, LoginSuccess, 'login', () => this._loggedIn({ showsLoading: true }))
    vlAddEventBusListen(this, AddAccountSuccess, 'addAccount', () => this._loggedIn())
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    if (!isPush) void this._refreshCard()
    if (!this._noticeReadPending) return
    this._noticeReadPending = false
    void this._loadHomeData()
  }

  protected override loadAgain(): void {
    if (this._areTasksOfBefore) this._showLoading()
    void this._onRefresh()
  }

  override userDataChangedHandle(): boolean {
    if (this._welcomeNext()) return true
    const before = this._traits
    const now = traitsOf(UserData.loggedUserData)
    this._traits = now
    this._areTasksOfBefore ||= now.tasks !== before.tasks
    this.isOutdated ||= this._areTasksOfBefore || now.modules !== before.modules
    // Whoever has just bound their number or joined a class waits for what it brings.
    if (now.exams !== before.exams || (now.clazz && !before.clazz)) this._reload()
    return true
  }

  async vlOnRefreshWhenPullDown(): Promise<void> {
    await this._onRefresh()
  }

  protected async _onRefresh(): Promise<void> {
    const pupil = UserData.loggedUserData
    const load = ++this._lastLoad
    this.isOutdated = this._areTasksOfBefore = false
    void this._refreshCard()
    void this._loadBanners()
    try {
      const show = await this._fetch(pupil)
      if (load < this._shownLoad || pupil?.id !== UserData.loggedUserData?.id) return
      this._shownLoad = load
      this.setState(() => {
        show()
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      if (load === this._lastLoad)
        this.showLoadFailure(error, { hasContent: this.loadDataStatus === 'success' })
    } finally {
      this.refreshController.refreshCompleted()
    }
  }

  /** Asks for everything at once, and gives what takes the replies over. */
  private async _fetch(pupil: UserData | null): Promise<() => void> {
    const ask = (request: keyof typeof homeRequests, condition: unknown = true) =>
      pupil && condition ? this.postTask(homeRequests[request](pupil)) : null
    const ofClass = VLString.isNotEmpty(pupil?.clazzId)
    const [summary, modules, bags, exams, courseTasks, examRooms] = await Promise.all([
      ask('summary'),
      ask('modules'),
      ask('bags', ofClass),
      ask('exams', ofClass),
      ask('courseTasks', ofClass),
      ask('examRooms', VLString.isNotEmpty(pupil?.examineNum)),
    ])
    return () => {
      const { data } = this
      data.takeModules(modules)
      const news = pupil && data.takeSummary(summary)
      if (news) storeAssistant(news.assistantInfo, pupil)
      // Who is elsewhere has not heard of a refusal, and comes back to a new load.
      const isRefused = [bags, exams, courseTasks, examRooms].some(reply => reply?.isSuccess === false)
      if (isRefused && !this.isInFront) this.isOutdated = true
      data.takeClass(pupil?.clazzId ?? null)
      data.takeMockExams(exams)
      data.takeCourseTasks(courseTasks)
      data.takeExamRooms(examRooms)
      if (data.takeBags(bags)) UserData.leaveClass(pupil)
    }
  }

  /** Apart from the rest, which they must not hold up. */
  private async _loadBanners() {
    try {
      const settings = await FlutterVLBaseMCPlugin.cacheGet('basicInfo')
      this.setState(() => {
        dubChallengeBanner.current = this.data.takeBasicInfo(settings) ?? dubChallengeBanner.current
      })
    } catch (error) {
      this.printLog(String(error))
    }
  }

  /** There may be a new one meanwhile: a parent pays elsewhere, and nobody tells. */
  private async _refreshCard() {
    const pupil = UserData.loggedUserData
    if (!pupil) return
    await UserData.refreshVoucherOfLastCard(pupil)
    const { showSchoolNotice, schoolNotice } = UserData.loggedUserData ?? {}
    if (!this.mounted || !this._showSchoolNotice || !showSchoolNotice) return
    this._showSchoolNotice = false
    VipUtils.showVipDialog(this.context, schoolNotice ?? null)
  }

  /** Once for the events of one moment: a screen that hears of a finished exercise tells of it in turn. */
  private _reload() {
    this.isOutdated = true
    setTimeout(() => {
      if (this.isOutdated && this.mounted) void this._onRefresh()
    }, moment)
  }

  private _welcome() {
    this._showSchoolNotice = true
    void this._onRefresh()
  }

  /** Nothing of one pupil is for the next, nor for nobody. False when the pupil is still the same. */
  private _welcomeNext(): boolean {
    const traits = traitsOf(UserData.loggedUserData)
    if (traits.id === this._traits.id) return false
    this._traits = traits
    this._arrival = performance.now()
    this.data = new HomeData()
    storeAssistant(null, null)
    this._showLoading()
    this._welcome()
    return true
  }

  /** The host tells of a log-in a little after the pupil has changed, and sometimes not at all. */
  private _loggedIn({ showsLoading = false } = {}) {
    if (this._welcomeNext() || performance.now() - this._arrival < logInTime) return
    if (showsLoading) this._showLoading()
    this._welcome()
  }

  private _showLoading() {
    this.setState(() => {
      this.data.recentMsgNotice = null
      this.loadDataStatus = 'loading'
    })
  }

  private async _loadHomeData() {
    try {
      await this._innerLoadHomeData()
    } catch (error) {
      this.printLog(String(error))
      this.setState(() => {
        this.data.noticeViewState = 'error'
      })
    }
  }

  /** The latest message alone. */
  private async _innerLoadHomeData() {
    const pupil = UserData.loggedUserData
    if (!pupil) return
    const reply = await this.postTask(homeRequests.latestMessage(pupil))
    if (pupil.id === this._traits.id) this.setState(() => this.data.takeLatestMessage(reply))
  }

  /** For a pupil who asks for it. */
  protected readonly _reloadHomeData = async (): Promise<void> => {
    try {
      await this._innerLoadHomeData()
    } catch (error) {
      this.printLog(String(error))
      if (this.mounted) showReloadDialog(this.context, () => void this._reloadHomeData())
    }
  }
}
