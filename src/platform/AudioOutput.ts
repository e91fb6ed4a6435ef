import { BehaviorSubject, Subject } from 'rxjs'
import { type OpenFile, openLocalFile } from './openLocalFile.ts'
import { seekMedia } from './seekMedia.ts'

export type PlayerState = 'playing' | 'paused' | 'stopped' | 'completed'

export interface AudioSource {
  /** A "file" is named by its path, an "asset" by its address in the bundle. */
  kind: 'url' | 'file' | 'asset'
  address: string
}

/** Why a sound did not start. */
export class AudioFailure extends Error {
  override readonly name = 'AudioFailure'

  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message)
  }
}

const unloadable = '音频加载失败，请检查网络后重试'

const positionStep = 100

const watchStep = 500
/** Milliseconds for which a sound that is to play may stand still while nothing of it comes. */
const patience = 10_000
/** At its beginning, or after a jump: browsers tell only of the first 32 kB, for which a slow line needs so long. */
const firstPatience = 20_000
/** After so many a tap asks anew for the rest of a sound. One that has yet to begin may only be slow. */
const shortPatience = 3000
/** Milliseconds that nobody hears. */
const inaudible = 20

const hasScheme = (address: string) => /^[a-z][a-z\d+.-]+:/i.test(address)

/** A recording may be given as a URL although it is a path of the phone. */
function open({ kind, address }: AudioSource): Promise<OpenFile> | OpenFile {
  if (kind === 'file') return openLocalFile(address)
  if (kind === 'url' && !hasScheme(address)) return openLocalFile(address.replaceAll('%20', ' '))
  return { url: address, close() {} }
}

/** One voice of the phone: plays one sound at a time. Times are milliseconds. */
export class AudioOutput {
  private readonly element = new Audio()
  private readonly states = new BehaviorSubject<PlayerState>('stopped')
  private readonly positions = new Subject<number>()
  private readonly durations = new Subject<number>()
  private readonly breaks = new Subject<string>()
  private ticking: ReturnType<typeof setInterval> | undefined
  private file: (OpenFile & AudioSource) | null = null
  private turn = 0
  private watching: ReturnType<typeof setInterval> | undefined
  private lastTime = 0
  private lastParts = ''
  /** For how many milliseconds it has stood still. Pauses, and the sleep of the phone, do not count. */
  private stillness = 0
  private isGivenUp = false
  /** Where a sound begins that is not known yet: in WebKit one that is moved before then stays silent for ever. */
  private beginning = 0

  readonly onPlayerStateChanged = this.states.asObservable()
  readonly onPositionChanged = this.positions.asObservable()
  readonly onDurationChanged = this.durations.asObservable()
  /** A sound that plays cannot go on, as without a network: why, for the pupil. */
  readonly onBroken = this.breaks.asObservable()

  constructor() {
    const { element } = this
    const tell = () => this.positions.next(this.position)
    element.addEventListener('playing', () => this.enter('playing'))
    // Also when the system takes the sound away, as for a phone call.
    element.addEventListener('pause', () => {
      if (this.state === 'playing' && !element.ended) this.enter('paused')
    })
    element.addEventListener('ended', () => {
      tell()
      this.enter('completed')
    })
    element.addEventListener('error', () => {
      if (this.state === 'playing') this.breaks.next(unloadable)
      this.breakOff()
    })
    element.addEventListener('progress', () => {
      this.stillness = 0
    })
    element.addEventListener('play', () => {
      clearInterval(this.watching)
      this.lastTime = element.currentTime
      this.watching = setInterval(() => this.watch(), watchStep)
    })
    element.addEventListener('loadedmetadata', () => {
      if (this.beginning > 0) element.currentTime = this.beginning / 1000
    })
    element.addEventListener('timeupdate', tell)
    element.addEventListener('durationchange', () => {
      if (Number.isFinite(element.duration)) this.durations.next(element.duration * 1000)
    })
    this.states.subscribe(state => {
      clearInterval(this.ticking)
      if (state === 'playing') this.ticking = setInterval(tell, positionStep)
    })
  }

  get state(): PlayerState {
    return this.states.value
  }

  get position(): number {
    return this.isKnown ? this.element.currentTime * 1000 : this.beginning
  }

