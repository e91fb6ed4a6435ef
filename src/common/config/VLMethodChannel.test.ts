import { expect, test, vi } from 'vitest'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VLMethodChannel } from './VLMethodChannel.ts'

test('a link leaves without the session of the pupil, wherever it is shared', async () => {
  const host = new FakeHost()
  const { shared } = VLMethodChannel
  const link = 'https://h5.velmo.example/home?id=1&authToken=s1'
  await shared.wxShare(link)
  await shared.wxcomShareURL(link, '', '')
  await shared.qqShareURL(link, '', '')
  const urls = host.callsOf('nativePath').map(call => Object(call.arguments).url)
  expect(urls).toEqual(Array(3).fill('https://h5.velmo.example/home?id=1'))
})

test('a host that does not answer keeps no sound waiting', async () => {
  vi.spyOn(DeviceSystem, 'name', 'get').mockReturnValue('ios')
  vi.useFakeTimers()
  new FakeHost({ 'audioSession.changePlayMode': () => new Promise(() => {}) })
  const change = VLMethodChannel.shared.audioSessionChangePlayMode('Playback')
  await vi.advanceTimersByTimeAsync(3000)
  expect(await change).toBe(false)
})
