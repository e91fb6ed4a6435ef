import type { ReactNode } from 'react'
import { BehaviorSubject } from 'rxjs'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { WalkManMaterialPlaySuccess } from '@/common/events/WalkManMaterialPlaySuccess.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import type { VLAudioItemChanged } from '@/common/tools/VLAudioItemChanged.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import type { PlayerState } from '@/platform/AudioOutput.ts'
import { asMap } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WalkManCache } from '../model/cache/WalkManCache.ts'
import { WalkManPlayCache } from '../model/cache/WalkManPlayCache.ts'
import type { ListenReadMaterialList } from '../model/ListenReadMaterialList.ts'
import { PlayTypeEnum } from '../model/PlayTypeEnum.ts'
import { nextMaterial } from '../nextMaterial.ts'
import { openPlayPage, type PlayPageArguments } from '../openPlayPage.ts'
import { playedShare } from '../playedShare.ts'
import { SleepTimer } from '../SleepTimer.ts'

interface MiniPlayer extends AppWidget {
  /** What the player was left with. It is kept up to date and stored again when the view disappears. */
  readonly cache: WalkManCache
}

/** Between the end of a material and the next one. */
const breath = 300
/** The choice of the sleep timer that ends the listening with the current material. */
const afterCurrent = '0'

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time))

function itemOf({ id, mediaUrl }: ListenReadMaterialList): VLAudioItem {
  const item = new VLAudioItem(mediaUrl, { itemKey: id ?? '' })
  item.category = 'Playback'
  return item
}

/**
 * What the mini players have in common: they follow the shared audio player and go on through the album. One that
 * is covered by another screen leaves both to whoever is in view.
 */
export abstract class MiniPlayerState<W extends MiniPlayer = MiniPlayer> extends AppWidgetStateNetRequest<W> {
  protected playerState: PlayerState = 'paused'
  protected readonly progressController = new BehaviorSubject(0)
  /** Whether the pupil waits behind a loading layer for the address of a material. */
  protected abstract readonly waitsCovered: boolean
  private readonly userId = UserData.loggedUserData?.id ?? null
  private position = 0
  private duration = 0
  private continueAfterCurrent = true
  private isSeen = false
  /** Goes up with every start, so that one which is overtaken plays nothing. */
  private turn = 0
  private readonly sleepTimer = new SleepTimer(() => {
    this.continueAfterCurrent = false
    void VLAudioPlayer.pause()
  })

  protected get cache(): WalkManCache {
    return this.widget.cache
  }

  override initState(): void {
    super.initState()
    this.vlAddStreamSubscription(
      'player',
      VLAudioPlayer.shared.onPlayerChanged.subscribe(this._onPlayerChanged),
    )
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    this.isSeen = true
    this.sleepTimer.start(this.cache.regularTime)
    const item = this._heldItem
    if (item) {
      this.position = item.lastPosition ?? 0
      this.duration = item.lastDuration ?? 0
    }
    this._changeState(item ? VLAudioPlayer._getPlayerInstance().state : 'paused')
  }

  override didDisappear(isPop: boolean): void {
    this.isSeen = false
    this.cache.regularTime = this.sleepTimer.secondsLeft
    this.sleepTimer.stop()
    void WalkManCache.saveWalkManCache(this.userId, this.cache)
    super.didDisappear(isPop)
  }

  override dispose(): void {
    this.isSeen = false
    this.sleepTimer.stop()
    this.progressController.complete()
    super.dispose()
  }

  /** Nothing for a state that does not say what was playing. */
  override build(): ReactNode {
    const { albumDetailsModel, material } = this.cache
    return albumDetailsModel && material && this.widgetOfContent()
  }

  protected _openPlayPage(more: Partial<PlayPageArguments> = {}): void {
    const { albumDetailsModel, material, playbackRate, regularTimeType } = this.cache
    const regularTime = this.sleepTimer.secondsLeft
    const given = { albumDetailsModel, material, playbackRate, regularTime, regularTimeType }
    openPlayPage(this.context, { ...given, ...more })
  }

  /** What a tap on the play control does. */
  protected readonly _play = (): void => {
    if (this._heldItem && VLAudioPlayer.isPlaying) {
      void VLAudioPlayer.pause()
      return
    }
    this.continueAfterCurrent = true
    void this._start(this.playerState === 'completed' ? 0 : this.position)
  }

  protected _changeState(state: PlayerState): void {
    this.setState(() => {
      this.playerState = state
    })
    this.progressController.next(playedShare(this._progress))
  }

  /** The server has counted a play of the material. */
  protected didAddPlayNum(_material: ListenReadMaterialList): void {}

