import { beforeEach, expect, test, vi } from 'vitest'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { HostError } from '@/platform/HostTransport.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExerciseRunState } from './ExerciseRunState.ts'
import { itemAnswerRequest } from './itemRequests.ts'

interface Work {
  score: number | null
  /** Of an exercise that is all of its item. */
  item?: { status: string; updateAt?: string }
}

/** A homework of one question. The phone keeps the answer, which is its score. */
class Exercise extends AppWidget {
  constructor(
    /** As its list shows it. */
    readonly opened: Work,
  ) {
    super()
  }
  createState() {
    return new ExerciseState()
  }
}

class ExerciseState extends ExerciseRunState<Exercise> {
  protected override readonly keepsAnswers = true
  protected override get isUntouched() {
    return kept === null
  }
  protected override get remainingCount() {
    return kept === null ? 1 : 0
  }
  protected override async storeAnswers() {
    return true
  }
  protected override async clearCache() {
    kept = null
    return true
  }
  protected override async noteMistakes() {
    noted = kept
    whileNoted()
  }
  protected override get shared() {
    const { score: earlier, item } = this.widget.opened
    const ask = async () => {
      const request = itemAnswerRequest({ taskId: 'i1', courseTask: null }, 1)
      const { data } = await this.postTask(request, { returnSuccessOnly: true })
      return Object(data).score as number | null
    }
    return {
      place: 'p',
      known: { earlier, ask },
      item: item ? new TaskBadDetailsData({ id: 'i1', ...item }) : null,
    }
  }
  protected override sendAnswers() {
    const result = kept ?? 0
    const { place, known } = this.shared
    return this.sendOnce({ place, answers: String(result), result }, known, () =>
      this.postAnswers(new VLDioRequestTask({ path: '/save', data: { score: result } })),
    )
  }
  override initState() {
    super.initState()
    this.startTimeCount()
  }
  override widgetOfContent() {
    return null
  }
  override build() {
    const answer = () => {
      kept = 60
      void this.keepAnswers()
    }
    return (
      <>
        <button type="button" onClick={answer}>
          answer
        </button>
        <button type="button" onClick={() => this._pop()}>
          back
        </button>
      </>
    )
  }
}

const question = '这份练习已经在其他设备上提交过，要用这里的作答代替吗？'
let host: FakeHost
let pupil: string
let kept: number | null
/** For the statistics. */
let noted: number | null
let whileNoted: () => void
let server: Work
/** What the server says in place of what it knows. */
let trouble: unknown

beforeEach(() => {
  host = new FakeHost()
  kept = noted = trouble = null
  whileNoted = () => {}
  server = { score: null }
  host.backend = path => {
    if (path === '/save') return { state: 11 }
    if (trouble instanceof Error) throw trouble
    if (trouble) return trouble
    return { state: 11, data: path.endsWith('getHomeworkAnswer') ? server : server.item }
  }
  pupil = crypto.randomUUID()
  logIn(pupil)
})

const open = (opened: Work) => showScreen(new Exercise(opened))
const saved = () => host.bodiesOf('/save').map(({ score }) => score)

let passed = 0
for (const clock of [Date, performance]) {
  const now = clock.now.bind(clock)
  vi.spyOn(clock, 'now').mockImplementation(() => now() + passed)
}

const moment = 10_000
const hour = 3_600_000

/** The device lies there. */
function rest(time = hour) {
  passed += time
}

const toDo = { status: '0' }
const done = { status: '1', updateAt: 'monday' }

test.each<[name: string, before: Work, after: Work]>([
  ['a first result', { score: null }, { score: 95 }],
  ['a second one', { score: 80 }, { score: 95 }],
  ['a whole item', { score: null, item: toDo }, { score: 95, item: done }],
  [
    'a whole item, once more',
    { score: 80, item: done },
    { score: 95, item: { ...done, updateAt: 'tuesday' } },
  ],
])('%s from another device stays unless the pupil says otherwise', async (_, before, after) => {
  const run = open(before)
  await run.tap('answer')
  rest()
  server = after
  await run.tap('back')
  await run.shows(question)
  await run.tap('不代替')
  // Whoever shows the exercise asks the server.
  expect(await run.closed).toMatchObject({ refreshData: true, isUnsure: true })
  expect([saved(), kept, noted]).toEqual([[], null, null])
})

test.each<[name: string, before: Work, after?: Work]>([
  ['does it for the first time', { score: null }],
  ['does it again', { score: 80 }],
  ['does a whole item again', { score: 80, item: done }],
  ['got it back from the teacher', { score: 80, item: toDo }],
])('who has one device and %s is asked nothing, however long it takes', async (_, before, after = before) => {
  const run = open(before)
  await run.tap('answer')
  rest()
  server = after
  await run.tap('back')
  expect(await run.closed).toMatchObject({ refreshData: true })
  expect([saved(), noted]).toEqual([[60], 60])
})

