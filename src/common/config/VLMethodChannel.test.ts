import { expect, test, vi } from 'vitest'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VLMethodChannel } from './VLMethodChannel.ts'

test('a host that does not answer keeps no sound waiting', async () => {
  vi.spyOn(DeviceSystem, 'name', 'get').mockReturnValue('ios')
  vi.useFakeTimers()
  new FakeHost({ 'audioSession.changePlayMode': () => new Promise(() => {}) })
  const change = VLMethodChannel.shared.audioSessionChangePlayMode('Playback')
  await vi.advanceTimersByTimeAsync(3000)
  expect(await change).toBe(false)
})
