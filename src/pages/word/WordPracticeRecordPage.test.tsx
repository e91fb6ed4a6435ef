import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { WordPracticeRecordPage } from './WordPracticeRecordPage.tsx'

test('a failed load offers one way to try again, a failed sort leaves the order on show', async () => {
  const host = new FakeHost()
  let isOnline = false
  host.backend = () =>
    isOnline
      ? { state: 11, data: { total: 1, pageContents: [{ wordName: 'kite', reading: 80 }] } }
      : new Error('no line')
  logIn('7')
  const { view, tap, shows } = showScreen(new WordPracticeRecordPage(null, null))
  await shows('加载失败，点击重试')
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(view.textContent).not.toContain('加载失败！')
  isOnline = true
  await tap('加载失败，点击重试')
  await shows('kite')
  const orders = () => [...view.querySelectorAll('th button img')].map(each => each.getAttribute('alt'))
  expect(orders()).toContain('降序')
  isOnline = false
  await tap('朗读单词')
  await expect.poll(() => host.toasts).toHaveLength(2)
  await expect.poll(orders).toContain('降序')
})
