import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { WordDetailsModel } from './model/WordDetailsModel.ts'
import { WordDetailsPage } from './WordDetailsPage.tsx'

test('a word that a practice knows is explained without a network, and in full once there is one', async () => {
  const host = new FakeHost()
  logIn('7')
  host.backend = () => {
    throw new Error('no network')
  }
  const known = WordDetailsModel.fromJson({ id: 'a', name: 'kite', paraphrase: 'n. 风筝' })
  const { tap, shows } = showScreen(new WordDetailsPage(ModuleKey.wordHomeworkNew, 'a', { known }))
  await shows('风筝')
  const groupsList = JSON.stringify([{ key: 'fly a kite', value: '放风筝' }])
  host.backend = () => ({ state: 11, data: { id: 'a', name: 'kite', paraphrase: 'n. 风筝', groupsList } })
  await tap('更多释义加载失败，点击重试')
  await shows('fly a kite')
})

test('a word that is put into the book while its entry is on the way stays there', async () => {
  const host = new FakeHost()
  logIn('7')
  let arrive = () => {}
  const entry = new Promise<void>(resolve => {
    arrive = resolve
  })
  host.backend = async path => {
    if (path.includes('selectByPrimaryKey')) await entry
    return { state: 11, data: { id: 'a', name: 'kite', textBookParaphrase: '纸鸢', isStrangeWord: '0' } }
  }
  const known = WordDetailsModel.fromJson({ id: 'a', name: 'kite', paraphrase: 'n. 风筝' })
  const { tap, shows, button } = showScreen(new WordDetailsPage(ModuleKey.wordHomeworkNew, 'a', { known }))
  const isCollected = () => button('生词本')?.getAttribute('aria-pressed')
  await tap('生词本')
  await expect.poll(isCollected).toBe('true')
  arrive()
  await shows('纸鸢')
  expect(isCollected()).toBe('true')
})
