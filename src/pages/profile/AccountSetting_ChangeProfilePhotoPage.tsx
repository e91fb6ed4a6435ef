import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PagerTabs } from '@/common/base/PagerTabs.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import { TmdTabIndicator } from '@/common/widgets/TmdTabIndicator.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import styles from './AccountSetting_ChangeProfilePhotoPage.module.css'
import { AccountCache } from './cache/AccountCache.ts'

/** The photos that the pupil can have, in their groups. */
export class AccountSetting_ChangeProfilePhotoPage extends AppWidget {
  constructor(readonly user: UserData) {
    super()
  }

  createState() {
    return new AccountSetting_ChangeProfilePhotoPageState()
  }
}

interface PhotoAlbum {
  categoryName: string
  photos: readonly string[]
}

/** Up to the first entry that is none. */
function leading<T>(list: unknown, read: (entry: unknown) => T | null): T[] {
  const entries = (Array.isArray(list) ? list : []).map(read)
  const end = entries.indexOf(null)
  return entries.slice(0, end < 0 ? entries.length : end).filter(entry => entry !== null)
}

const readAlbums = (data: unknown): PhotoAlbum[] =>
  leading(asMap(data)?.allHeadPhoto, asMap).flatMap(({ categoryName, headPhotoList }) => {
    const photos = leading(headPhotoList, photo => (typeof photo === 'string' ? photo : null))
    const isNamed = typeof categoryName === 'string' && VLString.isNotEmpty(categoryName)
    return isNamed && photos.length > 0 ? [{ categoryName, photos }] : []
  })

class AccountSetting_ChangeProfilePhotoPageState extends AppWidgetStateNetRequest<AccountSetting_ChangeProfilePhotoPage> {
  protected override readonly pageName = PageName.changeHeadSculpture
  private _picked: string | null = null
  private _tabs: PagerTabs | null = null

  override initState(): void {
    super.initState()
    void this._load()
  }

  private readonly _load = async () => {
    try {
      const albums = await this._requestPhotos()
      if (this.mounted) this._setupsContentOfPickPhotos(albums)
    } catch (error) {
      this.tellFailure(error)
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  private async _requestPhotos(): Promise<PhotoAlbum[]> {
    const task = new VLDioRequestTask({
      path: '/apiv2/student/basicConfig/defaultHeadPhotoList',
      data: { studentId: this.widget.user.id },
    })
    const reply = await this.postTask(task)
    return reply.isSuccess ? readAlbums(reply.data) : []
  }

  private _setupsContentOfPickPhotos(albums: readonly PhotoAlbum[]) {
    this.setState(() => {
      this.loadDataStatus = albums.length > 0 ? 'success' : 'empty'
      this._tabs = new PagerTabs(
        albums.map(({ categoryName, photos }) => ({
          title: categoryName,
          view: () => <PhotoGrid photos={photos} onPick={this._pickPhoto} />,
        })),
      )
    })
  }

  private readonly _pickPhoto = (url: string) => {
    VLLog.printLog(`选中图片: ${url}`)
    this.setState(() => {
      this._picked = url
    })
  }

  private readonly _save = async () => {
    try {
      if (this._picked) await this._changeHeadPhoto(this._picked)
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private async _changeHeadPhoto(headPhoto: string) {
    const { id: studentId } = this.widget.user
    const data = { studentId, headPhoto }
    const path = '/apiv2/student/editBasicInfo'
    const reply = await this.postTask(new VLDioRequestTask({ path, data, outlivesScreen: true }))
    if (!reply.isSuccess) {
      if (!reply.note) this.toast('更改头像失败，请重试')
      return
    }
    const user = UserData.loggedUserData
    if (user?.id === studentId) {
      this.toast('更改头像成功')
      const changed = user.copyWith({ head: headPhoto })
      UserData.refreshLoggedUserData(changed)
      void changed.refreshCache()
    }
    AccountCache.shared
      .changeHead(studentId, headPhoto)
      .catch(error => VLLog.w('AccountCache', String(error)))
    this.vlPop()
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      titleText: '更换头像',
      onPressed: () => this.vlPop(),
    })
    const confirm = (
      <footer className={styles.footer}>
        <button
          type="button"
          className={this._picked ? undefined : styles.pale}
          onClick={() => void this._save()}
        >
          确定
        </button>
      </footer>
    )
    return (
      <PicturePage picture="assets/images/public/public_pageBG_white.png" appBar={appBar} bottomBar={confirm}>
        <div className={styles.page}>
          <div className={styles.photo}>
            <HeadPhoto url={this._picked ?? this.widget.user.head} />
          </div>
          <div className={styles.albums}>
            {this.widgetOfLoadDataStatus({ onTapTry: () => void this._load() })}
          </div>
        </div>
      </PicturePage>
    )
  }

  override widgetOfLoading(): ReactNode {
    return <p className={styles.note}>加载中...</p>
  }

  override widgetOfEmpty(): ReactNode {
    return <p className={styles.note}>暂无数据</p>
  }

  override widgetOfContent(): ReactNode {
    const scale = ScaleEdgeInset.vlSetWidth
    const indicator = (
      <TmdTabIndicator
        borderSide={{ color: 0xfff87858, width: scale(3) }}
        width={scale(20)}
        insets={ScaleEdgeInset.only({ bottom: 4 })}
      />
    )
    return (
      <>
        <div className={styles.tabs}>
          {this._tabs?.bar({ indicator, labelStyle: { fontSize: scale(18) } })}
        </div>
        <div className={styles.pages}>{this._tabs?.pages()}</div>
      </>
    )
  }
}

interface PhotoGridProps {
  photos: readonly string[]
  onPick: (url: string) => void
}

const PhotoGrid = ({ photos, onPick }: PhotoGridProps) => (
  <div className={styles.grid}>
    <ListView
      itemCount={photos.length}
      columns={3}
      gap={ScaleEdgeInset.vlSetWidth(18)}
      itemBuilder={index => {
        const url = photos[index]
        return (
          url !== undefined && (
            <button type="button" aria-label={`头像${index + 1}`} onClick={() => onPick(url)}>
              <HeadPhoto url={url} />
            </button>
          )
        )
      }}
    />
  </div>
)
