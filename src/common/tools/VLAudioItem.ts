import type { AudioSource } from '@/platform/AudioOutput.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { WordItem } from './WordItem.ts'

interface VLAudioItemOptions {
  /** Whether the address is a path of the phone; without it the address tells. */
  isLocal?: boolean | null
  /** By which a screen knows its own item among the changes of the player. */
  itemKey?: unknown
  /** Where playback starts, in milliseconds. */
  position?: number | null
  /** Where playback pauses by itself, in milliseconds. */
  pauseTime?: number | null
  wordItem?: WordItem | null
}

/** The sounds of the bundle, by the paths under which screens ask for them. */
const assets: Record<string, string> = {
  'audio/true.mp3': 'assets/sounds/audio/true.mp3',
  'audio/false.mp3': 'assets/sounds/audio/false.mp3',
}

/** One playable sound. */
export class VLAudioItem {
  url: string
  /** What the item was made with, by which the host knows its own copy. */
  readonly firstUrl: string
  source: AudioSource
  itemKey: unknown
  position: number | null
  pauseTime: number | null
  wordItem: WordItem | null
  /** The audio session that is asked of the host: "PlayAndRecord" or "Playback". */
  category = 'PlayAndRecord'
  playbackRate = 1
  lastDuration: number | null = null

  constructor(
    url: string | null | undefined,
    { isLocal, itemKey = null, position = null, pauseTime = null, wordItem = null }: VLAudioItemOptions = {},
  ) {
    const local = isLocal ?? VLAudioItem.isLocalURL(url)
    this.url = local ? (url ?? '') : (url ?? '').replaceAll(' ', '%20')
    this.firstUrl = this.url
    this.source = { kind: local ? 'file' : 'url', address: this.url }
    this.itemKey = itemKey
    this.position = position
    this.pauseTime = pauseTime
    this.wordItem = wordItem
  }

  static fromAsset(path: string): VLAudioItem {
    const item = new VLAudioItem(path)
    item.source = { kind: 'asset', address: assets[path] ?? path }
    return item
  }

  static isLocalURL(url: string | null | undefined): boolean {
    return VLString.isNotEmpty(url) && !url.toLowerCase().includes('http')
  }

  /** Plays the file of the host from now on. */
  useHostFile(path: string): void {
    this.url = path
    this.source = { kind: 'file', address: path }
  }

  toJson() {
    return { url: this.url, itemKey: this.itemKey }
  }
}
