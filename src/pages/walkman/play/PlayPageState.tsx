import type { ReactNode } from 'react'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { H5URL } from '@/common/config/H5URL.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { VideoFullScreenAdvancePage } from '@/common/widgets/video/VideoFullScreenAdvancePage.tsx'
import { VLVideoPlayerWidget } from '@/common/widgets/video/VLVideoPlayerWidget.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { KeyValue } from '@/publicModel/KeyValue.ts'
import type { Route } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import type { ListenReadMaterialDetailsModel } from '../model/ListenReadMaterialDetailsModel.ts'
import { PlayTypeEnum } from '../model/PlayTypeEnum.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'
import { ownMinutes } from '../player/playerOptions.ts'
import type { WalkManPlayPag } from '../WalkManPlayPag.ts'
import { CustomRegularTimeWidget } from '../widget/CustomRegularTimeWidget.tsx'
import { PlaybackRateSetWidget } from '../widget/PlaybackRateSetWidget.tsx'
import { RegularTimeSetWidget } from '../widget/RegularTimeSetWidget.tsx'
import { ControlCell, PlayButton } from './ControlCells.tsx'
import { MaterialFilm } from './MaterialFilm.ts'
import { MaterialText } from './MaterialText.tsx'
import { type MaterialMark, materialMarks } from './materialMarks.ts'
import styles from './PlayPageState.module.css'
import { PlayProgressBar } from './PlayProgressBar.tsx'
import { PlayTabs } from './PlayTabs.tsx'
import { SleepTimeText } from './SleepTimeText.tsx'

export type PlayTab = '封面' | '文字' | '练习'

const longestSleep = 300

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
    return <PlayButton icon="assets/images/walkman/循环.png" name={label} enabled={false} onTap={() => {}} />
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
    const { loadDataStatus, materialDetails } = this.player
    this.loadDataStatus = loadDataStatus
    if (materialDetails !== this._material) this._show(materialDetails)
    this.setState()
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
    if (this._filmPage) this.context.navigator.removeRoute(this._filmPage)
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

  private readonly _share = () => {
    const { id = null, title = null } = this._material ?? {}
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
      closeAtEnd: true,
      onTapControl: () => this.player.playOrPause(),
    })
    this._filmPage = page.vlPushedRoute
    await this.context.navigator.push(this._filmPage)
    this._filmPage = null
  }

  private readonly _setPlaybackRate = () => {
    const { player } = this
    ChoiceDialog.showWidget(
      this.context,
      <PlaybackRateSetWidget
        options={player.playbackRateOptions}
        onSelected={({ key }) => player.setPlaybackRate(Number(key))}
      />,
    )
  }

  private readonly _setRegularTime = () => {
    const { player } = this
    ChoiceDialog.showWidget(
      this.context,
      <RegularTimeSetWidget
        options={player.regularTimeOptions}
        timer={player.sleepTimer}
        onSelected={option => void this._chooseTime(option)}
      />,
    )
  }

  private async _chooseTime(option: KeyValue<string>) {
    if (option.key !== ownMinutes) {
      this.player.setSleepTimer(option)
      return
    }
    const minutes = await CustomRegularTimeWidget.customRegularTime(this.context)
    if (minutes) this.player.startSleepTimer(Math.min(minutes, longestSleep) * 60)
  }

  override build(): ReactNode {
    const share = (
      <button type="button" aria-label="分享" className={styles.share} onClick={this._share}>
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
    const size = { width: '100%', height: '100%', fit: 'cover' } as const
    return (
      <div className={`${styles.cover} ${isSeen ? '' : styles.hidden}`} inert={!isSeen}>
        {film ? (
          this._widgetOfFilm(film)
        ) : (
          <div className={styles.picture}>
            {ImageUtils.setNetWorkImage(material?.coverPicture || this.albumCover, size)}
          </div>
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
    return (
      <footer className={styles.controls}>
        {this._widgetOfChoices()}
        <div className={styles.row}>
          <button
            type="button"
            aria-label="后退15秒"
            className={styles.skip}
            onClick={() => this.player.skip(-15)}
          >
            <img src="assets/images/walkman/减15秒.png" alt="" />
          </button>
          <PlayProgressBar player={this.player} canDrag={this.canDrag} />
          <button
            type="button"
            aria-label="前进15秒"
            className={styles.skip}
            onClick={() => this.player.skip(15)}
          >
            <img src="assets/images/walkman/加15秒.png" alt="" />
          </button>
        </div>
        {this._widgetOfPlayer()}
      </footer>
    )
  }

  private _widgetOfChoices(): ReactNode {
    const { player, _showTranslation, _marks } = this
    const { playbackRateChanged, playbackRateOptions, sleepTimer } = player
    const isTimed = sleepTimer.secondsLeft !== null
    const flipTranslation = () =>
      this.setState(() => {
        this._showTranslation = !this._showTranslation
      })
    return (
      <div className={styles.row}>
        <ControlCell
          icon={_showTranslation ? 'assets/images/walkman/关闭译文.png' : 'assets/images/walkman/译文.png'}
          onTap={flipTranslation}
        >
          {_showTranslation ? '关闭译文' : '显示译文'}
        </ControlCell>
        <ControlCell
          icon={isTimed ? 'assets/images/walkman/定时中.png' : 'assets/images/walkman/定时.png'}
          name="定时"
          onTap={this._setRegularTime}
        >
          {isTimed ? <SleepTimeText timer={sleepTimer} /> : '定时'}
        </ControlCell>
        <ControlCell
          icon={playbackRateChanged ? 'assets/images/walkman/倍速设置.png' : 'assets/images/walkman/倍速.png'}
          name="倍速"
          onTap={this._setPlaybackRate}
        >
          {playbackRateChanged ? playbackRateOptions.find(({ selected }) => selected)?.value : '倍速'}
        </ControlCell>
        <ControlCell
          icon={_marks.collected ? 'assets/images/walkman/收藏了.png' : 'assets/images/walkman/收藏.png'}
          isOn={_marks.collected === true}
          onTap={() => void this._change('collected')}
        >
          收藏
        </ControlCell>
        <ControlCell
          icon={_marks.liked ? 'assets/images/walkman/点赞了.png' : 'assets/images/walkman/点赞.png'}
          isOn={_marks.liked === true}
          onTap={() => void this._change('liked')}
        >
          点赞
        </ControlCell>
      </div>
    )
  }

  private _widgetOfPlayer(): ReactNode {
    const { player } = this
    const { canGoPrevious, canGoNext } = player
    const isPlaying = player.playerState === 'playing'
    return (
      <div className={styles.row}>
        <PlayButton icon="assets/images/walkman/列表.png" name="播放列表" onTap={() => this.openPlayList()} />
        <PlayButton
          icon={canGoPrevious ? 'assets/images/walkman/上一个.png' : 'assets/images/walkman/上一个_灰.png'}
          name="上一个"
          enabled={canGoPrevious}
          onTap={() => player.previous()}
        />
        <PlayButton
          icon={isPlaying ? 'assets/images/walkman/暂停.png' : 'assets/images/walkman/播放.png'}
          name={isPlaying ? '暂停' : '播放'}
          isLarge
          onTap={() => player.playOrPause()}
        />
        <PlayButton
          icon={canGoNext ? 'assets/images/walkman/下一个.png' : 'assets/images/walkman/下一个_灰.png'}
          name="下一个"
          enabled={canGoNext}
          onTap={() => player.next()}
        />
        {this.widgetOfPlayMode()}
      </div>
    )
  }
}
