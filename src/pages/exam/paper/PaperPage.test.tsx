import { beforeEach, expect, test } from 'vitest'
import { comeBackToApp } from '@/common/base/fixtures/comeBackToApp.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { ResourceDownloadSuccess } from '@/common/events/ResourceDownloadSuccess.ts'
import { noteReceipt } from '@/common/run/receipts.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { parseJson } from '@/platform/json.ts'
import { TeachingModel } from '../model/TeachingModel.ts'
import { PaperPage } from './PaperPage.tsx'

const path = '/apiv2/student/module/'
const paper = (id: string, more: object = {}) => ({
  id,
  shortName: id,
  groupType: 1,
  materialCategory: 1,
  version: 2,
  ...more,
})

let host: FakeHost
let replies: Record<string, unknown>

const success = (data: unknown) => ({ state: 11, data })
/** What the rows say of packs and locks. */
const signs = (view: HTMLElement) =>
  Array.from(view.querySelectorAll('[title]'), each => each.getAttribute('title'))
const fire = (event: object) => EnentBusUtils.eventBus.fire(event)

beforeEach(() => {
  replies = {
    getModuleListByPid: success([{ id: 'm', name: 'Real' }, 'x']),
    listPaperGroup: success([paper('one'), null, paper('two', { scoreRate: 59.9, score: 12 })]),
    teachingAidsLearningProgress: success({ progress: 37.24 }),
  }
  host = new FakeHost()
  host.backend = (url, body) => {
    const name = url.slice(path.length)
    return replies[`${name} ${Object(body).moduleId}`] ?? replies[name]
  }
  logIn('amy', { provinceId: '1' })
})

test.each([
  [null, { cityId: '-1', moduleClassify: null }, '0%'],
  [
    { id: 'a', mainPhoto: 'p.png', provinceId: 5 },
    { cityId: '-1', moduleClassify: 2 },
    '37.2%学习进度0%平均得分率',
  ],
])('the modules of %o are asked for with %o', async (aid, body, figures) => {
  const teaching = aid && TeachingModel.fromJson(aid)
  const { view, shows } = showScreen(new PaperPage('m1', 'Title', teaching))
  await shows('two12')
  expect(host.bodiesOf('getModuleListByPid')).toMatchObject([{ moduleId: 'm1', provinceId: '1', ...body }])
  expect(host.bodiesOf('teachingAidsLearningProgress')).toMatchObject(
    aid ? [{ provinceId: 5, cityId: '-1' }] : [],
  )
  expect(view.textContent?.includes(figures)).toBe(aid !== null)
})

test('the papers of a part that was left do not come late', async () => {
  const parts = ['a', 'b', 'c'].map(id => ({ id, name: `Part ${id}` }))
  replies.getModuleListByPid = success([{ id: 'm', name: 'Units', children: parts }])
  let answer = (_: unknown) => {}
  replies['listPaperGroup b'] = new Promise(resolve => {
    answer = resolve
  })
  replies['listPaperGroup c'] = success([paper('of c')])
  const { tap, shows, hides } = showScreen(new PaperPage('m1', ''))
  await shows('two')
  await tap('Part b')
  await hides('two')
  await tap('Part c')
  await shows('of c')
  answer(success([paper('of b')]))
  await new Promise(resolve => setTimeout(resolve, 50))
  await hides('of b')
})

test('the sign of a load stays until the papers of the last chosen part are there', async () => {
  const parts = ['a', 'b', 'c'].map(id => ({ id, name: `Part ${id}` }))
  replies.getModuleListByPid = success([{ id: 'm', name: 'Units', children: parts }])
  const answers: Record<string, (reply: unknown) => void> = {}
  for (const id of ['b', 'c']) {
    replies[`listPaperGroup ${id}`] = new Promise(resolve => {
      answers[id] = resolve
    })
  }
  const { view, tap, shows } = showScreen(new PaperPage('m1', ''))
  await shows('two')
  const isLoading = () => view.querySelector('[role=progressbar]') !== null
  await expect.poll(isLoading).toBe(false)
  await tap('Part b')
  await expect.poll(isLoading).toBe(true)
  await tap('Part c')
  answers.b?.(success([paper('of b')]))
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(isLoading()).toBe(true)
  answers.c?.(success([paper('of c')]))
  await shows('of c')
  await expect.poll(isLoading).toBe(false)
})

