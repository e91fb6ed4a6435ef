import { Subscription } from 'rxjs'
import { Destroy } from '@/common/events/Destroy.ts'
import { WalkManMaterialAddPlayNum } from '@/common/events/WalkManMaterialAddPlayNum.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { isKnownFailure } from '@/plugins/net/error/isKnownFailure.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import { AlbumDetailsModel } from '../model/AlbumDetailsModel.ts'
import { WalkManCache } from '../model/cache/WalkManCache.ts'
import { WalkManPlayCache } from '../model/cache/WalkManPlayCache.ts'
import { ListenReadMaterialDetailsModel } from '../model/ListenReadMaterialDetailsModel.ts'
import type { ListenReadMaterialList } from '../model/ListenReadMaterialList.ts'
import { PlayTypeEnum } from '../model/PlayTypeEnum.ts'
import { listening } from './listening.ts'
import { MaterialPlayer } from './MaterialPlayer.ts'

/** What the pupil wants to hear of an album. */
export interface AlbumChoice {
  albumDetailsModel: AlbumDetailsModel
  material: ListenReadMaterialList
  /** Whether the pupil finds the album again among those heard last. */
  cache?: boolean
}

const { cycle, random, single } = PlayTypeEnum
const modeAfter = new Map([
  [cycle, random],
  [random, single],
  [single, cycle],
])

/**
 * Plays an album. It goes on after its page has closed, whichever screen the pupil opens: the mini players show it, and
 * the page takes it over again.
 */
export class AlbumPlayer extends MaterialPlayer<ListenReadMaterialList> {
  playType = cycle
  /** Its page is open, where the pupil waits for what loads. */
  isAttended = true
  albumDetailsModel: AlbumDetailsModel
  private readonly isRemembered: boolean
  /** Null for an album that is none of the server's, such as the pupil's collection. */
  private readonly walkManPlayCache: Promise<WalkManPlayCache | null>
  private readonly restored: Promise<void>
  private readonly life = new Subscription()
  /** Anything of the album has been heard. */
  private isHeard = false

  /** Plays what the pupil has chosen. An album that plays already keeps its speed, its mode and its sleep timer. */
  static listenTo(choice: AlbumChoice): AlbumPlayer {
    const { player } = listening
    // A material goes on where it is, also when it is in several albums.
    const isHeard = player?.material.id === choice.material.id && player?.playerState !== 'completed'
    const position = isHeard ? player?.progress.value.position : 0
    if (player?.isOf(choice.albumDetailsModel)) {
      // The entries may stand in another order by now.
      player.albumDetailsModel = choice.albumDetailsModel
      player.isAttended = true
      if (player.wished.id === choice.material.id) player.play()
      else void player.open(choice.material, position)
      return player
    }
    player?.end()
    listening.player = new AlbumPlayer(choice)
    void listening.player.open(choice.material, position)
    return listening.player
  }

  private constructor({ albumDetailsModel, material, cache = true }: AlbumChoice) {
    super(material)
    const { userId } = this
    this.albumDetailsModel = albumDetailsModel
    this.isRemembered = cache
    this.walkManPlayCache = this.findProgress().catch(() => null)
    this.restored = this.restore().catch(() => {})
    this.life.add(EnentBusUtils.eventBus.on(Destroy).subscribe(() => this.end()))
    this.life.add(
      UserContext.shared.onUserDataChanged.subscribe(user => {
        if (user && user.id !== userId) this.end()
      }),
    )
    this.life.add(
      AppLifecycle.changes.subscribe(state => {
        if (state === 'paused') this.save()
      }),
    )
  }

  get material(): ListenReadMaterialList {
    return this.item
  }

  get title(): string {
    return this.material.title ?? ''
  }

  /** It plays, or is about to go on with another material. */
  get isGoingOn(): boolean {
    return this.playerState === 'playing' || (this.isHeard && this.isAboutToPlay)
  }

  protected get nextItem(): ListenReadMaterialList | null {
    return this.neighbour(1)
  }

  protected get previousItem(): ListenReadMaterialList | null {
    return this.neighbour(-1)
  }

  changePlayType(): void {
    this.playType = modeAfter.get(this.playType) ?? cycle
    this.notifyListeners()
  }

  /** Its page has closed. Whoever has paused it first wants to hear no more. */
  leavePage(): void {
    this.isAttended = false
    if (this.isGoingOn) this.save()
    else this.end()
  }

  /** Falls silent for good. */
  end(): void {
    this.save()
    this.pause()
    this.close()
    this.life.unsubscribe()
    if (listening.player === this) listening.player = null
    if (!VLAudioPlayer.isPlaying) void VLAudioPlayer.release()
    this.notifyListeners()
  }

