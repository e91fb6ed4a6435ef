import { beforeEach, expect, test } from 'vitest'
import { comeBackToApp } from '@/common/base/fixtures/comeBackToApp.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordPracticePage } from './WordPracticePage.tsx'

const words = ['kite', 'library'].map(name => ({
  wordId: name,
  name,
  translate: name,
  createAt: '2024-01-02',
}))
let searches = 0

beforeEach(() => {
  searches = 0
  logIn('7')
  new FakeHost().backend = path => {
    if (path.endsWith('/search')) searches += 1
    else if (path.endsWith('selectByPrimaryKey'))
      return { state: 11, data: { id: 'kite', name: 'kite', isStrangeWord: '1' } }
    return { state: 11, data: { pageContents: words } }
  }
})

test('a revealed meaning is covered again once the words are loaded anew', async () => {
  const { tap, button } = showScreen(WordPracticePage.wordBook())
  const cover = '显示kite的释义'
  await tap(cover)
  await expect.poll(() => button(cover)).toBeUndefined()
  const before = searches
  await tap('时间倒序')
  await tap('时间顺序')
  await expect.poll(() => searches).toBeGreaterThan(before)
  await tap(cover)
  await expect.poll(() => button(cover)).toBeUndefined()
})

test('a revealed meaning stays so when the pupil comes back to the app, and new words are covered', async () => {
  let shown = words.slice(0, 1)
  new FakeHost().backend = () => ({ state: 11, data: { pageContents: shown } })
  const { tap, button } = showScreen(WordPracticePage.wordBook())
  await tap('显示kite的释义')
  shown = words.toReversed()
  comeBackToApp()
  await expect.poll(() => button('显示library的释义')).toBeTruthy()
  expect(button('显示kite的释义')).toBeUndefined()
})

test('a word that its own page takes out of the book leaves the list', async () => {
  const { tap, button, view } = showScreen(WordPracticePage.wordBook())
  await tap('kite')
  await expect.poll(() => view.querySelector('[data-route=WordDetailsPage] h1')).toBeTruthy()
  await tap('生词本')
  await expect.poll(() => button('生词本')?.getAttribute('aria-pressed')).toBe('false')
  await tap('返回')
  await expect.poll(() => view.querySelector('[data-route=WordDetailsPage]')).toBeNull()
  await expect.poll(() => button('kite')).toBeUndefined()
  expect(button('library')).toBeTruthy()
})

test('it leaves the list also when the pupil does not wait for the server', async () => {
  const host = new FakeHost()
  let reply = (_: unknown) => {}
  host.backend = path => {
    if (path.endsWith('selectByPrimaryKey'))
      return { state: 11, data: { id: 'kite', name: 'kite', isStrangeWord: '1' } }
    if (path.endsWith('/add')) return new Promise(resolve => (reply = resolve))
    return { state: 11, data: { pageContents: words } }
  }
  const { tap, button, view, navigator } = showScreen(WordPracticePage.wordBook())
  await tap('kite')
  await expect.poll(() => view.querySelector('[data-route=WordDetailsPage] h1')).toBeTruthy()
  await tap('生词本')
  await expect.poll(() => host.callsOf('request').some(({ url }) => String(url).endsWith('/add'))).toBe(true)
  navigator.pop()
  await expect.poll(() => view.querySelector('[data-route=WordDetailsPage]')).toBeNull()
  reply({ state: 11 })
  await expect.poll(() => button('kite')).toBeUndefined()
})

test('a word that cannot be read takes none of the others out of the book', async () => {
  new FakeHost().backend = () => ({
    state: 11,
    data: { pageContents: [...words, { wordId: 'odd', name: 5 }] },
  })
  const { button } = showScreen(WordPracticePage.wordBook())
  await expect.poll(() => button('kite')).toBeTruthy()
  expect(button('library')).toBeTruthy()
})

test('who gets a study card at locked words reads them aloud at once, if it includes them', async () => {
  const host = new FakeHost()
  let lockStatus = 1
  host.backend = path => ({
    state: 11,
    data: path.endsWith('getModuleListByChannel')
      ? [{ channelKey: 'channel-YBKW_V3', moduleList: [{ id: 'm', lockStatus }] }]
      : words,
  })
  const takeCard = (expireStatus: boolean) => {
    const card = { id: 'v', voucherCode: 'c', productType: 1, expireStatus }
    const lastVoucher = StudyVoucherModel.fromJson(card)
    UserData.refreshLoggedUserData(new UserData({ id: '7', loginAccount: 'pupil-7', lastVoucher }))
  }
  takeCard(true)
  const { tap, shows, hides } = showScreen(
    WordPracticePage.wordBook().toPractice({ moduleId: 'm', lockStatus }),
  )
  await tap('朗读单词')
  await shows('你的学习卡已过期')
  await tap('取消')
  takeCard(false)
  await tap('朗读单词')
  await shows('你没有查看该模块的权限')
  await tap('取消')
  await hides('你没有查看该模块的权限')
  expect(host.bodiesOf('pushWordListByType')).toHaveLength(0)
  lockStatus = 0
  await tap('朗读单词')
  await expect.poll(() => host.bodiesOf('pushWordListByType')).toHaveLength(1)
})
