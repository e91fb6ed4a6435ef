import { expect, test, vi } from 'vitest'
import { AudioOutput } from './AudioOutput.ts'

class FakeAudio extends EventTarget {
  src = ''
  readyState = 0
  error: object | null = null
  readonly moves: number[] = []
  play = async () => {}
  pause() {}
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

test('a sound that begins in its middle is moved there as soon as it is known, and not before', async () => {
  const { element, output } = makeOutput()
  await output.play({ kind: 'url', address: 'https://velmo.example/a.mp3' }, 5000)
  expect([element.moves, output.position]).toEqual([[], 5000])
  element.readyState = 1
  element.dispatchEvent(new Event('loadedmetadata'))
  expect(element.moves).toEqual([5])
})

test('a sound that has failed is loaded anew', async () => {
  const { element, output } = makeOutput()
  const sound = { kind: 'url', address: 'https://velmo.example/a.mp3' } as const
  await output.play(sound)
  Object.assign(element, { src: '', error: {} })
  await output.play(sound)
  expect(element.src).toBe(sound.address)
})
