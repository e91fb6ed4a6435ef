import { BehaviorSubject, type Subscription } from 'rxjs'
import type { AppLoadDataStatus } from '@/common/base/AppLoadDataStatus.ts'
import { WalkManMaterialPlaySuccess } from '@/common/events/WalkManMaterialPlaySuccess.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { playSound } from '@/common/tools/playSound.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import type { VLAudioItemChanged } from '@/common/tools/VLAudioItemChanged.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import type { PlayerState } from '@/platform/AudioOutput.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { VLWidgetNetCancelToken } from '@/plugins/net/core/VLWidgetNetCancelToken.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ChangeNotifier } from '@/toolkit/ChangeNotifier.ts'
import type { ListenReadMaterialDetailsModel } from '../model/ListenReadMaterialDetailsModel.ts'
import { playedShare } from './playedShare.ts'
import { afterCurrent, createRateOptions, createTimerOptions, selectOption } from './playerOptions.ts'
import { SleepTimer } from './SleepTimer.ts'

const tell = (text: string) => void FlutterVLBaseMCPlugin.shared.toast(text)

/** Milliseconds. */
interface PlayProgress {
  position: number
  duration: number
}

const atStart: PlayProgress = { position: 0, duration: 0 }

/**
 * Plays listening materials one after another through the shared audio player. It tells its listeners of every change
 * but the progress, which has a stream of its own. While the next material loads, all that it shows is still of the
 * one before. An item is what the pupil chooses: an entry of an album, or homework.
 */
export abstract class MaterialPlayer<
  Item extends { readonly id: string | null } = { readonly id: string | null },
