import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { BusyEngine } from './fixtures/BusyEngine.ts'
import { EngineHost } from './fixtures/EngineHost.ts'
import { SSOralEvaluateConfigV2 } from './SSOralEvaluateConfigV2.ts'
import { VLOralEvaluateStatusEventNotification } from './VLOralEvaluateStatusEventNotification.ts'
import { VLOralEvaluateTaskV2 } from './VLOralEvaluateTaskV2.ts'

const bridge = FlutterEvaluatePluginV2.shared
let host: EngineHost
let taskCount = 0

beforeEach(() => {
  vi.useFakeTimers()
  host = new EngineHost()
})

afterEach(() => {
  vi.useRealTimers()
  bridge.tasks.clear()
  bridge.clearEngineState()
  bridge.isEvaluating = false
  bridge.isBusy = false
  delete window.velmoHost
})

function makeTask({ duration = 10_000, engine = EngineType.sound } = {}) {
  const task = new VLOralEvaluateTaskV2(
    engine,
    `task-${++taskCount}`,
    SSOralEvaluateConfigV2.word('cat'),
    duration,
  )
  const seen: string[] = []
  task.statusDataBlock = ({ status, data }) => seen.push(data === true ? `${status} tick` : status)
  return { task, seen }
}

const flags = () => [bridge.isEvaluating, bridge.isBusy, bridge.isStarting]
const pass = (time: number) => vi.advanceTimersByTimeAsync(time)

test('records until the limit, tells the module when it begins and ends, and gives the score', async () => {
  let announced = 0
  const subscription = EnentBusUtils.eventBus
    .on(VLOralEvaluateStatusEventNotification)
    .subscribe(() => announced++)
  const { task, seen } = makeTask({ duration: 1050 })
  const started = task.start()
  expect(flags()).toEqual([false, true, true])
  expect((await started).data).toBe(true)
  host.status(task.taskId, 'recording', { volume: 40, reqId: 'r1' })
  expect(flags()).toEqual([true, true, false])
  await pass(1000)
  expect(host.calls).toEqual(['initSDK', 'start'])
  expect(task.elapsed).toBe(1000)
  await pass(100)
  expect(host.calls).toEqual(['initSDK', 'start', 'end'])
  expect(seen).toEqual(['Recording', ...Array(11).fill('Recording tick')])
  expect(task.elapsed).toBe(1100)

  host.status(task.taskId, 'evaluating', { reqId: '' })
  host.status(task.taskId, 'success', { result: { result: { overall: 87 } } })
  host.status(task.taskId, 'success', { result: { result: { overall: 1 } } })
  await pass(100)
  expect(task.statusData.lastEvaluatedItem?.resultOverall).toBe(87)
  expect([task.reqId, announced, bridge.tasks.size, ...flags()]).toEqual(['r1', 2, 0, false, false, false])
  subscription.unsubscribe()
})

test.each(['end', 'cancel'] as const)('an %s while the engine still starts reaches the host', async how => {
  const { task, seen } = makeTask()
  delete host.replies.initSDK
  delete host.replies.start
  const started = task.start()
  task[how]()
  host.answer('initSDK', true)
  await pass(0)
  expect(host.calls).toEqual(['initSDK', 'start'])
  host.answer('start', true)
  await started
  expect(host.calls).toEqual(['initSDK', 'start', how])
  await pass(500)
  expect(seen).toEqual([])
})

test('a screen that closes right after the start leaves no recording behind', async () => {
  const { task, seen } = makeTask()
  await task.start()
  task.cancelAndUnbind()
  host.status(task.taskId, 'recording')
  host.status(task.taskId, 'cancel')
  expect(host.calls.at(-1)).toBe('cancel')
  expect([seen, ...flags()]).toEqual([[], false, false, false])
})

test('a score that overtakes the reply of the start stays', async () => {
  const { task } = makeTask()
  delete host.replies.start
  const started = task.start()
  await pass(0)
  host.status(task.taskId, 'success', { result: { result: { overall: 90 } } })
  host.answer('start', true)
  await started
  await pass(500)
  expect(task.statusData.lastEvaluatedItem?.resultOverall).toBe(90)
})

