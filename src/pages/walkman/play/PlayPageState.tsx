import type { ReactNode } from 'react'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { H5URL } from '@/common/config/H5URL.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { VideoFullScreenAdvancePage } from '@/common/widgets/video/VideoFullScreenAdvancePage.tsx'
import { VLVideoPlayerWidget } from '@/common/widgets/video/VLVideoPlayerWidget.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { Route } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import type { ListenReadMaterialDetailsModel } from '../model/ListenReadMaterialDetailsModel.ts'
import { PlayTypeEnum } from '../model/PlayTypeEnum.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'
import type { WalkManPlayPag } from '../WalkManPlayPag.ts'
import { ListeningPlayButton } from './ControlCells.tsx'
import { MaterialFilm } from './MaterialFilm.ts'
import { MaterialText } from './MaterialText.tsx'
import { type MaterialMark, MaterialMarked, materialMarks } from './materialMarks.ts'
import { PlayControls } from './PlayControls.tsx'
import styles from './PlayPageState.module.css'
import { PlayTabs } from './PlayTabs.tsx'

export type PlayTab = '封面' | '文字' | '练习'

/** The page of a player. It shows what is heard, and takes what the pupil wants. */
export abstract class PlayPageState<
  P extends MaterialPlayer = MaterialPlayer,