  /** Keeps on the phone what is heard and how far. */
  private save() {
    if (!this.isHeard) return
    const { albumDetailsModel, material, userId, playType, playbackRate, regularTimeType } = this
    const album = Object.assign(new AlbumDetailsModel(), albumDetailsModel, { material })
    if (this.isRemembered) AlbumDetailsModel.saveListeningCache(userId, album).catch(() => {})
    void this.savePlayProgress()
    void this.walkManPlayCache.then(walkManPlayCache => {
      const state = {
        playingAudioItem: this.audioItem,
        albumDetailsModel: album,
        material,
        walkManPlayCache,
        playType,
        playbackRate,
        regularTime: this.sleepTimer.secondsLeft,
        regularTimeType,
      }
      return WalkManCache.saveWalkManCache(userId, Object.assign(new WalkManCache(), state))
    })
  }

  protected detailsRequest({ id }: ListenReadMaterialList): VLDioRequestTask {
    return new VLDioRequestTask({
      path: '/apiv2/common/material/detailDeep',
      hostMode: 2,
      showLoading: this.isAttended,
      data: {
        materialTypeId: 'content.material.listenReadMaterial',
        t: { id, albumId: this.albumDetailsModel.id },
      },
    })
  }

  protected readDetails(data: unknown): ListenReadMaterialDetailsModel {
    return ListenReadMaterialDetailsModel.fromJson(data)
  }

  protected override async didLoadMaterial(): Promise<boolean> {
    await this.restored
    return true
  }

  protected override didStart(): void {
    this.isHeard = true
    this.save()
  }

  /** The page shows it. Who has another one open hears of it. */
  protected override didFail(error: unknown): void {
    if (this.isAttended || isKnownFailure(error)) return
    void FlutterVLBaseMCPlugin.shared.toast('网络开了小差~')
  }

  protected override willLeaveMaterial(): void {
    if (this.playerState !== 'completed') void this.savePlayProgress()
  }

  protected onCompleted(): void {
    void this.savePlayProgress()
    this.countPlay()
    if (this.stopsAfterCurrent()) return
    const { nextItem } = this
    if (this.playType === single) this.start(0)
    else if (nextItem) void this.open(nextItem)
    else if (!this.isAttended) this.rewind()
  }

  /** A mini player is ready to begin the album anew. */
  private rewind() {
    const [first] = this.albumDetailsModel.listenReadMaterialList ?? []
    if (first) this.choose(first)
  }

  /** The pupil's own albums have no id. */
  private isOf(album: AlbumDetailsModel): boolean {
    const { id, name } = this.albumDetailsModel
    return album.id === id && (id !== null || album.name === name)
  }

  private neighbour(step: 1 | -1): ListenReadMaterialList | null {
    const list = this.albumDetailsModel.listenReadMaterialList ?? []
    const index = list.findIndex(({ id }) => id === this.material.id)
    const next = this.playType === random ? StringUtils.getRandom(list.length, index) : index + step
    return list[next] ?? null
  }

  private countPlay() {
    const { material, albumDetailsModel } = this
    void this.addPlayNum(() => {
      material.playNum = (material.playNum ?? 0) + 1
      const { playNum, id } = material
      EnentBusUtils.eventBus.fire(
        new WalkManMaterialAddPlayNum(playNum, id ?? '', albumDetailsModel.id ?? ''),
      )
    })
  }

  private async findProgress() {
    const { id } = this.albumDetailsModel
    if (id === null) return null
    return (await WalkManPlayCache.queryPlayProgressCache(this.userId, id)) ?? new WalkManPlayCache(id)
  }

  /** Of a material that did not come, or only begins anew, what is known stays. */
  private async savePlayProgress() {
    const { material, userId, hasStarted } = this
    if (!hasStarted) return
    const percent = Math.trunc(this.durationRate * 100)
    const record = await this.walkManPlayCache
    if (!record) return
    const id = material.id ?? ''
    record.materials = { ...record.materials, [id]: percent || (record.materials?.[id] ?? 0) }
    await WalkManPlayCache.savePlayProgressCache(userId, record)
  }

  /** The album goes on as the pupil has left it. */
  private async restore() {
    const left = await WalkManCache.queryWalkManCache(this.userId)
    const { id } = this.albumDetailsModel
    if (!left || id === null || left.albumDetailsModel?.id !== id) return
    this.playType = left.playType ?? cycle
    if (left.playbackRate !== this.playbackRate) this.useRate(left.playbackRate)
  }
}