> extends VLWidgetNetCancelToken(ChangeNotifier) {
  readonly playbackRateOptions = createRateOptions()
  readonly regularTimeOptions = createTimerOptions()
  readonly progress = new BehaviorSubject(atStart)
  readonly sleepTimer = new SleepTimer(() => {
    this.pause()
    this.resetSleepTimer()
  })
  loadDataStatus: AppLoadDataStatus = 'loading'
  materialDetails: ListenReadMaterialDetailsModel | null = null
  playerState: PlayerState = 'stopped'
  playbackRate = 1
  /** Whether the pupil has ever chosen a speed. */
  playbackRateChanged = false
  /** What was loaded, by the ids of the items. */
  protected readonly materialDetailsCache = new Map<string, ListenReadMaterialDetailsModel>()
  protected readonly userId = UserData.loggedUserData?.id ?? null
  /** The sound has failed, until it is started again. */
  hasBroken = false
  /** Something of the material has been heard. */
  protected hasStarted = false
  protected audioItem: VLAudioItem | null = null
  private readonly subscription: Subscription
  private isLoading = false
  /** The sound has yet to begin, which takes as long as the network does. */
  private isStarting = false
  private isClosed = false
  /** False once the pupil or the timer has silenced a material that still loads. */
  private isWanted = false
  /** How often the shared player had been silenced when it was last wanted. */
  private silenced = 0
  /** What the pupil has chosen last, from the tap on. */
  protected wished: Item
  /** Of the latest load. One that is overtaken changes nothing. */
  private load = new AbortController()

  constructor(protected item: Item) {
    super()
    this.wished = item
    this.subscription = VLAudioPlayer.shared.onPlayerChanged.subscribe(change => this.onPlayerChanged(change))
  }

  abstract get title(): string
  /** Null for none. */
  protected abstract get nextItem(): Item | null
  protected abstract get previousItem(): Item | null
  protected abstract detailsRequest(item: Item): VLDioRequestTask
  /** Throws for what is no listening material. */
  protected abstract readDetails(data: unknown): ListenReadMaterialDetailsModel
  /** The material was heard to its end. */
  protected abstract onCompleted(): void

  /** Another material takes the place of the present one, whose progress can still be kept. */
  protected willLeaveMaterial(): void {}
  /** The material is there, but not heard yet. Answers whether it is to play. */
  protected async didLoadMaterial(): Promise<boolean> {
    return true
  }
  protected didStart(): void {}
  /** A material could not be loaded. */
  protected didFail(_error: unknown): void {}

  get canGoNext(): boolean {
    return this.nextItem !== null
  }

  get canGoPrevious(): boolean {
    return this.previousItem !== null
  }

  /** The next material or its sound is on its way, and plays as soon as it is there. */
  protected get isAboutToPlay(): boolean {
    return (this.isLoading || this.isStarting) && this.isWanted
  }

  get canSwitch(): boolean {
    return !this.isLoading
  }

  /** From 0 to 1. */
  get durationRate(): number {
    return playedShare({ ...this.progress.value, playerState: this.playerState })
  }

  /** The chosen option of the sleep timer. */
  get regularTimeType(): string {
    return this.regularTimeOptions.find(({ selected }) => selected)?.key ?? ''
  }

  next(): void {
    const { nextItem } = this
    if (this.canSwitch && nextItem) void this.open(nextItem)
  }

  previous(): void {
    const { previousItem } = this
    if (this.canSwitch && previousItem) void this.open(previousItem)
  }

  /** Loads an item and plays it. Of two the later one counts. */
  async open(item: Item, position = 0): Promise<void> {
    if (this.isClosed) return
    this.load.abort('cancel')
    this.load = new AbortController()
    const { signal } = this.load
    if (this.hasStarted) this.willLeaveMaterial()
    this.wished = item
    void VLAudioPlayer.pause()
    this.isLoading = true
    this.want()
    this.notifyListeners()
    const details = await this.detailsOf(item)
    if (signal.aborted) return
    this.isLoading = false
    this.item = item
    this.materialDetails = details
    this.reset()
    this.loadDataStatus = details ? 'success' : 'failure'
    const plays = details !== null && (await this.didLoadMaterial())
    if (signal.aborted) return
    // A sound tells its length only once it plays.
    if (!plays) this.progress.next({ position: 0, duration: (details?.duration ?? 0) * 1000 })
    this.notifyListeners()
    if (plays && this.isWanted && this.silenced === VLAudioPlayer.shared.silenced) this.start(position)
  }

  /** Loads once more what could not be loaded. */
  retry(): void {
    void this.open(this.item)
  }

  playOrPause(): void {
    if (this.playerState === 'playing') this.pause()
    else this.play()
  }

  /** Goes on where the sound has stopped, and begins anew after its end. */
  play(): void {
    if (this.isClosed) return
    if (this.isLoading) this.want()
    else if (!this.materialDetails) this.retry()
    else if (this.playerState !== 'playing') {
      this.start(this.playerState === 'completed' ? 0 : this.progress.value.position)
    }
  }

  private want() {
    this.isWanted = true
    this.silenced = VLAudioPlayer.shared.silenced
  }

  /** The sounds of other screens go on. */
  pause(): void {
    this.isWanted = false
    if (this.holdsPlayer) void VLAudioPlayer.pause()
  }

  skip(seconds: number): void {
    const { position, duration } = this.progress.value
    const target = Math.floor(position / 1000) + seconds
    // Some sounds tell their length only at their end.
    const end = Math.floor(duration / 1000) || Number.POSITIVE_INFINITY
    this.seek(Math.min(Math.max(target, 0), end) * 1000)
  }

  seek(position: number): void {
    this.progress.next({ ...this.progress.value, position })
    if (this.playerState === 'completed') this.changeState('paused')
    if (this.holdsPlayer) void VLAudioPlayer._getPlayerInstance().seek(position)
  }

  /** A paused sound goes on with the new speed. */
  setPlaybackRate(rate: number): void {
    if (rate === this.playbackRate) return
    this.useRate(rate)
    this.play()
    this.notifyListeners()
  }

  protected useRate(rate: number): void {
    this.playbackRate = rate
    this.playbackRateChanged = true
    selectOption(this.playbackRateOptions, ({ key }) => Number(key) === rate)
    if (this.audioItem) this.audioItem.playbackRate = rate
    if (this.holdsPlayer) void VLAudioPlayer._getPlayerInstance().setPlaybackRate(rate)
  }

  /** With an option other than the pupil's own minutes. */
  setSleepTimer({ key }: { key: string }): void {
    if (Number(key) > 0) this.sleepTimer.start(Number(key))
    else this.sleepTimer.stop()
    this.notifyListeners()
  }

  startSleepTimer(seconds: number): void {
    this.sleepTimer.start(seconds)
    this.notifyListeners()
  }

  /** Ends what loads and leaves the shared player to others. */
  close(): void {
    this.isClosed = true
    this.load.abort('cancel')
    this.subscription.unsubscribe()
    this.sleepTimer.stop()
  }

  /** Answers whether the pupil has chosen to stop after the material that has just ended. The choice holds once. */
  protected stopsAfterCurrent(): boolean {
    if (this.regularTimeType !== afterCurrent) return false
    this.resetSleepTimer()
    return true
  }

  protected start(position: number): void {
    const { materialDetails: details } = this
    if (!details) return
    const item = new VLAudioItem(details.mediaUrl, { itemKey: details.id ?? '', position })
    item.category = 'Playback'
    item.playbackRate = this.playbackRate
    this.audioItem = item
    this.isWanted = true
    this.progress.next({ ...this.progress.value, position })
    this.isStarting = true
    this.setBroken(false)
    const fail = (text: string) => {
      tell(text)
      if (item === this.audioItem) this.setBroken(true)
    }
    void playSound(item, ModuleKey.undefined, fail).finally(() => {
      if (item === this.audioItem) this.isStarting = false
    })
  }

  private setBroken(hasBroken: boolean) {
    if (hasBroken === this.hasBroken) return
    this.hasBroken = hasBroken
    this.notifyListeners()
  }

  /** Counts a play. Nothing waits for it. */
  protected async addPlayNum(onCounted: () => void = () => {}): Promise<void> {
    const path = '/apiv2/common/listenReadMaterial/addPlayNum'
    const data = { id: this.materialDetails?.id ?? null }
    try {
      const task = new VLDioRequestTask({ path, data, showLoading: false })
      await this.postTask(task, { returnSuccessOnly: true })
      onCounted()
    } catch (error) {
      VLLog.e('addPlayNum', String(error))
    }
  }

  private get holdsPlayer(): boolean {
    return this.audioItem !== null && VLAudioPlayer.shared.currentItem === this.audioItem
  }

  private async detailsOf(item: Item): Promise<ListenReadMaterialDetailsModel | null> {
    const key = item.id ?? ''
    try {
      const known = this.materialDetailsCache.get(key)
      if (known) return known
      const request = this.detailsRequest(item)
      request.cancelToken = this.load
      const details = this.readDetails((await this.postTask(request, { returnSuccessOnly: true })).data)
      this.materialDetailsCache.set(key, details)
      return details
    } catch (error) {
      VLLog.e('detailDeep', String(error))
      this.didFail(error)
      return null
    }
  }

  /** Takes another item for the present one. It loads when it is played. */
  protected choose(item: Item): void {
    this.item = item
    this.wished = item
    this.materialDetails = null
    this.reset()
    this.notifyListeners()
  }

  private reset() {
    this.hasStarted = false
    this.audioItem = null
    this.isStarting = false
    this.hasBroken = false
    this.playerState = 'stopped'
    this.progress.next(atStart)
  }

  private resetSleepTimer() {
    selectOption(this.regularTimeOptions, ({ key }) => key === '')
    this.notifyListeners()
  }

  private onPlayerChanged({ item, type, value }: VLAudioItemChanged) {
    if (item !== this.audioItem) return
    if (type === 'Position') this.progress.next({ ...this.progress.value, position: value })
    if (type === 'Duration') this.progress.next({ ...this.progress.value, duration: value })
    if (type === 'PlayerState') this.changeState(value)
    this.sleepTimer.check()
  }

  private changeState(state: PlayerState) {
    this.playerState = state
    if (state === 'playing' && !this.hasStarted) {
      this.hasStarted = true
      this.didStart()
    }
    if (state === 'playing') EnentBusUtils.eventBus.fire(new WalkManMaterialPlaySuccess())
    this.notifyListeners()
    if (state === 'completed' && !this.isLoading) this.onCompleted()
  }
}
