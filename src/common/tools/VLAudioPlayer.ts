import { type Observable, Subject, Subscription, skip } from 'rxjs'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { AudioFailure, AudioOutput } from '@/platform/AudioOutput.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import { VLAudioItem } from './VLAudioItem.ts'
import type { Change, VLAudioItemChanged } from './VLAudioItemChanged.ts'
import type { WordItem } from './WordItem.ts'

type ErrorCallBack = (text: string) => void

const failedText = '播放失败，请重试'

function textOf(error: unknown): string {
  if (error instanceof AudioFailure) return error.message ? `${error.message}(${error.code})` : error.code
  return error instanceof Error ? error.message : String(error)
}

const deleteWord = (path: string) => void VLMethodChannel.shared.deleteWord(path)

/** The one player of all short sounds: what starts here stops what was playing elsewhere. */
export class VLAudioPlayer {
  static readonly shared = new VLAudioPlayer()

  currentItem: VLAudioItem | null = null
  /** Of the current item. */
  private onError: ErrorCallBack | undefined
  private output: AudioOutput | null = null
  private subscriptions: Subscription | null = null
  private readonly changes = new Subject<VLAudioItemChanged>()
  /** Goes up whenever somebody silences the player, so that a sound still on its way does not start. */
  silenced = 0
  /** The address of the sound that was asked for last. No other one starts. */
  private asked: string | null = null

  get streamControllerOfItemChanged(): Subject<VLAudioItemChanged> {
    this.follow()
    return this.changes
  }

  get onPlayerChanged(): Observable<VLAudioItemChanged> {
    return this.streamControllerOfItemChanged.asObservable()
  }

  /** The player itself, to resume, seek and set the speed of what plays. After a release it is another one. */
  static _getPlayerInstance(): AudioOutput {
    const { shared } = VLAudioPlayer
    shared.output ??= new AudioOutput()
    return shared.output
  }

  static get isPlaying(): boolean {
    return VLAudioPlayer.shared.output?.state === 'playing'
  }

  static get isPause(): boolean {
    return VLAudioPlayer.shared.output?.state === 'paused'
  }

  static async pause(): Promise<number> {
    const { shared } = VLAudioPlayer
    shared.silenced += 1
    await shared.output?.pause()
    return 1
  }

  static async stop(): Promise<number> {
    const { shared } = VLAudioPlayer
    // What is there to be listened to goes on later where it was.
    if (shared.currentItem?.category === 'Playback') return VLAudioPlayer.pause()
    shared.silenced += 1
    await shared.output?.stop()
    return 1
  }

  /** Gives the phone's player back. Whoever listens to the changes goes on hearing of later sounds. */
  static async release(): Promise<void> {
    const { shared } = VLAudioPlayer
    const { output } = shared
    shared.silenced += 1
    if (VLAudioPlayer.isPlaying) shared.tell({ type: 'PlayerState', value: 'stopped' })
    shared.subscriptions?.unsubscribe()
    shared.subscriptions = null
    shared.currentItem = null
    shared.output = null
    await output?.release()
  }

  /** Answers 1, or 0 when there is nothing to play. A sound that fails to start is told to the callback only. */
  async play(
    item: VLAudioItem,
    { audioPlayErrorCallBack: onError }: { audioPlayErrorCallBack?: ErrorCallBack | undefined } = {},
  ): Promise<number> {
    const { firstUrl, wordItem } = item
    this.asked = firstUrl
    const { silenced } = this
    const isOver = () => silenced !== this.silenced || firstUrl !== this.asked
    if (!VLString.isNotEmpty(firstUrl)) {
      void FlutterVLBaseMCPlugin.shared.toast('音频为空')
      return 0
    }
    if (wordItem && !(await this.findWordAudio(item, wordItem, onError))) {
      deleteWord(firstUrl)
      return 0
    }
    if (isOver()) return 1
    this.onError = onError
    const knownDuration = await this.makeCurrent(item)
    try {
      await VLMethodChannel.shared.audioSessionChangePlayMode(item.category)
      if (isOver() || this.currentItem !== item) return 1
      const output = VLAudioPlayer._getPlayerInstance()
      // The sound before may have had its own.
      void output.setPlaybackRate(item.playbackRate)
      await output.play(item.source, item.position ?? 0)
    } catch (error) {
      if (onError) this.tellFailure(item, textOf(error), onError)
    }
    if (knownDuration !== null) {
      setTimeout(() => this.changes.next({ item, type: 'Duration', value: knownDuration }), 100)
    }
    return 1
  }

