import { expect, onTestFinished, test, vi } from 'vitest'
import { AudioOutput } from './AudioOutput.ts'

class FakeAudio extends EventTarget {
  src = ''
  readyState = 0
  error: object | null = null
  paused = true
  HAVE_FUTURE_DATA = 3
  readonly moves: number[] = []
  play = async () => {
    this.paused = false
    this.dispatchEvent(new Event(this.readyState < 3 ? 'waiting' : 'playing'))
  }
  pause() {}
  get currentTime(): number {
    return this.moves.at(-1) ?? 0
  }
  set currentTime(seconds: number) {
    this.moves.push(seconds)
  }
}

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
  const sound = { kind: 'url', address: 'https://velmo.example/a.mp3' } as const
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
  ['has failed', { readyState: 4, error: {} }, 0, true],
  ['stands still on a dead line', { readyState: 2 }, 4, true],
  ['waits on a slow line', { readyState: 2 }, 2, false],
  ['is slow to begin', { readyState: 0 }, 9, false],
  ['does not begin', { readyState: 0 }, 11, true],
  ['is there', { readyState: 4 }, 60, false],
])('a tap on a sound that %s asks anew only where that helps', async (_, state, seconds, isAskedAnew) => {
  const { element, output } = makeOutput()
  const sound = { kind: 'url', address: 'https://velmo.example/a.mp3' } as const
  await output.play(sound)
  Object.assign(element, { src: '', ...state })
  const later = performance.now() + seconds * 1000
  vi.spyOn(performance, 'now').mockReturnValue(later)
  onTestFinished(() => void vi.restoreAllMocks())
  await output.play(sound)
  expect(element.src).toBe(isAskedAnew ? sound.address : '')
})

test('a sound of which nothing more comes fails after a while, and goes on with the next tap', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { element, output } = makeOutput()
  const broken = vi.fn()
  output.onBroken.subscribe(broken)
  const sound = { kind: 'url', address: 'https://velmo.example/a.mp3' } as const
  await output.play(sound)
  element.dispatchEvent(new Event('playing'))
  element.dispatchEvent(new Event('waiting'))
  await vi.advanceTimersByTimeAsync(9000)
  element.dispatchEvent(new Event('progress'))
  await vi.advanceTimersByTimeAsync(9000)
  expect(element.src).toBe(sound.address)
  await vi.advanceTimersByTimeAsync(2000)
  // The browser says that there is no such sound.
  expect(element.src).toBe('')
  element.dispatchEvent(new Event('error'))
  expect([output.state, broken.mock.calls.length]).toEqual(['stopped', 1])
  await output.play(sound)
  expect(element.src).toBe(sound.address)
})