  /** The item of this view while the shared player holds it. */
  private get _heldItem(): VLAudioItem | null {
    const { currentItem } = VLAudioPlayer.shared
    return currentItem && this._isOwn(currentItem) ? currentItem : null
  }

  private get _progress() {
    const { position, duration, playerState } = this
    return { position, duration, playerState }
  }

  private _isOwn({ itemKey }: VLAudioItem): boolean {
    return itemKey !== null && itemKey === this.cache.playingAudioItem?.itemKey
  }

  private readonly _onPlayerChanged = ({ item, type, value }: VLAudioItemChanged) => {
    if (!this.isSeen || !this._isOwn(item)) return
    if (type === 'Position') this.position = value
    if (type === 'Duration') this.duration = value
    if (type === 'PlayerState') this._changeState(value)
    else this.progressController.next(playedShare(this._progress))
    if (value === 'completed') void this._onCompleted()
  }

  private async _onCompleted() {
    const { material, albumDetailsModel, playType } = this.cache
    if (!material) return
    await this._savePlayProgressCache(material)
    await this._addPlayNum(material)
    // The pupil may have moved on in the meantime.
    if (!this.isSeen || this.playerState !== 'completed' || !this.continueAfterCurrent) return
    if (this.cache.regularTimeType === afterCurrent) {
      this.cache.regularTimeType = ''
      return
    }
    const list = albumDetailsModel?.listenReadMaterialList ?? []
    const next = nextMaterial(list, material, playType ?? PlayTypeEnum.cycle)
    if (!next) return
    if (next.material !== material) this._choose(next.material)
    if (next.plays) await this._start(0, breath)
  }

  private _choose(material: ListenReadMaterialList) {
    this.cache.material = material
    this.cache.playingAudioItem = itemOf(material)
    this.position = 0
    this.duration = 0
    this._changeState('stopped')
  }

  /** Plays the current material from a place in it, in milliseconds. */
  private async _start(position: number, delay = 0) {
    this.turn += 1
    const { turn, cache } = this
    const { material } = cache
    if (!material) return
    const known = cache.playingAudioItem?.url ? cache.playingAudioItem : null
    if (!known && !(await this._getDetailDeep(material))) return
    if (delay > 0) await wait(delay)
    if (turn !== this.turn || !this.isSeen) return
    const item = known ?? itemOf(material)
    item.position = position
    cache.playingAudioItem = item
    await VLAudioPlayer._getPlayerInstance().setPlaybackRate(cache.playbackRate)
    await VLAudioPlayer.shared.play(item, { audioPlayErrorCallBack: text => this.toast(text) })
    if (known) EnentBusUtils.eventBus.fire(new WalkManMaterialPlaySuccess())
  }

  /** Fetches the address of the material's sound. */
  private async _getDetailDeep(material: ListenReadMaterialList): Promise<boolean> {
    const task = new VLDioRequestTask({
      path: '/apiv2/common/material/detailDeep',
      hostMode: 2,
      showLoading: this.waitsCovered,
      data: {
        materialTypeId: 'content.material.listenReadMaterial',
        t: { id: material.id, albumId: this.cache.albumDetailsModel?.id ?? null },
      },
    })
    try {
      const { data } = await this.postTask(task, { returnSuccessOnly: true })
      const url = asMap(data)?.mediaUrl
      material.mediaUrl = typeof url === 'string' ? url : null
      return true
    } catch (error) {
      VLLog.e('detailDeep', String(error))
      if (this.isSeen && !(error instanceof ApiError)) this.toast('网络开了小差~')
      return false
    }
  }

  private async _addPlayNum(material: ListenReadMaterialList) {
    const path = '/apiv2/common/listenReadMaterial/addPlayNum'
    const task = new VLDioRequestTask({ path, showLoading: false, data: { id: material.id } })
    try {
      await this.postTask(task, { returnSuccessOnly: true })
      this.didAddPlayNum(material)
    } catch (error) {
      VLLog.e('addPlayNum', String(error))
    }
  }

  private async _savePlayProgressCache({ id }: ListenReadMaterialList) {
    const { cache, userId } = this
    cache.walkManPlayCache ??= await WalkManPlayCache.queryPlayProgressCache(
      userId,
      cache.albumDetailsModel?.id ?? null,
    )
    const record = cache.walkManPlayCache
    if (!record) return
    record.materials = { ...record.materials, [id ?? '']: Math.trunc(playedShare(this._progress) * 100) }
    await WalkManPlayCache.savePlayProgressCache(userId, record)
  }
}
