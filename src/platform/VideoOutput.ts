import { type OpenFile, openLocalFile } from './openLocalFile.ts'
import { isStream, needsStreamPlayer, playStream } from './playStream.ts'
import { seekMedia } from './seekMedia.ts'

export interface VideoSource {
  /** A "file" is named by its path, an "asset" by its address in the bundle. */
  kind: 'network' | 'file' | 'asset'
  address: string
}

export interface VideoValue {
  /** Size and duration are known. */
  isInitialized: boolean
  /** Also while it waits for the network. */
  isPlaying: boolean
  isBuffering: boolean
  /** Milliseconds, as is the duration. */
  position: number
  duration: number
  /** Width by height. */
  aspectRatio: number
  /** False once it has loaded with nothing but its sound: many web views cannot decode every kind of picture. */
  hasPicture: boolean
  errorDescription: string | null
}

const positionStep = 100
const events = [
  'loadedmetadata',
  'durationchange',
  'resize',
  'play',
  'playing',
  'pause',
  'waiting',
  'canplay',
  'seeking',
  'seeked',
  'timeupdate',
  'ended',
]

const milliseconds = (seconds: number) => (Number.isFinite(seconds) ? Math.round(seconds * 1000) : 0)

/** The order in which things stand on the page. */
const byPlace = (one: Node, other: Node) =>
  one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_PRECEDING ? 1 : -1

/** Plays one video. Of the places that ask for its picture the last on the page has it, so the uppermost screen. */
export class VideoOutput {
  private readonly element = document.createElement('video')
  private readonly listening = new AbortController()
  private places: HTMLElement[] = []
  private opening: Promise<void> | null = null
  private attempt = 0
  private opened: OpenFile['close'] = () => {}
  private endOfOpening = () => {}
  private failure: string | null = null
  /** Where the video is to begin once it has loaded. */
  private beginning = 0
  /** It is to play as soon as it can. */
  private isWanted = false
  private ticking: ReturnType<typeof setInterval> | undefined

  constructor(
    private readonly source: VideoSource,
    private readonly onChange: () => void,
  ) {
    const { element } = this
    const { signal } = this.listening
    element.playsInline = true
    element.preload = 'auto'
    for (const event of events) element.addEventListener(event, () => this.changed(), { signal })
    element.addEventListener('loadedmetadata', () => this.endOfOpening(), { signal })
    element.addEventListener('error', () => this.fail(String(element.error?.code)), { signal })
  }

  private get isDisposed(): boolean {
    return this.listening.signal.aborted
  }

  get value(): VideoValue {
    const { element, failure } = this
    const { readyState, ended, videoWidth, videoHeight } = element
    const duration = milliseconds(element.duration)
    const isPlaying = !failure && (this.isWanted || !(element.paused || ended))
    const isInitialized = readyState >= element.HAVE_METADATA
    const current = isInitialized ? milliseconds(element.currentTime) : this.beginning
    return {
      isInitialized,
      isPlaying,
      isBuffering: (isPlaying || element.seeking) && readyState < element.HAVE_FUTURE_DATA && !ended,
      position: ended ? duration : current,
      duration,
      aspectRatio: videoWidth && videoHeight ? videoWidth / videoHeight : 16 / 9,
      // The size of a stream in parts may come later than its length.
      hasPicture: !isInitialized || videoWidth > 0 || isStream(this.source.address),
      errorDescription: failure,
    }
  }

  /** Shows the picture in the place until the action that it gives is called; then the place before has it again. */
  show(place: HTMLElement): () => void {
    this.places = [...this.places, place].sort(byPlace)
    this.settle()
    return () => {
      this.places = this.places.filter(each => each !== place)
      this.settle()
    }
  }

  private settle() {
    const place = this.places.at(-1)
    if (!place) this.element.remove()
    // Moving it where it already is would stop it for a moment.
    else if (this.element.parentElement !== place) this.moveTo(place)
  }

