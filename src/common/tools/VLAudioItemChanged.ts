import type { PlayerState } from '@/platform/AudioOutput.ts'
import type { VLAudioItem } from './VLAudioItem.ts'

/** What has changed, with its new value. Times are milliseconds, an error is its text. */
export type Change =
  | { type: 'PlayerState'; value: PlayerState }
  | { type: 'Position'; value: number }
  | { type: 'Duration'; value: number }
  | { type: 'PlayerError'; value: string }

export type VLAudioItemChangedType = Change['type']

/** News of the shared player about the item that was its current one. */
export type VLAudioItemChanged = Change & { item: VLAudioItem }
