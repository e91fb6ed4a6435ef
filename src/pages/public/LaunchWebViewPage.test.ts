import { expect, test, vi } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { LaunchWebViewPage } from './LaunchWebViewPage.tsx'

test('a web page that could not be had can be opened again, and one that has come stays', async () => {
  const host = new FakeHost({ open: () => null })
  const fail = async (isPage: boolean) => {
    const { id } = host.callsOf('open').at(-1) ?? {}
    const before = host.callsOf('close').length
    await host.call('velmoStudent.WebView', 'resourceError', { id, isPage })
    return host.callsOf('close').length > before
  }
  const { tap, shows, hides } = showScreen(new LaunchWebViewPage('https://h5.example.com/', vi.fn()))
  await shows('加载失败')
  host.replies.open = () => true
  await tap('加载失败，点击重试')
  await expect.poll(() => host.callsOf('open')).toHaveLength(2)
  await hides('加载失败')

  expect(await fail(false)).toBe(false)
  expect(await fail(true)).toBe(true)
  await tap('加载失败，点击重试')
  await expect.poll(() => host.callsOf('open')).toHaveLength(3)
  await host.call('velmoStudent.WebView', 'pageFinished', { id: host.callsOf('open')[2]?.id })
  expect(await fail(true)).toBe(false)
})
