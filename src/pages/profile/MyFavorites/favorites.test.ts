import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { MyFavorites_AlbumbPage } from './MyFavorites_AlbumbPage.tsx'
// The list loads it when it is needed, which takes a busy machine long.
import '@/pages/expand/ExpandDubAlbumDetailPage.tsx'

test('what is no longer a favourite leaves the list, and comes back when it is one again', async () => {
  let favorites = ['Kite', 'Boat']
  new FakeHost().backend = (path, body) => {
    const { albumId, contentId, operateFlag } = Object(body)
    const albumOf = (id: string) => ({ id, name: id, collectFlag: favorites.includes(id) })
    if (path.endsWith('findCollectAlbumPage'))
      return { state: 11, data: { pageContents: favorites.map(albumOf) } }
    if (path.endsWith('operate'))
      favorites = operateFlag ? [contentId, ...favorites] : favorites.filter(id => id !== contentId)
    return { state: 11, data: albumId ? albumOf(albumId) : null }
  }
  logIn('amy')
  const { view, tap, shows, hides, button } = showScreen(new MyFavorites_AlbumbPage())
  const mark = async (...states: boolean[]) => {
    await shows('Kite')
    const card = [...view.querySelectorAll('button')].find(each => each.textContent?.includes('Kite'))
    card?.click()
    for (const isMarked of states) {
      await tap('收藏')
      await expect.poll(() => button('收藏')?.getAttribute('aria-pressed')).toBe(String(isMarked))
    }
    await tap('返回')
    await expect.poll(() => button('收藏')).toBeUndefined()
  }
  await mark(false, true)
  await mark(false)
  await hides('Kite')
  await shows('Boat')
})