test('the host says which packs it has, also late, and what it deletes', async () => {
  let answer = (_: unknown) => {}
  const late = new Promise(resolve => {
    answer = resolve
  })
  host.replies['resource.exist'] = ({ item }) => (Object(item).groupId === 'one' ? late : { data: false })
  host.replies['resource.delete'] = () => ({ data: false })
  const { view, shows, button, tap } = showScreen(new PaperPage('m1', ''))
  await shows('two')
  await expect.poll(() => signs(view)).toEqual(['未下载'])
  answer({ data: true })
  await expect.poll(() => signs(view)).toEqual(['', '未下载'])
  fire(new ResourceDownloadSuccess('two'))
  await expect.poll(() => signs(view)).toEqual(['', ''])

  const press = (name: string) =>
    button(name)?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  // Of what is not there, nothing can be deleted: that was a slow tap.
  press('two12')
  await expect.poll(() => host.callsOf('resource.exist')).toHaveLength(3)
  await tap('two12')
  expect(host.callsOf('practice.group')).toHaveLength(1)

  press('one')
  await tap('确定')
  await expect.poll(() => host.toasts).toEqual(['删除失败'])
  expect(signs(view)).toEqual(['', ''])
})

test('folders open also where papers are locked, and stay open while the papers are loaded anew', async () => {
  const folder = (score: number) =>
    success([
      {
        id: 'f',
        shortName: 'Unit 1',
        materialCategory: 2,
        unitGroupList: [paper('u', { scoreRate: 90, score }), 7],
      },
    ])
  replies.getModuleListByPid = success([{ id: 'm', name: 'Units', lockStatus: 1 }])
  replies.listPaperGroup = folder(18)
  const { view, tap, shows } = showScreen(new PaperPage('m1', ''))
  await tap('Unit 1')
  await shows('u18')
  expect(signs(view)).toEqual(['', '已锁定'])
  replies.listPaperGroup = folder(19)
  fire(new FinishItem('u'))
  await shows('u19')
  await tap('u19')
  await shows('你没有查看该模块的权限')
})

test('papers that a study card has opened meanwhile are open at once, in the part that was chosen', async () => {
  const modules = (lockStatus?: number) =>
    success([
      { id: 'm', name: 'Units', children: ['a', 'b'].map(id => ({ id, name: `Part ${id}`, lockStatus })) },
    ])
  replies.getModuleListByPid = modules(1)
  replies['listPaperGroup b'] = success([paper('of b', { groupType: 2 })])
  const { view, tap, shows } = showScreen(new PaperPage('m1', ''))
  await tap('Part b')
  await shows('of b')
  expect(signs(view)).toEqual(['已锁定'])
  replies.getModuleListByPid = modules()
  comeBackToApp()
  await expect.poll(() => signs(view)).toEqual([''])
  await shows('of b')
})

test('a folder opens and scores show also when the server sends their numbers as texts', async () => {
  const unit = paper('u', { id: 7, scoreRate: '90', score: '18' })
  const folder = { id: 5, shortName: 'Unit 1', materialCategory: '2', unitGroupList: [unit] }
  replies.listPaperGroup = success([folder])
  const { tap, shows } = showScreen(new PaperPage('m1', ''))
  await tap('Unit 1')
  await shows('u18')
})

test.each([
  ['does not know of it', true],
  ['has not loaded since', false],
])('a paper that was handed in does not open as new while the list %s', async (_, loads) => {
  replies.getModuleListByPid = success([{ id: 'm', name: 'Written', moduleContentType: 31 }])
  replies.listPaperGroup = success([paper('w', { groupType: 2 })])
  const { tap, shows } = showScreen(new PaperPage('m1', ''))
  await shows('w')
  noteReceipt('w', { isUnsure: !loads })
  if (!loads) replies.listPaperGroup = new Promise(() => {})
  fire(new FinishItem('w'))
  await expect.poll(() => host.bodiesOf('listPaperGroup')).toHaveLength(2)
  const question = { id: 'q', type: '1', writtenLibList: [{ id: 'l' }] }
  const written = { id: 'w', writtenTitleBaseList: [{ id: 't', writtenList: [question] }] }
  const { backend } = host
  host.backend = (url, body) => (url.endsWith('detailDeep') ? success(written) : backend(url, body))
  await tap('w')
  await expect.poll(() => host.bodiesOf('getAnswer')).toHaveLength(1)
})

test('what the host says to a paper that it cannot run shows', async () => {
  host.replies['practice.group'] = () => new Error('No such paper')
  const { tap, shows } = showScreen(new PaperPage('m1', ''))
  await tap('two12')
  await shows('No such paper')
  const [sent] = host.callsOf('practice.group')
  expect(sent?.moduleId).toBe('m1')
  expect(parseJson(String(sent?.item))).toMatchObject({ id: 'two', version: 2 })
})

test('a refusal is not taken for a module without papers', async () => {
  replies.listPaperGroup = { state: 30 }
  const { tap, shows, hides } = showScreen(new PaperPage('m1', ''))
  await shows('加载失败，点击重试')
  await hides('暂无试题')
  replies.listPaperGroup = success([])
  await tap('加载失败，点击重试')
  await shows('暂无试题')
})
