import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { VLAudioItemChanged } from '@/common/tools/VLAudioItemChanged.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLCallback } from '@/plugins/base_kit/VLCallback.ts'
import type { AudioItemBar } from './AudioItemBar.ts'

/** Follows the sound of the bar, and moves it with the finger. How the bar looks is left to the class of the bar. */
export abstract class AudioItemBarState<W extends AudioItemBar = AudioItemBar> extends AppWidgetState<W> {
  private isDragging = false
  private chosen = 0
  private tapWhenStopped = false
  private readonly followTap = VLCallback.debounceCallback(() => {
    if (!this.mounted) return
    void (this.tapWhenStopped ? this.playOrPause() : this.dragEnd())
  })

  override initState(): void {
    super.initState()
    this.widget.barState = this
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(change => this.follow(change))
    this.vlAddStreamSubscription('audioItem', changes)
  }

  async playOrPause(): Promise<void> {
    const { audioItem, playerState } = this.widget
    if (playerState === 'playing') await VLAudioPlayer.pause()
    else if (audioItem && VLAudioPlayer.isPause && this.isLoaded) await this.resume()
    else if (audioItem) await this.widget.playAudioItem(audioItem)
  }

  override dispose(): void {
    if (this.widget.barState === this) this.widget.barState = null
    super.dispose()
  }

  /** From 0 to 1. */
  protected get progress(): number {
    const { position, duration, playerState } = this.widget
    if (position <= 0 || duration <= 0) return 0
    return playerState === 'completed' ? 1 : Math.min(position / duration, 1)
  }

  /** A sound that has begun shows at least one second. */
  protected timeText(time: number): string {
    return VLString.timeStringByDuration(time > 0 ? Math.max(time, 1000) : 0)
  }

  protected readonly dragStart = () => {
    this.isDragging = true
    void VLAudioPlayer.pause()
  }

  /** Also for a tap, which pauses what plays; what rests goes on from there. */
  protected readonly dragging = (progress: number) => {
    const { playerState, duration } = this.widget
    if (playerState === 'playing') {
      void VLAudioPlayer.pause()
      if (!this.isDragging) return
    }
    this.chosen = progress
    this.setState(() => {
      this.widget.position = duration * progress
    })
    if (this.isDragging) return
    this.tapWhenStopped = playerState === 'stopped'
    this.followTap()
  }

  protected readonly dragEnd = async () => {
    const { widget, chosen } = this
    const { audioItem } = widget
    try {
      await VLAudioPlayer.pause()
      if (!audioItem) return
      // A sound that failed is still the player's, but stopped.
      const isReady = this.isLoaded && widget.playerState !== 'stopped'
      if (!isReady && !(await widget.playAudioItem(audioItem))) return
      void VLAudioPlayer._getPlayerInstance().seek((audioItem.position ?? 0) + widget.duration * chosen)
      await this.resume()
    } finally {
      this.isDragging = false
    }
  }

  private resume(): Promise<void> {
    return VLAudioPlayer._getPlayerInstance().resume()
  }

  /** Whether the shared player holds the sound of this bar. */
  private get isLoaded(): boolean {
    const { audioItem } = this.widget
    return audioItem !== null && VLAudioPlayer.shared.currentItem?.url === audioItem.url
  }

  private follow({ item, type, value }: VLAudioItemChanged) {
    const { widget } = this
    const { audioItem } = widget
    if (!audioItem || item.itemKey === null || item.itemKey !== audioItem.itemKey) return
    const start = audioItem.position ?? 0
    if (type === 'Position' && !this.isDragging) {
      widget.position = Math.max(value - start, 0)
      widget.onPosition(widget.position)
    }
    if (type === 'PlayerState') widget.show(value)
    if (type === 'Duration') {
      widget.duration = audioItem.pauseTime === null ? value : audioItem.pauseTime - start
    }
    this.setState()
  }
}
