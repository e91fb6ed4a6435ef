import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { PupilRoutes } from '@/common/base/PupilRoutes.ts'
import { dubChallengeBanner } from '@/pages/home/dubChallengeBanner.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { parseJson } from '@/platform/json.ts'
import { isDubbingLocked, isStillLocked } from './dubModule.ts'
import { ExpandPage } from './ExpandPage.tsx'

const modulesPath = '/apiv2/student/module/getExtendMainByChannel'
const readingPath = '/entrance/getExpandMain'

const material = (id: string, title: string) => ({ id, title })
const dubModule = {
  id: 'm1',
  name: 'Dubs',
  moduleContentType: 5,
  lockStatus: 0,
  dubModuleData: {
    dubAlbumList: [{ id: 'a1', name: 'Animals', materialNum: 'many' }, { id: 'a2' }, 7],
    dubMaterialList: [material('d1', 'Kite'), null, material('d2', 'Rain')],
  },
}
const readingModule = { id: 'm2', name: 'Texts', moduleContentType: 4, lockStatus: 0, free: true }
const readExtend = {
  id: 'r',
  name: 'Read',
  type: 'T',
  category: 4,
  isLock: 1,
  free: 0,
  afterList: [{ id: 5 }, { id: 'r1', name: 'The Boat', updateAt: '2023-05-06T10:00:00' }],
}

let host: FakeHost
let replies: Record<string, unknown>

beforeEach(() => {
  replies = {
    [modulesPath]: { state: 11, data: [dubModule, { name: 'No id' }, { id: 3 }, readingModule] },
    [readingPath]: { state: 11, data: { readExtend } },
  }
  host = new FakeHost()
  host.backend = path => replies[path] ?? { state: 11, data: null }
  logIn('amy')
})

test('what cannot be read leaves the rest of the tab alone', async () => {
  const { view, shows } = showScreen(new ExpandPage())
  await shows('Dubs全部专辑Animals全部0句00:00Kite0句00:00Rain')
  await shows('Texts全部The Boat2023/05/06')
  expect(view.querySelectorAll('section')).toHaveLength(2)
})

test('the host learns what the modules say of the lock, also when they come last', async () => {
  let answer = (_: unknown) => {}
  replies[modulesPath] = new Promise(resolve => {
    answer = resolve
  })
  const { tap, shows } = showScreen(new ExpandPage())
  await expect.poll(() => host.callsOf('request').length).toBe(2)
  answer({ state: 11, data: [readingModule] })
  await shows('The Boat')
  await tap('全部')
  await expect.poll(() => host.callsOf('practice.reading.extend')).toHaveLength(1)
  const [sent] = host.callsOf('practice.reading.extend')
  expect(parseJson(String(sent?.module))).toMatchObject({ id: 'r', isLock: 0, free: 1 })
  expect(sent).not.toHaveProperty('item')
  await tap('The Boat2023/05/06')
  await expect.poll(() => host.callsOf('practice.reading.extend')[1]?.item).toContain('"id":"r1"')
})

test('each part fails by itself and can be loaded again; content that was there stays', async () => {
  replies[readingPath] = { state: 30, note: '维护中' }
  const { view, tap, shows, hides } = showScreen(new ExpandPage())
  await shows('扩展阅读数据加载异常')
  await shows('Kite')
  await tap('重新加载')
  await shows('重新加载失败')
  replies[readingPath] = { state: 11, data: { readExtend } }
  await tap('重新加载')
  await shows('The Boat')
  await hides('数据加载异常')
  expect(view.textContent).toContain('Kite')
})

test('nothing of one pupil or class stays for the next, nor comes late', async () => {
  const { navigator, shows, hides } = showScreen(new ExpandPage())
  // As the tabs of the shell are.
  const [, tab] = navigator.routes
  if (tab) PupilRoutes.release(tab)
  await shows('Kite')
  expect(isDubbingLocked()).toBe(false)
  let answer = (_: unknown) => {}
  replies[modulesPath] = new Promise(resolve => {
    answer = resolve
  })
  logIn('ben')
  await hides('Kite')
  await expect.poll(() => host.callsOf('request').length).toBe(4)
  replies[modulesPath] = { state: 11, data: [{ ...dubModule, name: 'For Cem', lockStatus: 1 }] }
  logIn('cem')
  await shows('For Cem')
  answer({ state: 11, data: [{ ...dubModule, name: 'For Ben' }] })
  await new Promise(resolve => setTimeout(resolve, 50))
  await shows('For Cem')
  expect(isDubbingLocked()).toBe(true)
  replies[modulesPath] = { state: 11, data: [{ ...dubModule, name: 'For the new class' }] }
  logIn('cem', { clazzId: '4' })
  await shows('For the new class')
})

test('a film goes by the lock of its own module, whatever holds for the others', async () => {
  const part = (id: string, film: string, lockStatus: number) => {
    const dubModuleData = { dubMaterialList: [material(id, film)] }
    return { ...dubModule, id, lockStatus, dubModuleData }
  }
  replies[modulesPath] = {
    state: 11,
    data: [part('a', 'Kite', 1), part('b', 'Rain', 0), part('c', 'Sea', 1)],
  }
  const { tap, navigator } = showScreen(new ExpandPage())
  await tap('0句00:00Kite')
  await expect.poll(() => navigator.routes).toHaveLength(3)
  expect(isStillLocked(true)).toBe(true)
  await navigator.maybePop()
  await tap('0句00:00Rain')
  expect(isStillLocked(true)).toBe(false)
})

test('without a challenge the banner says so', async () => {
  dubChallengeBanner.current = null
  const { tap } = showScreen(new ExpandPage())
  await tap('配音挑战赛')
  await expect.poll(() => host.toasts).toContain('暂无活动信息')
})
