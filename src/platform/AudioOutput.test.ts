import { expect, test, vi } from 'vitest'
import { AudioOutput } from './AudioOutput.ts'

class FakeAudio extends EventTarget {
  src = ''
  readyState = 0
  readonly moves: number[] = []
  play = async () => {}
  pause() {}
  set currentTime(seconds: number) {
    this.moves.push(seconds)
  }
}

test('a sound that begins in its middle is moved there as soon as it is known, and not before', async () => {
  const element = new FakeAudio()
  vi.stubGlobal('Audio', function Audio() {
    return element
  })
  const output = new AudioOutput()
  await output.play({ kind: 'url', address: 'https://velmo.example/a.mp3' }, 5000)
  expect([element.moves, output.position]).toEqual([[], 5000])
  element.readyState = 1
  element.dispatchEvent(new Event('loadedmetadata'))
  expect(element.moves).toEqual([5])
})
