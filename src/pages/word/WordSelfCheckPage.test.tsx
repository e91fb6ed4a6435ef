import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { WordSelfCheckPage } from './WordSelfCheckPage.tsx'

test('a self check that could not be saved is not saved as that of the next pupil', async () => {
  const host = new FakeHost()
  const sent: string[] = []
  host.backend = path => {
    sent.push(path)
    if (path.endsWith('saveAnswer')) return { state: 22 }
    // The last one cannot be read, and is left out.
    return {
      state: 11,
      data: [{ id: 'a', name: 'kite' }, { id: 'b', name: 'library' }, { id: 'c' }, { id: 4 }],
    }
  }
  logIn('1')
  const { tap, shows, hides, closed, button } = showScreen(new WordSelfCheckPage(ModuleKey.wordPracticeNew))
  await tap('认识')
  await shows('2/3')
  await tap('返回')
  await tap('确定')
  await expect.poll(() => button('重试')).toBeTruthy()
  const retry = button('重试')
  const { length } = sent
  logIn('2')
  retry?.click()
  await closed
  await hides('重试')
  expect(sent).toHaveLength(length)
})