  private moveTo(place: HTMLElement) {
    const { element } = this
    const isMoved = element.parentElement !== null
    place.append(element)
    // iPhones show a resting video black in its new place until it jumps, even to where it is.
    if (isMoved && element.paused && element.readyState >= element.HAVE_CURRENT_DATA)
      element.currentTime = Number(element.currentTime)
  }

  /** Loads the video, once. Rejects when that fails; after `dispose` it ends without a video. */
  async initialize(): Promise<void> {
    if (this.isDisposed) return
    this.opening ??= this.open()
    await this.opening
  }

  /** Loads a video that has failed or does not come afresh, and goes on where it was. */
  async retry(): Promise<void> {
    if (this.isDisposed) return
    const { isPlaying, position } = this.value
    this.isWanted ||= isPlaying
    this.beginning = position
    this.failure = null
    this.close()
    this.opening = this.open()
    this.changed()
    await this.seekTo(position)
    if (this.isWanted) await this.play()
  }

  /** Ends its requests. The next command asks for the video anew, and it goes on where it was. */
  letGo(): void {
    this.beginning = this.value.position
    this.close()
    this.opening = null
    this.changed()
  }

  /** A video that has ended starts again. Where the system refuses to play, it stays paused. */
  async play(): Promise<void> {
    this.isWanted = true
    this.changed()
    await this.initialize().catch(() => {})
    if (!this.isWanted || this.failure || this.isDisposed) return
    this.isWanted = false
    await this.element.play().catch(() => {})
    this.changed()
  }

  async pause(): Promise<void> {
    this.isWanted = false
    this.element.pause()
    this.changed()
  }

  async seekTo(position: number): Promise<void> {
    if (!this.value.isInitialized) this.beginning = position
    await this.initialize().catch(() => {})
    if (this.value.isInitialized) await seekMedia(this.element, position)
  }

  /** From 0 to 1. */
  async setVolume(volume: number): Promise<void> {
    this.element.volume = volume
    // Some phones know only their own volume, but every one can be silent.
    this.element.muted = volume === 0
  }

  async setPlaybackSpeed(speed: number): Promise<void> {
    this.element.defaultPlaybackRate = speed
    this.element.playbackRate = speed
  }

  /** Ends the video and gives everything back. */
  async dispose(): Promise<void> {
    this.listening.abort()
    this.isWanted = false
    clearInterval(this.ticking)
    this.close()
    this.element.remove()
    this.places = []
  }

  private async open(): Promise<void> {
    const { element, source, attempt } = this
    const isOver = () => attempt !== this.attempt
    const file = source.kind === 'file' ? await openLocalFile(source.address) : null
    if (isOver()) {
      file?.close()
      return
    }
    this.opened = () => file?.close()
    const address = file?.url ?? source.address
    const end = new Promise<void>(resolve => {
      this.endOfOpening = resolve
    })
    if (needsStreamPlayer(element, address)) await this.openStream(address, isOver)
    else element.src = address
    await end
    if (!isOver() && this.failure) throw new Error(this.failure)
  }

  private async openStream(address: string, isOver: () => boolean) {
    const fail = (reason: unknown) => {
      if (!isOver()) this.fail(String(reason))
    }
    try {
      const stop = await playStream(this.element, address, fail)
      if (isOver()) stop()
      else this.opened = stop
    } catch (error) {
      fail(error)
    }
  }

  private close() {
    this.attempt += 1
    this.endOfOpening()
    this.element.pause()
    this.opened()
    this.opened = () => {}
    this.element.removeAttribute('src')
    this.element.load()
  }

  private fail(reason: string) {
    this.isWanted ||= !this.element.paused
    this.failure = `视频加载失败，请检查网络后重试(${reason})`
    this.endOfOpening()
    this.changed()
  }

  private changed() {
    if (this.isDisposed) return
    const { isPlaying } = this.value
    if (!isPlaying) {
      clearInterval(this.ticking)
      this.ticking = undefined
    } else this.ticking ??= setInterval(this.onChange, positionStep)
    this.onChange()
  }
}
