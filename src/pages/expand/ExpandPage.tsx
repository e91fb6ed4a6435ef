import { Fragment, type ReactNode } from 'react'
import { BehaviorSubject } from 'rxjs'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { LoadedPart } from '@/common/widgets/LoadedPart.ts'
import { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { PageErrorView } from '@/common/widgets/PageErrorView.tsx'
import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { dubChallengeBanner } from '@/pages/home/dubChallengeBanner.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { MainModuleModel } from '@/publicModel/MainModuleModel.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import { dubModules, isDubbingLocked } from './dubModule.ts'
import styles from './ExpandPage.module.css'
import { ExpandDubAlbumModel } from './models/ExpandDubAlbumModel.ts'
import { ExpandDubVideoMaterialModel } from './models/ExpandDubVideoMaterialModel.ts'
import { ExpandExtendedReadingModel } from './models/ExpandExtendedReadingModel.ts'
import { openMaterial } from './openMaterial.ts'
import { ChallengeBanner, TitleBar } from './widgets/ChallengeBanner.tsx'
import { DubAlbumRow } from './widgets/DubAlbumRow.tsx'
import { DubVideoGrid } from './widgets/DubVideoGrid.tsx'
import { ExtendedReadingCard } from './widgets/ExtendedReadingCard.tsx'
import { SectionTitle } from './widgets/SectionTitle.tsx'

/** The fourth tab: what there is to practise beyond the lessons. */
export class ExpandPage extends AppWidget {
  createState() {
    return new ExpandPageState()
  }
}

/** What the server calls the kinds of modules that the tab shows. */
const dubbing = 5
const extendedReading = 4

/** Below the status bar; the title bar has its full colour once the content has moved up so far. */
const fadeLength = 110

/** Null for a module without an id, which nothing can be asked for. */
function readModule(json: unknown): ExamModuleModel | null {
  const module = ExamModuleModel.fromJson(json)
  const { dubAlbumList, dubMaterialList } = asMap(asMap(json)?.dubModuleData) ?? {}
  const albums = readList(dubAlbumList, each => ExpandDubAlbumModel.fromJson(each))
  const materials = readList(dubMaterialList, each => ExpandDubVideoMaterialModel.fromJson(each))
  if (albums.length > 0) module.dubAlbumList = albums
  if (materials.length > 0) module.dubMaterialList = materials
  return module.id === null ? null : module
}

export class ExpandPageState extends VLRefresher(AppWidgetStateNetRequest)<ExpandPage> {
  override refreshController = new VLRefreshController({
    initialRefresh: true,
    onPosition: offset => this._followScroll(offset),
  })
  private readonly _headerOpacity = new BehaviorSubject(0)
  private readonly _dubPart = new LoadedPart(this, showLoading => this._innerRequestModules(showLoading))
  private readonly _readingPart = new LoadedPart(this, showLoading =>
    this._innerRequestDataOfReading(showLoading),
  )
  private _modules: ExamModuleModel[] = []
  private _readingModule: MainModuleModel | null = null
  private _readings: ExpandExtendedReadingModel[] = []
  private _traits = ''

  override initState(): void {
    super.initState()
    this._traits = UserData.traitsOf(UserData.loggedUserData)
  }

  protected override loadAgain(): void {
    void this._load()
  }

  override userDataChangedHandle(user: UserData | null): boolean {
    if (this._traits === UserData.traitsOf(user)) return true
    this._traits = UserData.traitsOf(user)
    dubModules.current = []
    for (const part of [this._dubPart, this._readingPart]) part.reset()
    this.setState(() => {
      this._modules = []
      this._readingModule = null
    })
    if (this.refreshController.refreshing.value) void this._load()
    else this.refreshController.requestRefresh()
    return false
  }

  private _followScroll(offset: number) {
    const length = ScreenMetrics.current.safeArea.top + ScaleEdgeInset.vlSetWidth(fadeLength)
    const opacity = Math.min(Math.max(0, offset / length), 1)
    if (opacity !== this._headerOpacity.value) this._headerOpacity.next(opacity)
  }

  vlOnRefreshWhenPullDown(controller: VLRefreshController): void {
    void this._load().then(() => controller.refreshCompleted())
  }

  /** The modules are those of a pupil. */
  private _load(): Promise<unknown> {
    return Promise.all([UserData.loggedUserData && this._dubPart.load(), this._readingPart.load()])
  }

  private async _ask(path: string, data: JsonMap, showLoading: boolean): Promise<unknown> {
    const body = { ...UserData.paramKeys(UserData.loggedUserData), ...data }
    const task = new VLDioRequestTask({ path, data: body, showLoading })
    return (await this.postTask(task, { returnSuccessOnly: true })).data
  }

  private async _innerRequestModules(showLoading: boolean) {
    const path = '/apiv2/student/module/getExtendMainByChannel'
    const data = await this._ask(path, { channelKey: 'channel-TUOZ' }, showLoading)
    return () => {
      this._modules = readList(data, readModule)
      dubModules.current = this._modules.filter(module => module.moduleContentType === dubbing)
      this._shareLock()
    }
  }

  private async _innerRequestDataOfReading(showLoading: boolean) {
    const data = asMap(await this._ask('/entrance/getExpandMain', {}, showLoading))
    return () => {
      const module = MainModuleModel.fromJson(data?.readExtend)
      if (!module) return
      const items = asMap(data?.readExtend)?.afterList
      this._readings = readList(items, each => ExpandExtendedReadingModel.fromJson(each))
      module.expandList = this._readings
      this._readingModule = module
      this._shareLock()
    }
  }

  /** Whether the texts are locked stands with the modules, whichever comes first. */
  private _shareLock() {
    const { lockStatus, free } =
      this._modules.find(module => module.moduleContentType === extendedReading) ?? {}
    if (!this._readingModule || lockStatus === undefined) return
    this._readingModule.isLock = lockStatus
    this._readingModule.free = free ? 1 : 0
  }

  private readonly _onTapPracticeOfDubVideo = () => {
    const videoId = dubChallengeBanner.current?.videoId
    if (!videoId) return this.toast('暂无活动信息')
    const material = new ExpandDubVideoMaterialModel(videoId, '趣味配音')
    void openMaterial(this.context, material, { locked: false })
  }

  private _sectionOf(module: ExamModuleModel): ReactNode {
    if (module.moduleContentType === dubbing) return this._dubSection(module)
    if (module.moduleContentType === extendedReading) return this._readingSection(module)
    return null
  }

  private _dubSection(module: ExamModuleModel): ReactNode {
    const { dubAlbumList: albums, dubMaterialList: materials } = module
    if (!albums && !materials) return null
    const isLocked = () => isDubbingLocked(module)
    const openCatalogue = () =>
      openScreen(this.context, async () => {
        const { ExpandDubVideoPage } = await import('./ExpandDubVideoPage.tsx')
        return new ExpandDubVideoPage(ModuleKey.dubPracticeNew, module, isLocked())
      })
    return (
      <section className={styles.section}>
        <SectionTitle title={module.name ?? '趣味配音'} onTapAll={() => void openCatalogue()} />
        {albums && <DubAlbumRow module={module} isLocked={isLocked} />}
        {materials && <DubVideoGrid materials={materials} isLocked={isLocked} />}
      </section>
    )
  }

  private _readingSection(module: ExamModuleModel): ReactNode {
    const { context, _readingModule: readingModule, _readings: expandList } = this
    if (!readingModule || expandList.length === 0) return null
    const host = VLMethodChannel.shared
    const read = (item: ExpandExtendedReadingModel) => {
      if (module.limitedByLockControlType(context)) return
      void host.practiceReadingExtend(readingModule, { item, expandList })
    }
    return (
      <section className={styles.section}>
        <SectionTitle
          title={module.name ?? '拓展阅读'}
          onTapAll={() => void host.practiceReadingExtend(readingModule)}
        />
        <div className={styles.readings}>
          {expandList.map(item => (
            <ExtendedReadingCard
              key={item.id}
              reading={item}
              onTap={() => read(item)}
              onLongPress={() => item.deleteCachedResource(context)}
            />
          ))}
        </div>
      </section>
    )
  }

  private _errorSection(part: LoadedPart, title: string): ReactNode {
    if (part.state !== 'error') return null
    const reload = () => void part.load({ fromError: true })
    return (
      <section className={styles.section}>
        <SectionTitle title={title} />
        {new PageErrorView(reload, { key: part.errorView }).toElement()}
      </section>
    )
  }

  override build(): ReactNode {
    return (
      <div className={styles.page}>
        {this.vlRefresher(this.widgetOfContent())}
        <TitleBar opacity={this._headerOpacity} />
      </div>
    )
  }

  override widgetOfContent(): ReactNode {
    return (
      <>
        <ChallengeBanner onTap={this._onTapPracticeOfDubVideo} />
        {!UserData.loggedUserData && (
          <section className={styles.section}>
            <EmptyView
              text="暂无内容"
              picture="assets/images/home/no_class.png"
              wayOn={{
                hint: '登录后，就能练习配音和阅读',
                button: '登录',
                onTap: () => this.showMessageOfNotLoggedIn(this.context),
              }}
            />
          </section>
        )}
        {this._errorSection(this._dubPart, '趣味配音')}
        {this._modules.map((module, index) => (
          <Fragment key={index}>{this._sectionOf(module)}</Fragment>
        ))}
        {this._errorSection(this._readingPart, '扩展阅读')}
      </>
    )
  }
}