  /** Starts the sound at the position. Rejects with an `AudioFailure`, but not when something else came between. */
  async play(source: AudioSource, position = 0): Promise<void> {
    this.turn += 1
    const { turn, element } = this
    const isOther = this.file?.address !== source.address || this.file.kind !== source.kind
    if (this.isStuck || isOther) {
      element.pause()
      const file = await open(source)
      if (turn !== this.turn) return file.close()
      this.file?.close()
      this.file = { ...source, ...file }
      element.src = file.url
      this.stillness = 0
    }
    void this.seek(position)
    await this.start()
  }

  /** A failure is told as that of a sound that plays. */
  async resume(): Promise<void> {
    try {
      if (this.file) await (this.isStuck ? this.play(this.file, this.position) : this.start())
    } catch (error) {
      this.breaks.next(error instanceof AudioFailure ? error.message : unloadable)
    }
  }

  async pause(): Promise<void> {
    this.turn += 1
    this.element.pause()
    if (this.state === 'playing') this.enter('paused')
  }

  /** The next `resume` begins at the start. */
  async stop(): Promise<void> {
    this.turn += 1
    this.enter('stopped')
    this.element.pause()
    void this.seek(0)
  }

  async seek(position: number): Promise<void> {
    this.beginning = position
    // Where a server knows no byte ranges, any jump leads to the beginning, also one to where the sound is.
    const isThere = Math.abs(this.position - position) < inaudible && !this.element.ended
    if (this.isKnown && !isThere) await seekMedia(this.element, position)
  }

  async setPlaybackRate(rate: number): Promise<void> {
    // The default holds for the sounds to come.
    this.element.defaultPlaybackRate = rate
    this.element.playbackRate = rate
  }

  /** Ends the sound and gives everything back. The object is of no use afterwards. */
  async release(): Promise<void> {
    await this.stop()
    this.element.removeAttribute('src')
    this.element.load()
    this.file?.close()
    this.file = null
    for (const stream of [this.states, this.positions, this.durations, this.breaks]) stream.complete()
  }

  /**
   * A line that has gone dead tells of no error. When nothing more comes, the sound fails as it does without a network.
   * Web views do not agree on what they tell of one that waits, nor tell always of what has come: only that it stands still
   * is certain.
   */
  private watch() {
    const { element } = this
    const { paused, ended, error, seeking, currentTime, buffered } = element
    if (paused || ended || error) return clearInterval(this.watching)
    const parts = String(Array.from({ length: buffered.length }, (_, index) => buffered.end(index)))
    const isElsewhere = !seeking && currentTime !== this.lastTime
    // WebKit does not always tell so after a jump.
    if (isElsewhere && currentTime > this.lastTime) this.enter('playing')
    this.stillness = isElsewhere || parts !== this.lastParts ? 0 : this.stillness + watchStep
    this.lastTime = currentTime
    this.lastParts = parts
    if (this.stillness < (this.isBegun ? patience : firstPatience)) return
    this.beginning = this.position
    this.isGivenUp = true
    element.src = ''
  }

  /** Only a new request brings the rest. */
  private get isStuck(): boolean {
    return Boolean(this.element.error) || (this.isBegun && this.stillness > shortPatience)
  }

  private get isBegun(): boolean {
    return this.isKnown && !this.element.seeking
  }

  private get isKnown(): boolean {
    return this.element.readyState > 0
  }

  /** The sound goes on later where it was. */
  private breakOff() {
    this.enter(this.position > 0 ? 'paused' : 'stopped')
  }

  private enter(state: PlayerState) {
    if (state !== this.state) this.states.next(state)
  }

  private async start() {
    const { element, turn } = this
    this.isGivenUp = false
    try {
      await element.play()
      if (turn === this.turn) this.enter('playing')
    } catch (error) {
      const name = this.isGivenUp ? 'timeout' : Object(error).name
      if (turn !== this.turn || name === 'AbortError') return
      this.breakOff()
      if (name === 'NotAllowedError') throw new AudioFailure(name, '系统未允许播放声音，请再点一次')
      throw new AudioFailure(String(element.error?.code ?? name), unloadable)
    }
  }
}
