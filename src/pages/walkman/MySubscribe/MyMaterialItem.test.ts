import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { asMap } from '@/platform/json.ts'
import { listening } from '../player/listening.ts'
import { MyCollectionItem } from './MyMaterialItem.ts'
// The list loads it when it is needed, which takes a busy machine long.
import '../WalkManPlayPag.ts'

test('what the pupil no longer collects leaves the list, also when they say so while they listen to it', async () => {
  FakeSound.install()
  FakeSound.lengthOf = () => 60
  let collected = ['Kite', 'Boat']
  new FakeHost().backend = (path, body) => {
    const { contentId, operateFlag, t } = asMap(body) ?? {}
    const pageContents = collected.map(title => ({ id: title, title }))
    if (path.endsWith('findListenReadMaterialPage')) return { state: 11, data: { pageContents } }
    if (path.endsWith('checkCollect')) return { state: 11, data: true }
    if (path.endsWith('operate') && operateFlag === false)
      collected = collected.filter(id => id !== contentId)
    return { state: 11, data: { id: asMap(t)?.id, mediaUrl: 'https://a.example/m.mp3' } }
  }
  logIn('amy')
  const { view, tap, shows, hides, button } = showScreen(new MyCollectionItem())
  await shows('Boat')
  const card = [...view.querySelectorAll('button')].find(each => each.textContent?.includes('Kite'))
  card?.click()
  await expect.poll(() => button('收藏')?.getAttribute('aria-pressed')).toBe('true')
  await tap('收藏')
  await expect.poll(() => button('收藏')?.getAttribute('aria-pressed')).toBe('false')
  await tap('返回')
  await hides('Kite')
  await shows('Boat')
  await tap('编辑')
  await tap('取消收藏')
  await shows('还没有收藏内容哦~')
  listening.player?.end()
})
