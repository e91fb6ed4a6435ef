import { phonesOf } from './phones.ts'

export const sampleRate = 16_000

/** The two strongest frequencies of each vowel, in hertz. */
const vowels: Record<string, [number, number]> = {
  iy: [300, 2300],
  ih: [400, 2000],
  eh: [550, 1800],
  ey: [480, 2000],
  ae: [700, 1700],
  ah: [640, 1200],
  ax: [500, 1500],
  aa: [730, 1100],
  ay: [700, 1500],
  er: [490, 1350],
  oo: [600, 900],
  ao: [570, 850],
  ow: [500, 900],
  oy: [500, 1100],
  aw: [680, 1100],
  uw: [320, 900],
  uh: [440, 1020],
}

const vowelTime = 0.14
const consonantTime = 0.06
const pause = 0.07
const pitch = 210

/** Speaks a text in a simple made-up voice, for a computer without a microphone. */
export function speak(text: string): Float32Array<ArrayBuffer> {
  const sounds = text.split(/\s+/).flatMap(word => [...phonesOf(word), ''])
  const parts = sounds.map(code => (code === '' ? new Float32Array(pause * sampleRate) : utter(code)))
  const samples = new Float32Array(parts.reduce((sum, part) => sum + part.length, 0))
  let at = 0
  for (const part of parts) {
    samples.set(part, at)
    at += part.length
  }
  return samples
}

function utter(code: string): Float32Array {
  const vowel = vowels[code]
  const samples = new Float32Array((vowel ? vowelTime : consonantTime) * sampleRate)
  return samples.map((_, index) => {
    const swell = Math.sin((Math.PI * index) / samples.length)
    const time = index / sampleRate
    if (!vowel) return swell * 0.08 * (Math.random() * 2 - 1)
    const [first, second] = vowel
    // Overtones of the voice are the louder the nearer they are to the vowel's frequencies.
    let value = 0
    for (let tone = pitch; tone < 3000; tone += pitch) {
      const loudness = near(tone, first) + 0.5 * near(tone, second)
      value += loudness * Math.sin(2 * Math.PI * tone * time)
    }
    return swell * 0.25 * value
  })
}

const near = (tone: number, centre: number) => 1 / (1 + ((tone - centre) / 120) ** 2)
