import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { playSound } from '@/common/tools/playSound.ts'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { PlayerState } from '@/platform/AudioOutput.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { AudioItemBarState } from './AudioItemBarState.ts'

export interface AudioItemBarOptions extends AppWidgetOptions {
  audioItem?: VLAudioItem | null
}

/** A bar that plays one sound through the shared player. Its owner makes it once and keeps it. Times are milliseconds. */
export abstract class AudioItemBar extends AppWidget {
  audioItem: VLAudioItem | null
  /** From where the item starts. */
  position = 0
  duration = 0
  playerState: PlayerState = 'stopped'
  onPlayerState: ((state: PlayerState) => void) | null = null
  /** There while the bar is shown. */
  barState: AudioItemBarState | null = null

  constructor(
    /** Hears the position while the item plays. */
    readonly onPosition: (position: number) => void,
    { audioItem = null, ...options }: AudioItemBarOptions = {},
  ) {
    super(options)
    this.audioItem = audioItem
  }

  /** Answers whether the item plays. */
  async playAudioItem(item: VLAudioItem): Promise<boolean> {
    item.itemKey ??= `PlayerBarBrief${VLString.convertMD5(item.url)}`
    const { position, pauseTime } = item
    if (pauseTime !== null) this.duration = pauseTime - (position ?? 0)
    else if (item.url !== this.audioItem?.url) this.duration = 0
    this.position = 0
    this.audioItem = item
    // At once, so that the button answers also while the sound loads.
    this.show('playing')
    const result = await playSound(item, this.moduleKey, text => this.barState?.showMessageDialogSingle(text))
    const isPlaying = VLAudioPlayer.isPlaying && VLAudioPlayer.shared.currentItem === item
    if (result !== 1) this.audioItem = null
    VLLog.printLog(`play ${result === 1 ? 'success' : 'failed'} url: ${item.url} seek: ${position ?? 0}`)
    this.show(isPlaying ? 'playing' : 'stopped')
    return isPlaying
  }

  show(state: PlayerState): void {
    this.playerState = state
    this.onPlayerState?.(state)
    this.barState?.setState()
  }
}
