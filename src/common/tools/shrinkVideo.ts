import {
  BlobSource,
  Conversion,
  Input,
  MP4,
  Mp4OutputFormat,
  Output,
  QTFF,
  Quality,
  StreamTarget,
  type StreamTargetChunk,
} from 'mediabunny'

interface ShrinkOptions {
  signal: AbortSignal
  /** From 0 to 100. */
  onProgress: (progress: number) => void
}

/** Of the shorter side, in pixels. */
const mostPixels = 720
const mostBitsPerSecond = 2_000_000
const framesPerSecond = 30
/** Bytes that are handed to the browser at once. Only these lie in the memory of the module. */
const pieceSize = 4 * 1024 * 1024

/** A file that is written in pieces, in any order. */
class GrowingFile {
  content = new Blob([])

  readonly stream = new WritableStream<StreamTargetChunk>({
    write: ({ data, position }) => {
      const { size } = this.content
      const gap = new Uint8Array(Math.max(0, position - size))
      const rest = this.content.slice(position + data.byteLength)
      this.content = new Blob([this.content.slice(0, position), gap, data, rest], { type: 'video/mp4' })
    },
  })
}

/** Null for a video that would come without its picture or its sound. */
async function prepare(input: Input, size: number, file: GrowingFile): Promise<Conversion | null> {
  const track = await input.getPrimaryVideoTrack()
  const seconds = await input.computeDuration()
  if (!track || !seconds) return null
  const { displayWidth, displayHeight } = track
  const scale = Math.min(1, mostPixels / Math.min(displayWidth, displayHeight))
  /** Encoders take even numbers only. */
  const scaled = (length: number) => Math.round((length * scale) / 2) * 2
  const target = new StreamTarget(file.stream, { chunked: true, chunkSize: pieceSize })
  const conversion = await Conversion.init({
    input,
    output: new Output({ format: new Mp4OutputFormat(), target }),
    tracks: 'primary',
    video: {
      codec: 'avc',
      width: scaled(displayWidth),
      height: scaled(displayHeight),
      fit: 'fill',
      frameRate: framesPerSecond,
      quality: new Quality({ bitrate: Math.min(mostBitsPerSecond, (size * 8) / seconds) }),
    },
    showWarnings: false,
  })
  const isWhole = conversion.discardedTracks.every(
    ({ track: { type } }) => type !== 'video' && type !== 'audio',
  )
  return conversion.isValid && isWhole ? conversion : null
}

/**
 * The video as a smaller MP4 with its sound. Null where the web view has no encoder for it, or cannot read it; a
 * video that breaks off rejects, as does one that is cancelled.
 */
export async function shrinkVideo(video: Blob, { signal, onProgress }: ShrinkOptions): Promise<Blob | null> {
  if (typeof VideoEncoder === 'undefined') return null
  const input = new Input({ source: new BlobSource(video), formats: [MP4, QTFF] })
  try {
    const file = new GrowingFile()
    const conversion = await prepare(input, video.size, file)
    signal.throwIfAborted()
    if (!conversion) return null
    signal.addEventListener('abort', () => void conversion.cancel(), { once: true })
    conversion.onProgress = progress => onProgress(progress * 100)
    await conversion.execute()
    return file.content
  } finally {
    input.dispose()
  }
}
