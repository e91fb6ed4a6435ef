import { beforeEach, expect, test } from 'vitest'
import { FrameCallbacks } from '@/toolkit/FrameCallbacks.ts'
import { VLRefreshController } from './VLRefreshController.ts'

/** Whatever waits for the next frame, or for that after it, has run. */
const frames = async () => {
  for (let count = 0; count < 3; count++) {
    await new Promise(resolve => FrameCallbacks.afterNextFrame(resolve))
  }
}
let refresh = async () => {}
let load = async () => {}
let calls: string[] = []

const list = {
  onRefresh: () => {
    calls.push('refresh')
    return refresh()
  },
  onLoad: () => {
    calls.push('load')
    return load()
  },
  showTop: () => {},
}

beforeEach(() => {
  calls = []
  refresh = async () => {}
  load = async () => {}
})

test('a new list refreshes once, however many ask for it and however fast the answer is', async () => {
  const controller = new VLRefreshController({ initialRefresh: true })
  refresh = async () => controller.refreshCompleted()
  controller.requestRefresh()
  expect(calls).toEqual([])
  const leave = controller.attach(list)
  controller.requestRefresh()
  await frames()
  expect(calls).toEqual(['refresh'])

  // The list is built anew before the answer to a refresh has come.
  refresh = async () => {}
  controller.requestRefresh()
  controller.requestRefresh()
  leave()
  controller.attach(list)
  await frames()
  expect(calls).toEqual(['refresh', 'refresh', 'refresh'])
  controller.dispose()
  controller.dispose()
  controller.requestRefresh()
  expect(calls.length).toBe(3)
})

test('the last mark of a load counts, until a refresh begins', async () => {
  const controller = new VLRefreshController()
  controller.attach(list)
  void controller.load()
  void controller.load()
  expect(calls).toEqual(['load'])
  controller.loadComplete()
  controller.loadNoData()
  await frames()
  expect([controller.loadState.value, controller.canLoad]).toEqual(['noMore', false])

  controller.loadNoData()
  controller.requestRefresh()
  await frames()
  expect(controller.loadState.value).toBe('idle')
  void controller.load()
  expect(calls).toEqual(['load', 'refresh'])
})

test('a hook that fails without a mark ends the refresh, or says that the load failed', async () => {
  const controller = new VLRefreshController()
  controller.attach(list)
  load = () => Promise.reject(new Error('no network'))
  await expect(controller.load()).rejects.toThrow('no network')
  await frames()
  expect(controller.loadState.value).toBe('failed')

  load = async () => {
    controller.loadNoData()
    throw new Error('after the mark')
  }
  await expect(controller.load()).rejects.toThrow()
  await frames()
  expect(controller.loadState.value).toBe('noMore')
})
