import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FinishExam } from '@/common/events/FinishExam.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap, parseJson } from '@/platform/json.ts'
import { AllExamOnlinePage } from './AllExamOnlinePage.tsx'

test('an exam that was handed in does not open as new when its list has not loaded since', async () => {
  logIn('amy')
  const host = new FakeHost()
  const exam = { id: 'e', name: '模考一', status: '0' }
  let down = /never/
  host.backend = path => {
    if (down.test(path)) throw new Error('no network')
    return { state: 11, data: { itemList: [exam] } }
  }
  const opened = () => host.callsOf('exam.online').map(({ item }) => asMap(parseJson(String(item)))?.status)
  const screen = showScreen(new AllExamOnlinePage())
  await screen.shows('去完成')
  const tapRow = () =>
    [...screen.view.querySelectorAll('button')].find(each => each.textContent?.includes('模考一'))?.click()
  tapRow()
  await expect.poll(opened).toEqual(['0'])

  exam.status = '1'
  down = /./
  EnentBusUtils.eventBus.fire(new FinishExam())
  await expect.poll(() => host.toasts).toEqual(['加载失败，请下拉刷新'])
  tapRow()
  await expect.poll(() => host.toasts).toHaveLength(2)
  down = /ForHomePage/
  tapRow()
  await expect.poll(opened).toEqual(['0', '1'])
})

test('nor while the server is late', async () => {
  logIn('amy')
  const host = new FakeHost()
  const exam = { id: 'late', name: '模考一', status: '0' }
  host.backend = () => ({ state: 11, data: { itemList: [exam] } })
  const { view, shows } = showScreen(new AllExamOnlinePage())
  await shows('去完成')
  const tapRow = () =>
    [...view.querySelectorAll('button')].find(each => each.textContent?.includes('模考一'))?.click()
  tapRow()
  await expect.poll(() => host.callsOf('exam.online')).toHaveLength(1)
  EnentBusUtils.eventBus.fire(new FinishExam())
  await expect.poll(() => host.sent('request')).toHaveLength(2)
  tapRow()
  await expect.poll(() => host.toasts).toEqual(['考试已提交，请稍后再看'])
  expect(host.callsOf('exam.online')).toHaveLength(1)
})
