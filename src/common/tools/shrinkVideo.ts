import {
  BlobSource,
  EncodedAudioPacketSource,
  EncodedPacket,
  EncodedPacketSink,
  EncodedVideoPacketSource,
  Input,
  type InputAudioTrack,
  type InputVideoTrack,
  MP4,
  Mp4OutputFormat,
  Output,
  QTFF,
  StreamTarget,
  type StreamTargetChunk,
  VideoSampleSink,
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
const keyFrameSeconds = 2
/** H.264, the better ones first. Not every phone encodes them all. */
const codecs = ['avc1.640028', 'avc1.4d0028', 'avc1.42e028']
/** More would only fill the memory. */
const mostWaitingFrames = 3
/** Bytes that are handed to the browser at once. */
const pieceSize = 4 * 1024 * 1024

/** A file that is written in pieces, in any order. The browser keeps it, and not the memory of the module. */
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

/** The encoder that makes a video of this size smaller; null when the web view has none. */
async function chooseEncoder(
  track: InputVideoTrack,
  bytesPerSecond: number,
): Promise<VideoEncoderConfig | null> {
  const [codedWidth, codedHeight] = await Promise.all([track.getCodedWidth(), track.getCodedHeight()])
  const scale = Math.min(1, mostPixels / Math.min(codedWidth, codedHeight))
  // Encoders take even numbers only.
  const scaled = (length: number) => Math.round((length * scale) / 2) * 2
  for (const codec of codecs) {
    const config: VideoEncoderConfig = {
      codec,
      // The encoder scales the frames by itself, which takes far less than to draw them anew.
      width: scaled(codedWidth),
      height: scaled(codedHeight),
      bitrate: Math.min(mostBitsPerSecond, bytesPerSecond * 8),
      framerate: framesPerSecond,
      avc: { format: 'avc' },
    }
    if ((await VideoEncoder.isConfigSupported(config)).supported) return config
  }
  return null
}

/** Copies the sound as it is, up to a time in seconds. */
async function soundCopier(track: InputAudioTrack, source: EncodedAudioPacketSource) {
  const decoderConfig = await track.getDecoderConfig()
  const packets = new EncodedPacketSink(track).packets()
  let next = await packets.next()
  return async (until: number) => {
    while (!next.done && next.value.timestamp <= until) {
      await source.add(next.value, decoderConfig ? { decoderConfig } : {})
      next = await packets.next()
    }
  }
}

/** Encodes the frames of a track one after another. `onFrame` hears the time of each, in seconds. */
async function encodeFrames(
  track: InputVideoTrack,
  config: VideoEncoderConfig,
  source: EncodedVideoPacketSource,
  onFrame: (time: number) => Promise<void>,
): Promise<void> {
  let written = Promise.resolve()
  let failure: unknown = null
  const encoder = new VideoEncoder({
    output: (chunk, meta) => {
      written = written.then(() => source.add(EncodedPacket.fromEncodedChunk(chunk), meta))
      written.catch(error => {
        failure ??= error
      })
    },
    error: error => {
      failure ??= error
    },
  })
  try {
    encoder.configure(config)
    let nextFrame = 0
    let nextKeyFrame = 0
    for await (const sample of new VideoSampleSink(track).samples()) {
      const { timestamp } = sample
      if (timestamp >= nextFrame) {
        const frame = sample.toVideoFrame()
        encoder.encode(frame, { keyFrame: timestamp >= nextKeyFrame })
        frame.close()
        // A little earlier, since times are rounded.
        nextFrame = timestamp + 0.9 / framesPerSecond
        if (timestamp >= nextKeyFrame) nextKeyFrame = timestamp + keyFrameSeconds
      }
      sample.close()
      await onFrame(timestamp)
      while (encoder.encodeQueueSize > mostWaitingFrames && !failure)
        await new Promise(resolve => setTimeout(resolve, 5))
      if (failure) throw failure
    }
    await encoder.flush()
    await written
    if (failure) throw failure
  } finally {
    if (encoder.state !== 'closed') encoder.close()
  }
}

async function convert(
  input: Input,
  size: number,
  { signal, onProgress }: ShrinkOptions,
): Promise<Blob | null> {
  const [video, audio, seconds] = await Promise.all([
    input.getPrimaryVideoTrack(),
    input.getPrimaryAudioTrack(),
    input.computeDuration(),
  ])
  const format = new Mp4OutputFormat()
  const soundCodec = (await audio?.getCodec()) ?? null
  const keepsSound = !audio || (soundCodec && format.getSupportedAudioCodecs().includes(soundCodec))
  if (!video || !seconds || !keepsSound || !(await video.canDecode())) return null
  const config = await chooseEncoder(video, size / seconds)
  if (!config) return null

  const file = new GrowingFile()
  const target = new StreamTarget(file.stream, { chunked: true, chunkSize: pieceSize })
  const output = new Output({ format, target })
  const pictures = new EncodedVideoPacketSource('avc')
  output.addVideoTrack(pictures, { rotation: await video.getRotation() })
  const sound = soundCodec && new EncodedAudioPacketSource(soundCodec)
  if (sound) output.addAudioTrack(sound)
  const copySound = audio && sound ? await soundCopier(audio, sound) : async () => {}
  await output.start()
  try {
    await encodeFrames(video, config, pictures, async time => {
      signal.throwIfAborted()
      onProgress(Math.min(100, (time / seconds) * 100))
      await copySound(time)
    })
    await copySound(Number.POSITIVE_INFINITY)
    await output.finalize()
    return file.content
  } catch (error) {
    await output.cancel()
    throw error
  }
}

/**
 * The video as a smaller MP4 with its sound. Null where the web view has no encoder for it, or cannot read it; a
 * video that breaks off rejects, as does one that is cancelled.
 */
export async function shrinkVideo(video: Blob, options: ShrinkOptions): Promise<Blob | null> {
  if (typeof VideoEncoder === 'undefined') return null
  const input = new Input({ source: new BlobSource(video), formats: [MP4, QTFF] })
  try {
    return await convert(input, video.size, options)
  } finally {
    input.dispose()
  }
}
