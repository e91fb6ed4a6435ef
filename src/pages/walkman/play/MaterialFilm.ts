import { Subscription } from 'rxjs'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { LipSync } from '@/common/widgets/video/LipSync.ts'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { VLVideoPlayerController } from '@/common/widgets/video/VLVideoPlayerController.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'

/** The silent picture of a film. It goes with the sound, which the player plays of the same file. */
export class MaterialFilm {
  readonly item: VLPlayVideoItem
  readonly controller: VLVideoPlayerController
  private readonly sync: LipSync
  private readonly life = new Subscription()
  private isRunning = false
  private hasFailed = false
  private hasBroken = false

  constructor(
    private readonly player: MaterialPlayer,
    url: string,
    /** Hears of the first failure only. */
    private readonly onError: () => void,
  ) {
    this.item = new VLPlayVideoItem(url, 'network', { allowFullScreen: false })
    this.controller = this.item.playerController
    this.controller.audioSessionMode = 'Playback'
    void this.controller.setVolume(0)
    this.sync = new LipSync(this.controller)
    this.controller.addListener(this.watchErrors)
    player.addListener(this.follow)
    this.life.add(player.progress.subscribe(({ position }) => this.showPlace(position)))
    // A hidden page shows no films.
    this.life.add(AppLifecycle.changes.subscribe(() => this.run()))
    this.follow()
  }

  dispose(): void {
    this.controller.removeListener(this.watchErrors)
    this.player.removeListener(this.follow)
    this.life.unsubscribe()
    this.sync.stop()
    void this.controller.dispose()
  }

  private readonly watchErrors = () => {
    if (this.hasFailed || this.controller.value.errorDescription === null) return
    this.hasFailed = true
    this.onError()
  }

  private readonly follow = () => {
    const { player, sync, controller } = this
    const isPlaying = player.playerState === 'playing'
    sync.speed = player.playbackRate
    // Browsers load a file once for all its players: the next try of the sound would wait for the same dead line.
    if (this.hasBroken && !player.hasBroken) controller.letGo()
    this.hasBroken = player.hasBroken
    if (isPlaying === this.isRunning) return
    this.isRunning = isPlaying
    if (isPlaying) {
      this.run()
      return
    }
    sync.stop()
    void controller.pause()
  }

  private run() {
    if (!this.isRunning || AppLifecycle.state === 'paused') return
    this.sync.follow(() => VLAudioPlayer._getPlayerInstance().position)
    void this.controller.play()
  }

  /** While the sound rests, the picture shows where it will go on. */
  private showPlace(position: number) {
    if (!this.isRunning && !this.player.hasBroken) void this.controller.seekTo(position)
  }
}
