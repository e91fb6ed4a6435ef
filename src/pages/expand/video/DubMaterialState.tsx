import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import type { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { FilmPage } from './FilmPage.tsx'
import { FilmState } from './FilmState.ts'

/** Shows a film that can be dubbed, and opens what is needed for it. */
export abstract class DubMaterialState<W extends AppWidget> extends VLRefresher(FilmState)<W> {
  private loaded: ExpandDubVideoMaterialModel | null = null
  private _videoItem: VLPlayVideoItem | null = null
  private hasFailed = false

  /** What the opener knows of it: its id and its title are enough. */
  protected abstract get givenMaterial(): ExpandDubVideoMaterialModel
  /** Null when the server refuses it. */
  protected abstract fetchMaterial(materialId: string): Promise<ExpandDubVideoMaterialModel | null>
  protected abstract openRecording(material: ExpandDubVideoMaterialModel, film: VLPlayVideoItem): void

  protected get _videoMaterialDetail(): ExpandDubVideoMaterialModel {
    return this.loaded ?? this.givenMaterial
  }

  protected async _requestVideoMaterialDetail(): Promise<void> {
    try {
      const material = await this.fetchMaterial(this.givenMaterial.materialId)
      if (!this.mounted) return
      this.setState(() => {
        this.hasFailed = material === null
        this.loaded = material ?? this.loaded
      })
      if (material) void this.showMaterialFilm(material)
    } catch (error) {
      this.setState(() => {
        this.hasFailed = true
      })
      this.tellFailure(error)
    }
  }

  private async showMaterialFilm(material: ExpandDubVideoMaterialModel) {
    const path = await this.fetchFilm(material.videoUrl)
    if (!path || this.loaded !== material) return
    // A film that is there already goes on while the page is refreshed.
    const isShown = this._videoItem?.path === path && this._playerController && !this._videoError
    if (!isShown) await this.createPlayerController()
  }

  async createPlayerController(): Promise<void> {
    const item = await VLPlayVideoItem.auto(this._videoMaterialDetail.videoUrl, { allowFullScreen: false })
    if (!item || !this.mounted) return
    this._videoItem = item
    this.showFilm(item)
  }

  /** Phones with Android have few players for films: a covered page gives its own back. */
  override didDisappear(isPop: boolean): void {
    super.didDisappear(isPop)
    if (!isPop && !BuildConfig.isIOS) this.setState(() => this.releaseFilm())
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    const isGone = !this._playerController && this._videoItem
    if (!isPush && isGone && !this._videoError) void this.createPlayerController()
  }

  /** With the film on the phone. Whatever is missing the pupil is told. */
  protected async startDubbing(): Promise<void> {
    const { loaded: material } = this
    if (!material) {
      this.toast('素材还没有加载好，请稍候~')
      this.refreshController.requestRefresh()
      return
    }
    if (!VLString.isNotEmpty(material.backgroundAudioUrl)) return this.toast('背景音频异常！')
    const path = await GlobalLoading.during(this.fetchFilm(material.videoUrl, { closes: false }))
    if (!path || !this.mounted) return
    this.openRecording(material, new VLPlayVideoItem(path, 'file', { allowFullScreen: false }))
  }

  /** The page, with what stays below its content. */
  protected filmPage(footer: ReactNode): ReactNode {
    return (
      <FilmPage
        film={this._playerWidget?.toElement()}
        onRetry={this.hasFailed ? () => this.refreshController.requestRefresh() : null}
        onBack={this._isPlaying ? null : () => this.vlPop()}
        footer={footer}
      >
        {this.vlRefresher(this.widgetOfContent())}
      </FilmPage>
    )
  }
}