test('a score that nobody can read counts as a failure, which the pupil is told', async () => {
  const { task } = makeTask()
  await task.start()
  host.status(task.taskId, 'success', { result: { result: 'busy' } })
  expect(task.statusData).toMatchObject({ status: 'EvaluateFailure', data: '评测失败，请重试' })
})

test('a score counts whatever the engine repeats of its request', async () => {
  const { task } = makeTask()
  await task.start()
  // As an iPhone asks.
  const params = { request: { symbol: false } }
  host.status(task.taskId, 'success', { result: { result: { overall: 90 }, params } })
  expect(task.statusData.lastEvaluatedItem?.resultOverall).toBe(90)
})

test.each(['cancel', 'success', 'failure'])(
  'a host that tells late of a reading without a score, with "%s", does not end the next one',
  async last => {
    const { task } = makeTask()
    await task.start()
    task.end()
    await pass(30_000)
    expect(task.statusData.status).toBe('EvaluateFailure')
    // However long the pupil reads why.
    await pass(10_000)
    await task.start()
    const again = `${task.taskId}~1`
    host.status(again, 'recording')
    for (let time = 0; time < 2; time++)
      host.status(task.taskId, last, { result: { result: { overall: 11 } } })
    expect(task.statusData.status).toBe('Recording')
    task.end()
    host.status(task.taskId, last, { result: { result: { overall: 11 } } })
    host.status(again, 'success', { result: { result: { overall: 90 } } })
    expect(task.statusData.lastEvaluatedItem?.resultOverall).toBe(90)
  },
)

test('the end of what the page before has recorded under the same id does not end the new recording', async () => {
  const { task, seen } = makeTask()
  delete host.replies.start
  const started = task.start()
  await pass(0)
  host.status(task.taskId, 'cancel')
  host.answer('start', true)
  expect((await started).data).toBe(true)
  await pass(100)
  expect(seen).toEqual(['Recording tick'])
  task.end()
  host.status(task.taskId, 'success', { result: { result: { overall: 90 } } })
  expect(task.statusData.lastEvaluatedItem?.resultOverall).toBe(90)
})

test('a refused end is told at once, unless the host evaluates all the same', async () => {
  host.replies.end = { error: { code: 7, message: 'busy' } }
  const [refused, evaluated] = [makeTask(), makeTask()]
  await refused.task.start()
  refused.task.end()
  await pass(0)
  expect(refused.seen).toEqual(['EvaluateFailure'])
  expect([host.calls.at(-1), bridge.tasks.size, ...flags()]).toEqual(['cancel', 0, false, false, false])

  delete host.replies.end
  await evaluated.task.start()
  evaluated.task.end()
  host.status(evaluated.task.taskId, 'evaluating')
  host.answer('end', { error: { code: 7, message: 'busy' } })
  await pass(100)
  expect(evaluated.seen).toEqual(['Evaluating'])
})

test('the clock does not turn an evaluation back into a recording', async () => {
  const { task } = makeTask()
  await task.start()
  host.status(task.taskId, 'evaluating')
  await pass(300)
  expect(task.statusData.status).toBe('Evaluating')
})

test('a second start is refused while the first runs', async () => {
  const [first, second] = [makeTask(), makeTask()]
  const started = first.task.start()
  expect((await second.task.start()).error?.detailMessage).toBe('操作太频繁，请稍候～(53002)')
  expect((await first.task.start()).error?.code).toBe(53002)
  await started
  expect([...bridge.tasks.keys()]).toEqual([first.task.taskId])
  await pass(100)
  expect(first.seen).toEqual(['Recording tick'])
})

test.each([
  [{ initSDK: false }, 53001],
  [{ start: { error: { code: 7, message: '没有录音权限' } } }, 7],
])('a host that answers %o gives the error to show', async (replies, code) => {
  const { task, seen } = makeTask()
  Object.assign(host.replies, replies)
  expect((await task.start()).error?.code).toBe(code)
  await pass(500)
  expect([seen, bridge.tasks.size, ...flags()]).toEqual([[], 0, false, false, false])
})

test('what the host says to a refusal reaches the pupil', async () => {
  new FakeHost({ initSDK: () => true, start: () => new Error('麦克风被占用') })
  expect((await makeTask().task.start()).error?.detailMessage).toBe('麦克风被占用(7)')
})