test('the pupil is asked once, however many tries it takes, and nothing goes out without a log-in', async () => {
  const run = open({ score: null })
  await run.tap('answer')
  rest()
  server = { score: 95 }
  whileNoted = () => UserData.refreshLoggedUserData(null)
  await run.tap('back')
  await run.tap('代替')
  await run.shows('上传答案失败，请重试')
  expect([saved(), kept]).toEqual([[], 60])
  logIn(pupil)
  whileNoted = () => {}
  await run.tap('确定')
  expect(await run.closed).toMatchObject({ refreshData: true })
  expect(saved()).toEqual([60])
})

test('answers of an earlier visit give way too, without a further request', async () => {
  const first = open({ score: null })
  await first.tap('answer')
  first.navigator.pop()
  await first.closed
  const again = open({ score: 95 })
  await again.tap('back')
  await again.shows(question)
  await again.tap('代替')
  expect(await again.closed).toMatchObject({ refreshData: true })
  expect(host.callsOf('request')).toHaveLength(1)
  expect(saved()).toEqual([60])
})

test.each([
  ['a result', undefined],
  ['a whole item', toDo],
])('what this device has sent itself is no news when it shows late: %s', async (_, item) => {
  const first = open({ score: null, item })
  await first.tap('answer')
  await first.tap('back')
  await first.closed
  // The list still shows what was before.
  const again = open({ score: null, item })
  await again.tap('answer')
  rest()
  server = { score: 60, item: done }
  await again.tap('back')
  expect(await again.closed).toMatchObject({ refreshData: true })
  expect(saved()).toEqual([60, 60])
})

test('another device may reach a score that this one had before', async () => {
  const first = open({ score: null })
  await first.tap('answer')
  await first.tap('back')
  await first.closed
  rest()
  const again = open({ score: 95 })
  await again.tap('answer')
  rest()
  server = { score: 60 }
  await again.tap('back')
  await again.shows(question)
})

test('what the server has said before the device was left does not count', async () => {
  const run = open({ score: null })
  rest()
  let answer = () => {}
  const { backend } = host
  host.backend = async (...request) => {
    const reply = backend(...request)
    await new Promise<void>(resolve => (answer = resolve))
    return reply
  }
  await run.tap('answer')
  await expect.poll(() => host.callsOf('request')).toHaveLength(1)
  rest()
  server = { score: 95 }
  host.backend = backend
  await run.tap('back')
  answer()
  await run.shows(question)
})

test('a recording that the host ends only as the pupil comes back hides no rest', async () => {
  const run = open({ score: null })
  await run.tap('answer')
  rest()
  FlutterEvaluatePluginV2.shared.volume.next(null)
  server = { score: 95 }
  await run.tap('back')
  await run.shows(question)
})

test.each([
  ['without a line', new Error('no network'), hour],
  ['after a new log-in', { state: 22 }, moment],
])('nothing is replaced %s', async (_, reply, time) => {
  const run = open({ score: null })
  await run.tap('answer')
  rest(time)
  server = { score: 95 }
  trouble = reply
  await run.tap('back')
  await run.shows('上传答案失败，请重试')
  trouble = null
  logIn(pupil)
  await run.tap('确定')
  await run.shows(question)
  expect(saved()).toEqual([])
})

test('after an hour the old answers wait for the word of a slow server, however often the pupil pauses', async () => {
  const run = open({ score: null })
  rest()
  trouble = new Promise(() => {})
  await run.tap('answer')
  rest(moment)
  await run.tap('back')
  await new Promise(resolve => setTimeout(resolve, 3500))
  expect(saved()).toEqual([])
})

test('after an hour the pupil decides where the server stays silent, and keeps the answers otherwise', async () => {
  const run = open({ score: null })
  await run.tap('answer')
  rest()
  trouble = new HostError('timeout', 'The server keeps silent')
  await run.tap('back')
  await run.shows('暂时查不到')
  await run.tap('取消')
  await run.hides('暂时查不到')
  await run.shows('上传答案失败，请重试')
  expect([saved(), kept]).toEqual([[], 60])
  await run.tap('确定')
  await run.tap('提交')
  expect(await run.closed).toMatchObject({ refreshData: true })
  expect(saved()).toEqual([60])
})

test.each([
  ['the server does not want to tell', { state: 30 }, hour],
  ['the server fails when asked', 500, hour],
  ['nobody can read', 'busy', hour],
  ['the line is bad', new Error('no network'), moment],
  ['the line is slow', new Promise(() => {}), moment],
])('after a rest the answers go in also where %s what there is', async (_, reply, time) => {
  const run = open({ score: null })
  await run.tap('answer')
  rest(time)
  trouble = reply
  await run.tap('back')
  expect(await run.closed).toMatchObject({ refreshData: true })
  expect(saved()).toEqual([60])
})
