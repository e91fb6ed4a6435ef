import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { AlbumDetailsPage } from './AlbumDetailsPage.tsx'
import { listening } from './player/listening.ts'
// The album loads it when it is needed, which takes a busy machine long.
import './WalkManPlayPag.ts'

test('an album plays on as its list stands, which is still turned round after the play page and tells what was heard', async () => {
  FakeSound.install()
  FakeSound.lengthOf = () => 60
  const listenReadMaterialList = ['Kite', 'Boat'].map((title, index) => ({
    id: title,
    title,
    seq: index + 1,
  }))
  new FakeHost().backend = () => ({
    state: 11,
    data: { id: 'a', name: 'Songs', mediaUrl: 'https://a.example/m.mp3', listenReadMaterialList },
  })
  logIn('amy')
  const { view, tap, shows, navigator } = showScreen(new AlbumDetailsPage('a'))
  const rowOf = (title: string) =>
    [...view.querySelectorAll('button')].find(each => each.textContent?.includes(title))
  await tap('正序')
  await shows('倒序')
  rowOf('Kite')?.click()
  const canGoOn = () => view.querySelector<HTMLButtonElement>('[aria-label=下一个]')?.disabled === false
  await expect.poll(() => VLAudioPlayer.isPlaying).toBe(true)
  expect(canGoOn()).toBe(false)
  await tap('播放列表')
  await shows('正序')
  await navigator.maybePop()
  expect(canGoOn()).toBe(true)
  listening.player?.seek(30_000)
  await tap('返回')
  await tap('暂停')
  await expect.poll(() => view.querySelector('[aria-current=true]')).toBeNull()
  expect(view.textContent).toContain('倒序2Boat')
  await shows('已播5')
  await tap('播放')
  await expect.poll(() => VLAudioPlayer.isPlaying).toBe(true)
  listening.player?.seek(59_900)
  await shows('已播完')
  listening.player?.end()
})
