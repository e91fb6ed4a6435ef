import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { H5URL } from '@/common/config/H5URL.ts'
import { WalkManAddSubscribeNum } from '@/common/events/WalkManAddSubscribeNum.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './AlbumDetailsPage.module.css'
import { subscribeRequest } from './albumRequests.ts'
import { ListeningAlbumHeader } from './details/ListeningAlbumHeader.tsx'
import { ListeningAlbumIntroduction } from './details/ListeningAlbumIntroduction.tsx'
import { followCounts } from './followCounts.ts'
import { AlbumDetailsModel } from './model/AlbumDetailsModel.ts'
import { openPlayPage } from './openPlayPage.ts'
import { BottomPlayWidget } from './widget/BottomPlayWidget.tsx'
import { PlayListWidget } from './widget/PlayListWidget.tsx'

/** An album with its materials. */
export class AlbumDetailsPage extends AppWidget {
  constructor(readonly albumId: string) {
    super()
  }

  createState() {
    return new _AlbumDetailsPageState()
  }
}

class _AlbumDetailsPageState extends AppWidgetStateNetRequest<AlbumDetailsPage> {
  private _albumDetailsModel: AlbumDetailsModel | null = null
  private isSubscribed = false

  override initState(): void {
    super.initState()
    void this._getDetailDeep()
    followCounts(this, id => {
      const album = this._albumDetailsModel
      return album?.id === id ? [album] : []
    })
  }

  private async _getDetailDeep() {
    const request = new VLDioRequestTask({
      path: '/apiv2/common/material/detailDeep',
      hostMode: 2,
      data: { materialTypeId: 'content.material.album', t: this.widget.albumId },
    })
    try {
      const subscribed = this._checkSubscribe()
      const { data } = await this.postTask(request, { returnSuccessOnly: true })
      const album = AlbumDetailsModel.fromJson(data)
      const isSubscribed = (await subscribed) ?? album.subscribeFlag ?? false
      this.setState(() => {
        this._albumDetailsModel = album
        this.isSubscribed = isSubscribed
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  /** Null when the server does not say. */
  private async _checkSubscribe(): Promise<boolean | null> {
    const userId = UserData.loggedUserData?.id ?? null
    const request = new VLDioRequestTask({
      path: '/apiv2/student/subscribe/checkSubscribe',
      showLoading: false,
      data: { userId, contentId: this.widget.albumId, contentType: 'ALBUM' },
    })
    const reply = await this.postTask(request, { returnSuccessOnly: true }).catch(() => null)
    return typeof reply?.data === 'boolean' ? reply.data : null
  }

  private async _operateSubscribe(album: AlbumDetailsModel) {
    const isSubscribed = !this.isSubscribed
    try {
      await this.postTask(subscribeRequest(album.id, isSubscribed), { returnSuccessOnly: true })
      this.setState(() => {
        this.isSubscribed = isSubscribed
      })
      EnentBusUtils.eventBus.fire(new WalkManAddSubscribeNum(isSubscribed ? 1 : -1, album.id ?? ''))
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private _share({ id, name }: AlbumDetailsModel) {
    const url = H5URL.getURL(H5URL.shareAlbumURL, { id: id ?? '' })
    ShareUtil.share(this.context, '我正在听这个专辑，感觉还不错哟~', name ?? '', url)
  }

  private _play(albumDetailsModel: AlbumDetailsModel, index: number) {
    const material = albumDetailsModel.listenReadMaterialList?.[index]
    if (material) void openPlayPage(this.context, { albumDetailsModel, material })
  }

  private _appBar(album: AlbumDetailsModel | null): ReactNode {
    const share = album && (
      <button type="button" aria-label="分享" className={styles.share} onClick={() => this._share(album)}>
        <img src="assets/images/walkman/去分享.png" alt="" />
      </button>
    )
    return AppBarUtils.buildCommonAppBar(this.context, {
      backIcon: 'assets/images/public/icon_back_white2.png',
      statusBarIconBrightness: 'light',
      actions: [share],
    })
  }

  override build(): ReactNode {
    const album = this._albumDetailsModel
    return (
      <Scaffold
        appBar={
          <>
            <div className={styles.ground}>
              {album && (
                <div className={styles.picture}>
                  {ImageUtils.fill(album.coverPicture, 'assets/images/ic_default_avatar.png')}
                </div>
              )}
            </div>
            {this._appBar(album)}
          </>
        }
        bottomBar={<div className={styles.bar}>{new BottomPlayWidget().toElement()}</div>}
        background={0xff000000}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._getDetailDeep() })}
      </Scaffold>
    )
  }

  override widgetOfContent(): ReactNode {
    const album = this._albumDetailsModel
    if (!album) return null
    const { id, introduction, listenReadMaterialList } = album
    const list = new PlayListWidget({
      materialList: listenReadMaterialList ?? [],
      albumId: id,
      callBack: index => this._play(album, index),
    })
    return (
      <div className={styles.content}>
        <ListeningAlbumHeader
          album={album}
          isSubscribed={this.isSubscribed}
          onSubscribe={() => void this._operateSubscribe(album)}
        />
        {introduction && <ListeningAlbumIntroduction text={introduction} />}
        <div className={styles.list}>{list.toElement()}</div>
      </div>
    )
  }
}
