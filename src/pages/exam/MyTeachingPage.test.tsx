import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { AddTeaching } from '@/common/events/AddTeaching.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { parseJson } from '@/platform/json.ts'
import { MyTeachingPage } from './MyTeachingPage.tsx'

const aids = [
  { id: 'a', name: 'Blue', expireAt: '2027-01-31 10:00:00' },
  { id: 3 },
  { id: 'b', name: 'Red' },
  { id: 'c', name: 'Green', expireAt: 'soon' },
]

let host: FakeHost
let reply: unknown

const stored = () => Object(parseJson(String(host.store.get('amy_MyTeaching'))))
const chosen = () => Array.from(stored(), each => Object(each).id)
const buttons = (view: HTMLElement) =>
  [...view.querySelectorAll('button')].filter(({ textContent }) => /^[+-] /.test(textContent))

beforeEach(() => {
  reply = { state: 11, data: aids }
  host = new FakeHost()
  host.backend = () => reply
  host.store.set(
    'amy_MyTeaching',
    JSON.stringify([
      { id: 'gone', name: 'Old' },
      { id: 'b', name: 'Red' },
    ]),
  )
  logIn('amy')
})

test('quick taps on several aids lose none, and a second tap on one does not undo the first', async () => {
  let events = 0
  const heard = EnentBusUtils.eventBus.on(AddTeaching).subscribe(() => {
    events += 1
  })
  const { view, shows } = showScreen(new MyTeachingPage('m'))
  // The server no longer offers the last one, which is on the tab all the same.
  await shows('Blue有效期：2027/01/31+ 添加Red- 移除Green+ 添加Old- 移除')
  const [blue, red, green, old] = buttons(view)
  for (const button of [blue, green, blue, red, old]) button?.click()
  await shows('Blue有效期：2027/01/31- 移除Red+ 添加Green- 移除Old+ 添加')
  blue?.click()
  expect(chosen()).toEqual(['a', 'c'])
  expect(stored()[0]).toMatchObject({ name: 'Blue', moduleClassify: 2 })
  expect(buttons(view)[0]?.textContent).toBe('- 移除')
  expect([events, host.toasts]).toEqual([4, Array(4).fill('操作成功')])
  heard.unsubscribe()
})

/** Draws a finger down over the list. */
function pullDown(view: HTMLElement) {
  const touch = (type: string, ...clientY: number[]) => {
    const touches = clientY.map(y => ({ clientX: 0, clientY: y }))
    buttons(view)[0]?.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches }))
  }
  touch('touchstart', 0)
  touch('touchmove', 50)
  touch('touchmove', 200)
  touch('touchend')
}

test('an aid that the host keeps late is marked also when the list was loaded anew meanwhile', async () => {
  const { view, shows } = showScreen(new MyTeachingPage('m'))
  await shows('Blue')
  await expect.poll(() => view.querySelector('[role=progressbar]')).toBeNull()
  const answer = host.replies.Cache
  let keep = () => {}
  const late = new Promise<void>(resolve => {
    keep = resolve
  })
  host.replies.Cache = async args => {
    if (args.cache === 'set') await late
    return typeof answer === 'function' ? answer(args) : answer
  }
  buttons(view)[0]?.click()
  reply = { state: 11, data: [{ id: 'a', name: 'New blue' }] }
  pullDown(view)
  await shows('New blue+ 添加')
  keep()
  await shows('New blue- 移除')
})

test('a choice that the host does not keep is none', async () => {
  const { view, shows } = showScreen(new MyTeachingPage('m'))
  await shows('Blue')
  host.replies.Cache = ({ cache }) => (cache === 'get' ? null : false)
  buttons(view)[0]?.click()
  await expect.poll(() => host.toasts).toEqual(['操作失败，请重试'])
  expect(buttons(view)[0]?.textContent).toBe('+ 添加')
})

test('a refusal is not taken for an empty list', async () => {
  reply = { state: 30, note: '维护中' }
  host.store.delete('amy_MyTeaching')
  const { tap, shows, hides } = showScreen(new MyTeachingPage('m'))
  await tap('加载失败，点击重试')
  await hides('暂无书本可添加')
  reply = { state: 11, data: [] }
  await tap('加载失败，点击重试')
  await shows('暂无书本可添加')
})
