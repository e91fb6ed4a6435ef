import { expect, onTestFinished, test, vi } from 'vitest'
import { AudioOutput } from './AudioOutput.ts'

class FakeAudio extends EventTarget {
  src = ''
  readyState = 0
  error: object | null = null
  paused = true
  buffered = { length: 0 }
  readonly moves: number[] = []
  play = async () => {
    this.paused = false
    this.dispatchEvent(new Event('play'))
  }
  pause() {}
  get currentTime(): number {
    return this.moves.at(-1) ?? 0
  }
  set currentTime(seconds: number) {
    this.moves.push(seconds)
  }
}

const sound = { kind: 'url', address: 'https://velmo.example/a.mp3' } as const

function makeOutput() {
  const element = new FakeAudio()
  vi.stubGlobal('Audio', function Audio() {
    return element
  })
  return { element, output: new AudioOutput() }
}

test('a recording that is paused while its file still opens stays silent', async () => {
  const { element, output } = makeOutput()
  const playing = output.play({ kind: 'file', address: '/r.wav' })
  await output.pause()
  await playing
  expect([element.src, output.state]).toEqual(['', 'stopped'])
})

test('a sound that begins in its middle is moved there as soon as it is known, not before, and not again after a pause', async () => {
  const { element, output } = makeOutput()
  await output.play(sound, 5000)
  expect([element.moves, output.position]).toEqual([[], 5000])
  element.readyState = 1
  element.dispatchEvent(new Event('loadedmetadata'))
  expect(element.moves).toEqual([5])
  // Some servers would begin anew with each jump.
  await output.pause()
  await output.play(sound, output.position)
  expect(element.moves).toEqual([5])
})

test.each([
  ['has failed', { error: {} }, 0, true],
  ['stands still on a dead line', { readyState: 4 }, 5000, true],
  ['waits for a moment', { readyState: 4 }, 2000, false],
  ['is slow to begin', { readyState: 0 }, 19_000, false],
  ['was paused for long', { readyState: 4, paused: true }, 60_000, false],
])('a tap on a sound that %s asks anew only where that helps', async (_, state, time, isAskedAnew) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { element, output } = makeOutput()
  await output.play(sound)
  Object.assign(element, { src: '', ...state })
  await vi.advanceTimersByTimeAsync(time)
  await output.play(sound)
  expect(element.src).toBe(isAskedAnew ? sound.address : '')
})

test('a sound that stands still fails after a while, unless more of it comes, and goes on from there with a tap', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { element, output } = makeOutput()
  const broken = vi.fn()
  output.onBroken.subscribe(broken)
  await output.play(sound)
  element.readyState = 4
  const signs = [
    () => element.moves.push(12),
    () => element.dispatchEvent(new Event('progress')),
    () => Object.assign(element, { buffered: { length: 1, end: () => 20 } }),
  ]
  for (const sign of signs) {
    await vi.advanceTimersByTimeAsync(9000)
    sign()
  }
  await vi.advanceTimersByTimeAsync(9000)
  expect(element.src).toBe(sound.address)
  await vi.advanceTimersByTimeAsync(2000)
  // The browser says that there is no such sound.
  expect(element.src).toBe('')
  Object.assign(element, { error: {}, readyState: 0 })
  element.dispatchEvent(new Event('error'))
  expect([output.state, broken.mock.calls.length]).toEqual(['paused', 1])
  await output.resume()
  expect([element.src, output.position]).toEqual([sound.address, 12_000])
})