> extends AppWidgetStateNetRequest<WalkManPlayPag> {
  protected currentTab: PlayTab = '封面'
  private _player: P | null = null
  private _hasLeft = false
  private _isFullScreen = false
  private _showTranslation = false
  private _film: MaterialFilm | null = null
  private _filmPage: Route | null = null
  private _material: ListenReadMaterialDetailsModel | null = null
  /** Null until the server has told. */
  private _marks: Record<MaterialMark, boolean | null> = { collected: null, liked: null }

  protected abstract createPlayer(): P
  protected abstract leavePlayer(): void
  protected abstract openPlayList(): void

  /** Homework has no other mode. */
  protected widgetOfPlayMode(): ReactNode {
    const { label } = PlayTypeEnum.cycle
    return (
      <ListeningPlayButton
        icon="assets/images/walkman/循环.png"
        name={label}
        enabled={false}
        onTap={() => {}}
      />
    )
  }

  /** Shown where the material has no picture. */
  protected get albumCover(): string | null {
    return null
  }

  /** Homework is listened to from its beginning to its end. */
  protected get canDrag(): boolean {
    return false
  }

  protected get tabs(): PlayTab[] {
    return this._material?.sections ? ['封面', '文字'] : ['封面']
  }

  protected widgetOfPractices(): ReactNode {
    return null
  }

  protected widgetOfPending(): ReactNode {
    return null
  }

  protected get player(): P {
    this._player ??= this.createPlayer()
    return this._player
  }

  override initState(): void {
    super.initState()
    this.player.addListener(this._update)
    this._update()
    // A film that fills the turned screen leaves this page drawn for that.
    this.vlAddStreamSubscription(
      'screen',
      ScreenMetrics.changes.subscribe(() => this.setState()),
    )
  }

  override dispose(): void {
    this.player.removeListener(this._update)
    this._film?.dispose()
    this._leavePlayer()
    super.dispose()
  }

  /** Before the page has moved out, after which the pupil may have opened another one. */
  override didDisappear(isPop: boolean): void {
    if (isPop) this._leavePlayer()
    super.didDisappear(isPop)
  }

  private _leavePlayer() {
    if (!this._hasLeft) this.leavePlayer()
    this._hasLeft = true
  }

  private readonly _update = () => {
    const { loadDataStatus, materialDetails, playerState } = this.player
    this.loadDataStatus = loadDataStatus
    if (materialDetails !== this._material) this._show(materialDetails)
    if (playerState === 'completed') this._closeFilm()
    this.setState()
  }

  private _closeFilm() {
    if (this._filmPage) this.context.navigator.removeRoute(this._filmPage)
  }

  private _show(material: ListenReadMaterialDetailsModel | null) {
    this._material = material
    if (!this.tabs.includes(this.currentTab)) {
      this.currentTab = '封面'
      this._isFullScreen = false
    }
    this._marks = { collected: null, liked: null }
    this._film?.dispose()
    this._film = null
    this._closeFilm()
    if (!material) return
    void this._check('collected', material)
    void this._check('liked', material)
    const { mediaType, mediaUrl } = material
    if (mediaType !== 'VIDEO' || !VLString.isNotEmpty(mediaUrl)) return
    this._film = new MaterialFilm(this.player, mediaUrl, () =>
      this.showMessageDialogSingle('播放失败，请重试'),
    )
  }

  private async _check(mark: MaterialMark, material: ListenReadMaterialDetailsModel) {
    try {
      const { data } = await this.postTask(materialMarks[mark].check(material), { returnSuccessOnly: true })
      if (material !== this._material || this._marks[mark] !== null || typeof data !== 'boolean') return
      this._setMark(mark, data)
    } catch (error) {
      this.printLog(String(error))
    }
  }

  private async _change(mark: MaterialMark) {
    const { _material: material } = this
    const isSet = !this._marks[mark]
    if (!material) return
    try {
      await this.postTask(materialMarks[mark].change(material, isSet), { returnSuccessOnly: true })
      EnentBusUtils.eventBus.fire(new MaterialMarked(mark, material.id, isSet))
      if (material === this._material) this._setMark(mark, isSet)
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private _setMark(mark: MaterialMark, isSet: boolean) {
    this.setState(() => {
      this._marks[mark] = isSet
    })
  }

  private _share({ id, title }: ListenReadMaterialDetailsModel) {
    const url = H5URL.getURL(H5URL.shareListenReadMaterialURL, { id: id ?? '' })
    ShareUtil.share(this.context, '我正在听这个音频，感觉还不错哟~', title ?? '', url)
  }

  protected _changeTab(tab: PlayTab): void {
    this.setState(() => {
      this.currentTab = tab
    })
  }

  private _setFullScreen(isFullScreen: boolean) {
    this.setState(() => {
      this._isFullScreen = isFullScreen
    })
  }

  private async _openFilm() {
    if (!this._film || this._filmPage) return
    const page = new VideoFullScreenAdvancePage(this._film.controller, {
      onTapControl: () => this.player.playOrPause(),
    })
    this._filmPage = page.vlPushedRoute
    await this.context.navigator.push(this._filmPage)
    this._filmPage = null
  }

  override build(): ReactNode {
    const { _material: material } = this
    const share = material && (
      <button type="button" aria-label="分享" className={styles.share} onClick={() => this._share(material)}>
        <img src="assets/images/walkman/去分享.png" alt="" />
      </button>
    )
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      backIcon: 'assets/images/public/icon_close_white.png',
      titleText: this.player.title,
      textColor: 0xffffffff,
      statusBarIconBrightness: 'light',
      actions: [share],
    })
    return (
      <Scaffold appBar={appBar} background={0xff0a111b} resizesForKeyboard={false}>
        {this.widgetOfLoadDataStatus({ onTapTry: () => this.player.retry() })}
      </Scaffold>
    )
  }

  widgetOfContent(): ReactNode {
    const { tabs, currentTab, _isFullScreen } = this
    return (
      <div className={styles.page}>
        {!_isFullScreen && tabs.length > 1 && (
          <PlayTabs tabs={tabs} current={currentTab} onTap={tab => this._changeTab(tab)} />
        )}
        <div className={styles.content}>
          {this._widgetOfCover()}
          {currentTab === '文字' && this._widgetOfText()}
          {currentTab === '练习' && this.widgetOfPractices()}
          {currentTab !== '练习' && !_isFullScreen && this.widgetOfPending()}
        </div>
        {!_isFullScreen && this._widgetOfControls()}
      </div>
    )
  }

  /** A film keeps its place while another tab is seen. */
  private _widgetOfCover(): ReactNode {
    const { _film: film, _material: material } = this
    const isSeen = this.currentTab === '封面'
    return (
      <div className={`${styles.cover} ${isSeen ? '' : styles.hidden}`} inert={!isSeen}>
        {film ? (
          this._widgetOfFilm(film)
        ) : (
          <div className={styles.picture}>{ImageUtils.fill(material?.coverPicture || this.albumCover)}</div>
        )}
      </div>
    )
  }

  private _widgetOfFilm({ item, controller }: MaterialFilm): ReactNode {
    const scale = ScaleEdgeInset.vlSetWidth
    const { width, height, safeArea } = ScreenMetrics.current
    const view = new VLVideoPlayerWidget(item, controller, {
      width: width - scale(40),
      maxHeight: height - safeArea.top - safeArea.bottom - scale(288),
    })
    return (
      <div className={styles.film}>
        {view.toElement()}
        <button type="button" aria-label="全屏" className={styles.wide} onClick={() => void this._openFilm()}>
          <img src="assets/images/walkman/全屏查看.png" alt="" />
        </button>
      </div>
    )
  }

  private _widgetOfText(): ReactNode {
    const { player, _material: material, _isFullScreen } = this
    return (
      material && (
        <>
          <MaterialText
            key={material.id}
            player={player}
            material={material}
            showTranslation={this._showTranslation}
            onTap={_isFullScreen ? null : () => this._setFullScreen(true)}
          />
          {_isFullScreen && (
            <button type="button" className={styles.small} onClick={() => this._setFullScreen(false)}>
              <img src="assets/images/walkman/关闭全屏.png" alt="" />
              关闭全屏
            </button>
          )}
        </>
      )
    )
  }

  private _widgetOfControls(): ReactNode {
    const { player, canDrag, _showTranslation, _marks } = this
    const flipTranslation = () =>
      this.setState(() => {
        this._showTranslation = !this._showTranslation
      })
    return (
      <PlayControls
        player={player}
        canDrag={canDrag}
        showTranslation={_showTranslation}
        isCollected={_marks.collected === true}
        isLiked={_marks.liked === true}
        onTranslation={flipTranslation}
        onCollect={() => void this._change('collected')}
        onLike={() => void this._change('liked')}
        onList={() => this.openPlayList()}
        playMode={this.widgetOfPlayMode()}
      />
    )
  }
}