test('a host that never answers does not keep the pupil waiting for ever', async () => {
  const silent = makeTask()
  delete host.replies.start
  const started = silent.task.start()
  await pass(20_000)
  expect((await started).error?.code).toBe(53003)
  expect(host.calls.at(-1)).toBe('cancel')

  host.replies.start = true
  const { task, seen } = makeTask()
  await task.start()
  host.status(task.taskId, 'recording')
  task.end()
  host.status(task.taskId, 'evaluating')
  expect(flags()).toEqual([true, true, false])
  await pass(40_000)
  expect(seen).toEqual(['Recording', 'Evaluating', 'EvaluateFailure'])
  expect([bridge.tasks.size, ...flags()]).toEqual([0, false, false, false])
})

test('a start that the host does not confirm leaves no recording behind', async () => {
  const { task, seen } = makeTask()
  delete host.replies.start
  const started = task.start()
  await pass(0)
  host.status(task.taskId, 'recording')
  host.answer('start', null)
  await started
  expect(host.calls.at(-1)).toBe('cancel')
  expect([seen, ...flags()]).toEqual([['Recording', 'Cancelled'], false, false, false])
})

test('a long reading may take as long to be scored as it was', async () => {
  const { task } = makeTask({ duration: 90_000 })
  await task.start()
  await pass(60_000)
  task.end()
  host.status(task.taskId, 'evaluating')
  await pass(59_000)
  expect(task.statusData.status).toBe('Evaluating')
  await pass(1000)
  expect(task.statusData.status).toBe('EvaluateFailure')
})

test('taps on the end of a recording do not put off its failure', async () => {
  const { task, seen } = makeTask({ duration: 60_000 })
  await task.start()
  host.status(task.taskId, 'recording')
  for (let tap = 0; tap < 4; tap++) {
    task.end()
    await pass(10_000)
  }
  expect(seen).toEqual(['Recording', 'EvaluateFailure'])
})

test('reports how an evaluation ended, from the status on that asked for it', async () => {
  const reports: unknown[] = []
  const post = window.velmoHost?.postMessage
  window.velmoHost = {
    postMessage: text => {
      const { method, arguments: args } = JSON.parse(text)
      if (method === 'reportOralEvaluate') reports.push(args)
      post?.(text)
    },
  }
  const { task } = makeTask()
  task.statusDataBlock = ({ status }) => {
    if (status !== 'Recording') task.oralEvaluateResultReport()
  }
  await task.start()
  host.status(task.taskId, 'failure', { errorMsg: 'noise', reqId: 'r2' })
  expect(reports).toEqual([
    { moduleKey: '', engineType: 'singsound', reqId: 'r2', oralType: 'en.word.score', state: '0' },
  ])
})

test.each([
  [{ engineReady: true }, 'Initialized', true],
  ['{"engineReady": false}', 'Initializing', false],
  [{ engineReady: true, resetEngine: true }, undefined, undefined],
  [{ engineReady: 'true' }, undefined, undefined],
])('takes the engine state %o from the host', (params, status, ready) => {
  host.call('updateEngineParams', { engineType: 'zhiyan', params })
  const state = bridge.getEngineState('zhiyan')
  expect([state?.status, state?.engineReady]).toEqual([status, ready])
})

test.each([
  ['works', 0],
  ['often fails', 15],
])(
  'whatever is tapped while an engine %s, nothing records on once the screen has gone',
  async (_, faults) => {
    for (let seed = 1; seed <= 150; seed++) {
      let state = seed * 7919
      const random = (below: number) => {
        state = (state * 48271) % 2147483647
        return state % below
      }
      const engine = new BusyEngine(random, () => random(100) < faults)
      bridge.clearEngineState()
      const tasks = [makeTask({ duration: 2000 }).task, makeTask({ duration: 2000 }).task] as const
      for (let tap = 0; tap < 10; tap++) {
        // Mostly the same one.
        const task = tasks[random(5) === 0 ? 1 : 0]
        void [() => task.start(), () => task.start(), () => task.end(), () => task.cancel()][random(4)]?.()
        await pass(random(2) ? random(150) : random(2500))
      }
      for (const task of tasks) task.cancelAndUnbind()
      await pass(90_000)
      const left = [engine.recorded, bridge.tasks.size, vi.getTimerCount(), ...flags()]
      expect(left, `seed ${seed}`).toEqual([null, 0, 0, false, false, false])
    }
  },
)
