import { expect, onTestFinished, test, vi } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { haveFilms } from '@/platform/fixtures/haveFilms.ts'
import { VideoPlayFillPage } from './VideoPlayFillPage.tsx'

const open = () => showScreen(new VideoPlayFillPage('https://media/film.mp4', 'network', { autoPlay: true }))

test('a film whose time stands still offers to load it again, also where the web view says that it plays', async () => {
  new FakeHost()
  haveFilms()
  vi.useFakeTimers({ shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  const { view, button } = open()
  await expect.poll(() => view.querySelector('video')).toBeTruthy()
  const video = view.querySelector('video') as HTMLVideoElement
  await expect.poll(() => video.paused).toBe(false)
  for (let second = 1; second < 15; second++) {
    video.currentTime = second
    await vi.advanceTimersByTimeAsync(1000)
  }
  expect(button('重试')).toBeUndefined()
  await vi.advanceTimersByTimeAsync(10_000)
  await expect.poll(() => button('重试')).toBeTruthy()
})

test('a film rests while the app is hidden', async () => {
  new FakeHost()
  const { button } = open()
  await expect.poll(() => button('暂停')).toBeTruthy()
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(() => button('播放')).toBeTruthy()
})
