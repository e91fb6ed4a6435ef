import { sampleRate, speak } from './voice.ts'

/** A recording under way. */
export interface Recorder {
  /** How loud it is now, 0 to 100. */
  volume(): number
  stop(): Promise<AudioBuffer>
}

/** How long to wait for somebody to allow the microphone. */
const permissionTime = 1500

const toVolume = (samples: Float32Array) => {
  const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / Math.max(samples.length, 1)
  return Math.min(100, Math.round(Math.sqrt(power) * 300))
}

async function askForMicrophone(): Promise<MediaStream | null> {
  const asked = navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => null)
  const tired = new Promise<null>(resolve => setTimeout(() => resolve(null), permissionTime))
  const stream = await Promise.race([asked, tired])
  // Allowed too late: nothing must stay open.
  if (!stream) void asked?.then(late => close(late))
  return stream ?? null
}

const close = (stream: MediaStream | null) => {
  for (const track of stream?.getTracks() ?? []) track.stop()
}

function listen(stream: MediaStream): Recorder {
  const context = new AudioContext()
  const meter = new AnalyserNode(context)
  new MediaStreamAudioSourceNode(context, { mediaStream: stream }).connect(meter)
  const samples = new Float32Array(meter.fftSize)
  const parts: Blob[] = []
  const recorder = new MediaRecorder(stream)
  const stopped = new Promise(resolve => recorder.addEventListener('stop', resolve))
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data))
  recorder.start()
  return {
    volume() {
      meter.getFloatTimeDomainData(samples)
      return toVolume(samples)
    },
    async stop() {
      recorder.stop()
      await stopped
      close(stream)
      void context.close()
      const content = await new Blob(parts).arrayBuffer()
      return new OfflineAudioContext(1, 1, sampleRate).decodeAudioData(content)
    },
  }
}

function pretend(text: string): Recorder {
  const voice = speak(text)
  const startedAt = performance.now()
  const position = () => Math.round(((performance.now() - startedAt) * sampleRate) / 1000)
  return {
    volume: () => toVolume(voice.subarray(position(), position() + 800)),
    async stop() {
      const sound = new AudioBuffer({ length: Math.max(position(), 1), sampleRate })
      sound.copyToChannel(voice.subarray(0, sound.length), 0)
      return sound
    },
  }
}

/** Records the microphone, or a made-up voice reading the text where there is none. */
export async function record(text: string): Promise<Recorder> {
  const stream = await askForMicrophone()
  return stream ? listen(stream) : pretend(text)
}
