import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExpandDubAlbumModel } from './models/ExpandDubAlbumModel.ts'
import { switchCollected } from './switchCollected.ts'
import { AlbumFrame } from './widgets/AlbumFrame.tsx'
import { DubAlbumHeader, DubAlbumIntroduction } from './widgets/DubAlbumHeader.tsx'
import { DubVideoGrid } from './widgets/DubVideoGrid.tsx'

/** One album: who made it, what it is about, and its videos. */
export class ExpandDubAlbumDetailPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly album: ExpandDubAlbumModel,
    /** The pupil may not dub. */
    readonly isLocked = false,
  ) {
    super({ moduleKey })
  }

  createState() {
    return new ExpandDubAlbumDetailPageState()
  }
}

export class ExpandDubAlbumDetailPageState extends VLRefresher(
  AppWidgetStateNetRequest,
)<ExpandDubAlbumDetailPage> {
  protected override readonly pageName = PageName.dubAlbum
  private _loaded: ExpandDubAlbumModel | null = null
  private _showsIntroduction = false

  private get _album(): ExpandDubAlbumModel {
    return this._loaded ?? this.widget.album
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await this._requestData()
    controller.refreshCompleted()
  }

  private async _requestData() {
    const studentId = UserData.loggedUserData?.id
    const data = { albumId: this.widget.album.id, ...(studentId ? { studentId } : {}) }
    const path = '/apiv2/student/album/getVideoAlbumDetail'
    try {
      const reply = await this.postTask(new VLDioRequestTask({ path, data }), { returnSuccessOnly: true })
      const album = ExpandDubAlbumModel.fromJson(reply.data)
      if (!album) throw new TypeError('The album cannot be read')
      this.setState(() => {
        this._loaded = album
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: Boolean(this._loaded ?? this.widget.album.materials) })
    }
  }

  private readonly _turn = () => {
    this.setState(() => {
      this._showsIntroduction = !this._showsIntroduction
    })
    ReportManager.getInstance().addPagePath(
      this._showsIntroduction ? PageName.dubAlbumDetail : PageName.dubAlbum,
    )
  }

  override build(): ReactNode {
    const { coverPicture, collectFlag } = this._album
    return (
      <AlbumFrame
        picture={coverPicture}
        isCollected={collectFlag === true}
        onCollect={() =>
          void switchCollected({ page: this, given: this.widget.album, shown: () => this._album })
        }
        onBack={() => this.vlPop()}
      >
        {this.vlRefresher(
          this.widgetOfLoadDataStatus({ onTapTry: () => this.refreshController.requestRefresh() }),
        )}
      </AlbumFrame>
    )
  }

  /** What the opener knows of the album shows at once. */
  override widgetOfLoading(): ReactNode {
    return this.widgetOfContent()
  }

  override widgetOfContent(): ReactNode {
    const { _album: album } = this
    if (this._showsIntroduction) return <DubAlbumIntroduction album={album} onTap={this._turn} />
    return (
      <>
        <DubAlbumHeader album={album} onTapIntroduction={this._turn} />
        <DubVideoGrid
          materials={album.materials ?? []}
          dubAlbum={album}
          isLocked={() => this.widget.isLocked}
        />
      </>
    )
  }
}
