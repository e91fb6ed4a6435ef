import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { EventNotification } from '@/common/events/EventNotification.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { asMap } from '@/platform/json.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExpandDubWorksUpdatedEventNotification } from '../DubMyWorks/models/ExpandDubWorksUpdatedEventNotification.ts'
import { dubDestinations } from '../dubDestinations.ts'
import { isStillLocked } from '../dubModule.ts'
import type { ExpandDubAlbumModel } from '../models/ExpandDubAlbumModel.ts'
import type { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { requestMaterial } from '../requestMaterial.ts'
import { CollectIcon } from '../video/CollectIcon.tsx'
import { DubMaterialState } from '../video/DubMaterialState.tsx'
import { FilmFooter, FooterButton, FooterIcon } from '../video/FilmFooter.tsx'
import { ExpandDubVideoRecordingPage } from './ExpandDubVideoRecordingPage.tsx'
import { DubAlbumStrip } from './widgets/DubAlbumStrip.tsx'
import { DubMaterialIntroduction } from './widgets/DubMaterialIntroduction.tsx'
import { DubRanking } from './widgets/DubRanking.tsx'

interface DubDetailOptions {
  /** From which the page was opened. */
  dubAlbum?: ExpandDubAlbumModel | null
  /** The pupil may not dub it. */
  locked?: boolean
  /** The homework for which it is to be dubbed. */
  task?: TaskBadDetailsData | null
}

/** One video to dub: what it is about, and who has dubbed it best. */
export class ExpandDubVideoDetailPage extends AppWidget {
  readonly dubAlbum: ExpandDubAlbumModel | null
  private readonly _wasLocked: boolean
  readonly task: TaskBadDetailsData | null

  /** Of the material the id and the title are enough. */
  constructor(
    moduleKey: ModuleKey,
    readonly materialModel: ExpandDubVideoMaterialModel,
    { dubAlbum = null, locked = false, task = null }: DubDetailOptions = {},
  ) {
    super({ moduleKey })
    this.dubAlbum = dubAlbum
    this._wasLocked = locked
    this.task = task
  }

  get locked(): boolean {
    return isStillLocked(this._wasLocked)
  }

  override createState() {
    return new ExpandDubVideoDetailPageState()
  }
}

export class ExpandDubVideoDetailPageState extends DubMaterialState<ExpandDubVideoDetailPage> {
  protected override readonly pageName = PageName.dubDetail
  /** Null until the server was asked. */
  private _rankingList: ExpandDubWorksModel[] | null = null

  protected get givenMaterial(): ExpandDubVideoMaterialModel {
    return this.widget.materialModel
  }

  protected fetchMaterial(materialId: string) {
    return requestMaterial(this, materialId)
  }

  override initState(): void {
    super.initState()
    const { materialId } = this.widget.materialModel
    vlAddEventBusListen(this, EventNotification, 'DubVideo.WorksUpdate', event => {
      if (event instanceof ExpandDubWorksUpdatedEventNotification) this.takeLikes(event.worksModel)
      else if (event.name === 'DubVideo.PublishedWorks' && asMap(event.data)?.materialId === materialId) {
        this.loadAgain()
      }
    })
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController): Promise<void> {
    await this._requestVideoMaterialDetail()
    void this._loadDatasOfRankingList()
    controller.refreshCompleted()
  }

  /** Works come and go. */
  protected override loadAgain(): void {
    void this._loadDatasOfRankingList({ isOld: true })
  }

  /** One that was empty may have got its first work by now. */
  private async _loadDatasOfRankingList({ isOld = false } = {}) {
    if (isOld || !this._rankingList?.length) {
      const works = await this._requestRankingList(this._videoMaterialDetail.materialId)
      this._rankingList = works ?? this._rankingList ?? []
    }
    this.setState()
  }

  /** Null when it cannot be had. */
  private async _requestRankingList(materialId: string): Promise<ExpandDubWorksModel[] | null> {
    const path = '/apiv2/student/dubWorks/getRankingList'
    const data = { materialId, sortColumn: 'score' }
    try {
      const task = new VLDioRequestTask({ path, data, showLoading: !this._rankingList })
      const reply = await this.postTask(task)
      if (!reply.isSuccess || !Array.isArray(reply.data)) return null
      return reply.data.flatMap(each => ExpandDubWorksModel.fromJson(each) ?? [])
    } catch (error) {
      this.tellFailure(error)
      return null
    }
  }

  private takeLikes({ id, totalLikes }: ExpandDubWorksModel) {
    const shown = this._rankingList?.find(work => work.id === id)
    if (!shown) return
    this.setState(() => {
      shown.totalLikes = totalLikes
    })
  }

  private readonly share = () => {
    const { materialModel, dubAlbum } = this.widget
    const link = materialModel.shareURL(dubAlbum?.id, UserData.loggedUserData?.id)
    ShareUtil.share(this.context, '分享趣味配音素材', materialModel.title, link)
  }

  private readonly start = () => {
    const { locked, task } = this.widget
    if (locked) return
    if (task && !task.canRedo) return this.toast('当前作业不允许重复作答哦~')
    if (!this.isNotLoggedInAndShowMessage(this.context)) void this.startDubbing()
  }

  protected openRecording(material: ExpandDubVideoMaterialModel, film: VLPlayVideoItem): void {
    const { moduleKey, locked, task } = this.widget
    void new ExpandDubVideoRecordingPage(moduleKey, material, film, { locked, task }).beingPush(this.context)
  }

  private open(materialModel: ExpandDubVideoMaterialModel) {
    const { moduleKey, dubAlbum, locked } = this.widget
    if (materialModel.materialId === this.widget.materialModel.materialId) {
      return this.toast('该视频与当前视频为同一视频')
    }
    void new ExpandDubVideoDetailPage(moduleKey, materialModel, { dubAlbum, locked }).beingPush(this.context)
  }

  private openWork(work: ExpandDubWorksModel) {
    const { moduleKey, locked, task } = this.widget
    const isOfTask = task !== null && task.paperGroupId === work.materialId
    const shown = { moduleKey, work, locked, task: isOfTask ? task : null }
    void openScreen(this.context, dubDestinations.publishedWork(shown))
  }

  private _footerWidget(): ReactNode {
    const { materialModel, locked } = this.widget
    return (
      <FilmFooter>
        <CollectIcon page={this} given={materialModel} shown={() => this._videoMaterialDetail} />
        <FooterIcon icon="assets/images/public/icon_分享_black_01.png" label="分享" onTap={this.share} />
        <FooterButton text="开始配音" locked={locked} onTap={this.start} />
      </FilmFooter>
    )
  }

  override build(): ReactNode {
    return this.filmPage(this._footerWidget())
  }

  override widgetOfContent(): ReactNode {
    const { materials = null } = this.widget.dubAlbum ?? {}
    return (
      <>
        <DubMaterialIntroduction material={this._videoMaterialDetail} />
        {materials && materials.length > 0 && (
          <DubAlbumStrip
            materials={materials}
            onTapTitle={() => this.vlPop()}
            onTap={material => this.open(material)}
          />
        )}
        <DubRanking works={this._rankingList} onTap={work => this.openWork(work)} />
      </>
    )
  }
}
