import { expect, test, vi } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VideoPlayFillPage } from './VideoPlayFillPage.tsx'

test('a film rests while the app is hidden', async () => {
  new FakeHost()
  const { button } = showScreen(
    new VideoPlayFillPage('https://media/film.mp4', 'network', { autoPlay: true }),
  )
  await expect.poll(() => button('暂停')).toBeTruthy()
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(() => button('播放')).toBeTruthy()
})
