import { afterEach, expect, test, vi } from 'vitest'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ExerciseRunState } from './ExerciseRunState.ts'

/** The smallest exercise: two questions, each answered by a tap. */
class Exercise extends AppWidget {
  constructor(readonly keepsAnswers: boolean) {
    super()
  }
  createState() {
    return new ExerciseState()
  }
}

const reading = OralEvaluatedItemV2.fromJson({ recordFilePath: '/recording.wav' })
let hasRoom = true
let stored: number[] = []
let told: boolean[] = []

class ExerciseState extends ExerciseRunState<Exercise> {
  private answers = 0
  protected override get keepsAnswers() {
    return this.widget.keepsAnswers
  }
  protected override get isUntouched() {
    return this.answers === 0
  }
  protected override get remainingCount() {
    return 2 - this.answers
  }
  protected override async storeAnswers() {
    if (hasRoom) stored.push(this.answers)
    return hasRoom
  }
  protected override async clearCache() {
    stored = []
    return true
  }
  protected override tellLists(isUnsure: boolean) {
    told.push(isUnsure)
  }
  protected override sendAnswers() {
    return this.postAnswers(new VLDioRequestTask({ path: '/save', data: { time: this._wasteTime } }))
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
      this.answers += 1
      void this.keepAnswers()
      if (this.remainingCount === 0) void this.saveAnswer()
    }
    return (
      <>
        <button type="button" onClick={answer}>
          answer
        </button>
        <button type="button" onClick={() => void this.keepReading(reading, async () => null)}>
          read
        </button>
        <button type="button" onClick={() => this._pop()}>
          back
        </button>
      </>
    )
  }
}

let passed = 0
const clock = performance.now.bind(performance)

const bucketConfigs = { answerMediaBucketName: { bucketName: 'm' } }

function open(
  answers: ConstructorParameters<typeof FakeHost>[0] = {},
  { keepsAnswers = true, verdict = {} } = {},
) {
  hasRoom = true
  stored = []
  told = []
  const host = new FakeHost(answers)
  const sent: unknown[] = []
  let isOnline = true
  host.backend = (_, body) => {
    sent.push(body)
    if (!isOnline) throw new Error('no network')
    return { state: 11, data: verdict }
  }
  vi.spyOn(performance, 'now').mockImplementation(() => clock() + passed)
  logIn('7')
  return {
    ...showScreen(new Exercise(keepsAnswers)),
    sent,
    goOnline: (online: boolean) => {
      isOnline = online
    },
  }
}

afterEach(() => void vi.restoreAllMocks())

function leaveApp(time: number) {
  for (const state of ['hidden', 'visible'] as const) {
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
    if (state === 'hidden') passed += time
  }
}

test('answers are handed in once, with the time at the questions alone, and the phone forgets them', async () => {
  const run = open()
  await run.tap('answer')
  passed += 5000
  leaveApp(3_600_000)
  run.goOnline(false)
  await run.tap('answer')
  await run.tap('back')
  await run.shows('上传答案失败，请重试')
  // To switch the network on.
  leaveApp(60_000)
  passed += 60_000
  run.goOnline(true)
  await run.tap('确定')
  expect(await run.closed).toMatchObject({ refreshData: true })
  expect(run.sent).toEqual([{ time: 5 }, { time: 5 }])
  expect(stored).toEqual([])
  expect(told).toEqual([true, false])
})

test('a sheet that comes while the answers are on their way does not outlive the exercise', async () => {
  const run = open()
  const { navigator } = run
  await run.tap('answer')
  await run.tap('answer')
  void showModal({ navigator, route: null }, () => 'a word')
  await run.closed
  expect(navigator.routes).toHaveLength(1)
})

test('lists do not take for done what the teacher does not accept', async () => {
  const run = open({}, { verdict: { minFinishRate: 80, score: 60, scoreRate: 60 } })
  await run.tap('answer')
  await run.tap('answer')
  await run.shows('作业将被打回')
  expect(told).toEqual([true])
})

test('a pupil whose phone is full hears so once, and can make room', async () => {
  const run = open()
  hasRoom = false
  await run.tap('answer')
  await run.shows('答案没能保存到手机')
  hasRoom = true
  await run.tap('重试')
  await run.hides('答案没能保存到手机')
  expect(stored.at(-1)).toBe(1)

  await run.tap('back')
  await run.tap('取消')
  hasRoom = false
  await run.tap('back')
  await run.tap('确定')
  expect(await run.closed).toMatchObject({ refreshData: false })
})

test('nobody has to wait for a recording that does not get through', async () => {
  const run = open({
    Init: () => ({ data: { endPoint: 'e.com', ossRefreshUrl: 'x', bucketConfigs } }),
    uploadFile: () => new Promise(() => {}),
  })
  await run.tap('answer')
  await run.tap('read')
  await run.tap('back')
  await run.shows('还没有保存好')
  await run.tap('继续等待')
  await run.hides('还没有保存好')
  await run.tap('back')
  await run.tap('退出')
  expect(await run.closed).toMatchObject({ refreshData: false })
})

test('where nothing keeps the answers, a second failure offers the way out with what it costs', async () => {
  const run = open({}, { keepsAnswers: false })
  run.goOnline(false)
  await run.tap('answer')
  await run.tap('answer')
  await run.tap('取消')
  await run.hides('上传答案失败')
  await run.tap('back')
  await run.shows('现在退出会丢失本次的记录')
  await run.tap('退出')
  expect(await run.closed).toMatchObject({ refreshData: false })
  expect(stored).toEqual([])
})

test('what one pupil has answered is not handed in by another', async () => {
  const run = open()
  await run.tap('answer')
  logIn('8')
  await run.closed
  expect(run.sent).toEqual([])
  expect(stored.at(-1)).toBe(1)
})
