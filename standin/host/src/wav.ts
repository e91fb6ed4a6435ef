const headerSize = 44
const bytesPerSample = 2

/** A playable WAV file with samples of 16 bits. */
export function toWav(sound: AudioBuffer): Blob {
  const { numberOfChannels, sampleRate, length } = sound
  const frameSize = numberOfChannels * bytesPerSample
  const size = length * frameSize
  const bytes = new DataView(new ArrayBuffer(headerSize + size))
  const text = (at: number, letters: string) => {
    for (let index = 0; index < letters.length; index++) bytes.setUint8(at + index, letters.charCodeAt(index))
  }
  text(0, 'RIFF')
  bytes.setUint32(4, headerSize - 8 + size, true)
  text(8, 'WAVEfmt ')
  bytes.setUint32(16, 16, true)
  bytes.setUint16(20, 1, true)
  bytes.setUint16(22, numberOfChannels, true)
  bytes.setUint32(24, sampleRate, true)
  bytes.setUint32(28, sampleRate * frameSize, true)
  bytes.setUint16(32, frameSize, true)
  bytes.setUint16(34, bytesPerSample * 8, true)
  text(36, 'data')
  bytes.setUint32(40, size, true)
  for (let channel = 0; channel < numberOfChannels; channel++) {
    sound.getChannelData(channel).forEach((sample, index) => {
      const at = headerSize + index * frameSize + channel * bytesPerSample
      bytes.setInt16(at, Math.max(-1, Math.min(1, sample)) * 0x7fff, true)
    })
  }
  return new Blob([bytes], { type: 'audio/wav' })
}
