import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import type { JsonMap } from '@/platform/json.ts'
import { ExpandDubVideoPage } from './ExpandDubVideoPage.tsx'

const videosPath = '/apiv2/student/dub/findSimpleVideoByModule'
const typesPath = '/apiv2/student/common/dict/findListByParam'

const first = { moduleId: 'm1', page: 1, pageSize: 10 }
const types = [
  { id: '1', name: 'Tales', value: '7' },
  { id: '2', name: 'Space', value: 'space' },
  { id: '3', name: 'Lost' },
]

let asked: JsonMap[]
let videos: (body: JsonMap) => unknown
let typesReply: unknown

const page = (...titles: string[]) => ({
  state: 11,
  data: { pageContents: titles.map(title => ({ id: title, title })) },
})

const open = () => {
  const module = Object.assign(new ExamModuleModel(), { id: 'm1' })
  return showScreen(new ExpandDubVideoPage(ModuleKey.dubPracticeNew, module))
}

beforeEach(() => {
  asked = []
  videos = () => page('Kite')
  typesReply = { state: 11, data: types }
  const host = new FakeHost()
  host.backend = (path, body) => {
    if (path === typesPath) return typesReply
    if (path !== videosPath) return { state: 11, data: null }
    asked.push(body as JsonMap)
    return videos(body as JsonMap)
  }
  logIn('amy')
})

test('only filters in use are asked for, each in the form of its kind', async () => {
  const { tap, shows } = open()
  await shows('Kite')
  await tap('难度')
  for (const name of ['高级', '初级', '确定']) await tap(name)
  await shows('初级；高级；')
  await tap('类型')
  for (const name of ['Space', 'Tales', '确定']) await tap(name)
  await shows('Tales；Space；')
  const difficultyList = [2, 4]
  await expect
    .poll(() => asked)
    .toEqual([first, { ...first, difficultyList }, { ...first, difficultyList, themeTypes: [7, 'space'] }])
  await tap('初级；高级；')
  await tap('重置')
  await expect.poll(() => asked.at(-1)).toEqual({ ...first, themeTypes: [7, 'space'] })
})

test('a filter chosen while the list still loads is the one that counts', async () => {
  let answer = (_: unknown) => {}
  videos = () =>
    new Promise(resolve => {
      answer = resolve
    })
  const { tap, shows, hides } = open()
  await expect.poll(() => asked).toHaveLength(1)
  const late = answer
  videos = () => page('Hard one')
  await tap('难度')
  for (const name of ['专业', '确定']) await tap(name)
  late(page('Easy one'))
  await shows('Hard one')
  await hides('Easy one')
})

test('videos of another filter do not stay when the new ones fail to come', async () => {
  const { tap, shows, hides } = open()
  await shows('Kite')
  videos = () => ({ state: 30, note: '维护中' })
  await tap('难度')
  for (const name of ['专业', '确定']) await tap(name)
  await shows('加载失败，点击重试')
  await hides('Kite')
  videos = () => page('Moon')
  await tap('加载失败，点击重试')
  await shows('Moon')
})

test('options that were refused are asked for again', async () => {
  typesReply = { state: 30, note: '维护中' }
  const { tap, shows, button } = open()
  await shows('Kite')
  await tap('类型')
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(button('确定')).toBeUndefined()
  typesReply = { state: 11, data: types }
  await tap('类型')
  await shows('Tales')
})