  /** Answers how long the sound is, where the item before had the same one. */
  private async makeCurrent(item: VLAudioItem): Promise<number | null> {
    VLMethodChannel.shared.beforeNativePage = () => this.fallSilent()
    const output = VLAudioPlayer._getPlayerInstance()
    this.follow()
    const before = this.currentItem
    const knownDuration = before?.url === item.url ? before.lastDuration : null
    if (before && before.url !== item.url) await output.pause()
    item.lastDuration = knownDuration ?? item.lastDuration
    this.currentItem = item
    return knownDuration
  }

  private tellFailure({ firstUrl, wordItem }: VLAudioItem, text: string, onError: ErrorCallBack) {
    onError(text.length < 100 ? text : failedText)
    if (wordItem) deleteWord(firstUrl)
    VLLog.w('VLAudioPlayer', `VLAudioPlayer.onPlayerError: ${text}`)
  }

  playURL(url: string, errorCallback?: ErrorCallBack, isLocal?: boolean): Promise<number> {
    return this.play(new VLAudioItem(url, { isLocal: isLocal ?? null }), {
      audioPlayErrorCallBack: errorCallback,
    })
  }

  /** Takes the host's copy of the word's audio for the item. */
  private async findWordAudio(
    item: VLAudioItem,
    wordItem: WordItem,
    onError: ErrorCallBack | undefined,
  ): Promise<boolean> {
    const { data, error } = await VLMethodChannel.shared.getWordAudioPath(wordItem.toJson())
    if (!error && typeof data === 'string' && data !== '') {
      item.useHostFile(data)
      VLLog.d('VLAudioPlayer', `audioItem.url:${data}`)
      return true
    }
    onError?.(error?.message ?? '')
    this.tell({ type: 'PlayerError', value: error?.message ?? failedText })
    return false
  }

  /** A sound that is still on its way would begin over the native page. */
  private async fallSilent() {
    if (VLAudioPlayer.isPlaying) return VLAudioPlayer.release()
    this.hush()
    await VLAudioPlayer.pause()
  }

  /** Whoever leaves the app has heard enough, unless it is something to listen to. */
  private hush() {
    if (this.currentItem?.category === 'Playback') return
    const { isPlaying } = VLAudioPlayer
    // An album that still loads is to begin all the same.
    this.asked = null
    void this.output?.pause()
    // A sound that is still on its way has no state to change.
    if (!isPlaying) this.tell({ type: 'PlayerState', value: 'paused' })
  }

  /** Passes on what the phone's player tells, as news of the current item. */
  private follow() {
    if (this.subscriptions) return
    const output = VLAudioPlayer._getPlayerInstance()
    this.subscriptions = new Subscription()
    this.subscriptions.add(
      output.onPlayerStateChanged.pipe(skip(1)).subscribe(value => this.tell({ type: 'PlayerState', value })),
    )
    this.subscriptions.add(
      output.onPositionChanged.subscribe(value => {
        const item = this.currentItem
        if (!item) return
        this.changes.next({ item, type: 'Position', value })
        if (item.pauseTime !== null && value >= item.pauseTime && VLAudioPlayer.isPlaying) void output.pause()
      }),
    )
    this.subscriptions.add(
      output.onDurationChanged.subscribe(value => {
        if (this.currentItem) this.currentItem.lastDuration = value
        this.tell({ type: 'Duration', value })
      }),
    )
    this.subscriptions.add(
      AppLifecycle.changes.pipe(skip(1)).subscribe(state => state === 'paused' && this.hush()),
    )
    this.subscriptions.add(
      output.onBroken.subscribe(value => {
        this.tell({ type: 'PlayerError', value })
        if (this.currentItem && this.onError) this.tellFailure(this.currentItem, value, this.onError)
      }),
    )
  }

  private tell(change: Change) {
    if (this.currentItem) this.changes.next({ ...change, item: this.currentItem })
  }
}
