import { uniqueId } from '../../uniqueId.ts'
import { type HostBridge, HostFailure } from './HostBridge.ts'
import { androidFolder, keepFile, readFile } from './phoneFiles.ts'
import { toWav } from './wav.ts'

interface Part {
  path: string
  /** Where the part belongs on the background track, in seconds. */
  sectionBeginTime: number
  sectionEndTime: number
}

const sampleRate = 22_050

async function load(bridge: HostBridge, path: string): Promise<AudioBuffer> {
  try {
    const file = await readFile(bridge, path)
    return await new OfflineAudioContext(1, 1, sampleRate).decodeAudioData(await file.arrayBuffer())
  } catch (error) {
    throw new HostFailure('audioClip', `No sound can be read from ${path}: ${error}`)
  }
}

/** Puts every recording at its own time onto the background track. */
function mix(background: AudioBuffer, parts: Part[], recordings: AudioBuffer[]): Promise<AudioBuffer> {
  const end = Math.max(background.duration, ...parts.map(part => part.sectionEndTime))
  const mixer = new OfflineAudioContext(1, Math.ceil(end * sampleRate), sampleRate)
  const play = (buffer: AudioBuffer, at: number, until: number) => {
    const source = new AudioBufferSourceNode(mixer, { buffer })
    source.connect(mixer.destination)
    source.start(at, 0, until - at)
  }
  play(background, 0, end)
  for (const [index, { sectionBeginTime, sectionEndTime }] of parts.entries()) {
    const recording = recordings[index]
    if (recording) play(recording, sectionBeginTime, sectionEndTime)
  }
  return mixer.startRendering()
}

/** Set by people who try out what a failure looks like. */
export const mixing = { fails: false }

/** Mixes recordings onto a background track, as dubbing needs it. */
export function serveMergeAudio(bridge: HostBridge): void {
  bridge.serve('velmoStudent.Method', {
    'audioClip.mergeAndStitching': async args => {
      if (mixing.fails) throw new HostFailure('audioClip', '音频合成失败')
      const { bgAudioPath, partAudioPaths } = Object(args)
      const parts: Part[] = JSON.parse(String(partAudioPaths))
      const background = await load(bridge, String(bgAudioPath))
      const recordings = await Promise.all(parts.map(({ path }) => load(bridge, path)))
      const path = `${androidFolder}/merged/${uniqueId()}.wav`
      await keepFile(path, toWav(await mix(background, parts, recordings)))
      return { data: path, error: null }
    },
  })
}
