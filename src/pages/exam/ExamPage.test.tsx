import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { PupilRoutes } from '@/common/base/PupilRoutes.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExamPage } from './ExamPage.tsx'

const modulesPath = '/apiv2/student/module/getModuleListByChannel'

const child = (name: string, seq?: number) => ({ id: name, name, ...(seq === undefined ? {} : { seq }) })
const questions = {
  id: 'q',
  name: 'Listening',
  moduleClassify: 4,
  children: [child('third', 3), { id: 5 }, child('first'), child('second', 1)],
}
const aids = { id: 'a', name: 'Books', moduleClassify: 2 }
const words = { id: 'w', moduleClassify: 3, moduleContentType: 13 }
const texts = { id: 't', name: 'Texts', moduleClassify: 3, moduleContentType: 14, remark: '' }

const reply = (exam: unknown[], others: unknown[] = [words, texts]) => ({
  state: 11,
  data: [
    { channelKey: 'channel-BEIK', moduleList: exam },
    { channelKey: 'channel-YBKW_V3', moduleList: others },
    { channelKey: 'channel-BEIK' },
    null,
  ],
})

let host: FakeHost
let modules: unknown

const requests = () => host.callsOf('request').filter(({ url }) => String(url).endsWith(modulesPath))

/** The tab stays while pupils change places. */
function showTab() {
  const screen = showScreen(new ExamPage())
  const route = screen.navigator.routes.at(-1)
  if (route) PupilRoutes.release(route)
  return screen
}

beforeEach(() => {
  modules = reply([questions, { name: 7 }, aids, { id: 'e', name: 'Empty', moduleClassify: 4, children: [] }])
  host = new FakeHost()
  host.backend = path => (path === modulesPath ? modules : { state: 11, data: null })
  host.store.set('amy_MyTeaching', JSON.stringify([{ id: 'b1', name: 'Blue book' }, { id: 4 }]))
  logIn('amy')
})

test('the sections show what can be read, in order, and the aids that the pupil has chosen', async () => {
  const { view, shows } = showTab()
  await shows('ListeningfirstsecondthirdBooksBlue book添加教辅')
  expect(view.textContent).toContain('国际音标掌握音标发音规律Texts用课文练听力口语')
  expect(view.textContent).not.toContain('Empty')
})

test('what needs a module says so as long as there is none', async () => {
  modules = reply([aids], [])
  host.store.set('wordBookDownloadV2_amy', {
    book: { id: 'b', name: 'Book' },
    unit: { id: 'u', name: 'Unit 1' },
  })
  const { tap, shows } = showTab()
  await shows('Books')
  for (const name of ['单词训练', '单词自检', '更换', '课文听读用课文练听力口语']) await tap(name)
  await expect.poll(() => host.toasts).toEqual(Array(4).fill('数据异常，请尝试刷新数据后重试'))
  UserData.refreshLoggedUserData(null)
  await tap('国际音标掌握音标发音规律')
  await shows('您现在是游客身份')
})

test('an early tap hears that the modules are still loading, not that something is wrong', async () => {
  modules = new Promise(() => {})
  const { tap } = showTab()
  await tap('课文听读用课文练听力口语')
  await expect.poll(() => host.toasts).toEqual(['正在加载，请稍候~'])
})

test('a first load that fails can be tried again; a later one leaves what is there', async () => {
  const works = modules
  modules = { state: 30, note: '维护中' }
  const { tap, shows, hides } = showTab()
  await shows('数据加载异常')
  await tap('重新加载')
  await shows('重新加载失败')
  modules = works
  await tap('重新加载')
  await shows('Listening')
  modules = { state: 30 }
  logIn('amy', { schoolId: '2' })
  await expect.poll(() => requests().length).toBe(4)
  await hides('数据加载异常')
  await shows('Listening')
})

test('nothing of one pupil stays for the next, nor comes late', async () => {
  host.store.set('wordBookDownloadV2_amy', { book: { id: 'b', name: 'Amys book' }, unit: { id: 'u' } })
  host.store.set('cem_MyTeaching', JSON.stringify([{ id: 'b2', name: 'Red book' }]))
  const { view, shows, hides } = showTab()
  await shows('Amys book')
  await shows('Blue book')
  let answer = (_: unknown) => {}
  modules = new Promise(resolve => {
    answer = resolve
  })
  logIn('ben')
  await hides('Blue book')
  await hides('Amys book')
  await hides('Listening')
  await expect.poll(() => requests().length).toBe(2)
  modules = reply([{ ...aids, name: 'For Cem' }])
  logIn('cem')
  await shows('For CemRed book')
  answer(reply([{ ...aids, name: 'For Ben' }]))
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(view.textContent).toContain('For CemRed book')
})
