import { expect, test, vi } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { LaunchWebViewPage } from './LaunchWebViewPage.tsx'

test('a web page that the host could not open can be opened again', async () => {
  const host = new FakeHost({ open: () => null })
  const { tap, shows, hides } = showScreen(new LaunchWebViewPage('https://h5.example.com/', vi.fn()))
  await shows('加载失败')
  host.replies.open = () => true
  await tap('加载失败，点击重试')
  await expect.poll(() => host.callsOf('open')).toHaveLength(2)
  await hides('加载失败')
})
