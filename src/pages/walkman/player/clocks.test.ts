import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { asMap } from '@/platform/json.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { HomeworkPlayer } from './HomeworkPlayer.ts'

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

function show(state: DocumentVisibilityState) {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
  document.dispatchEvent(new Event('visibilitychange'))
}

/** The phone's date moves, but none of its other clocks: it was changed, or the phone has slept. */
const moveDate = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000)

const answers: unknown[] = []

/** Homework of a minute, of which some has been heard. */
async function listen() {
  const task = new TaskBadDetailsData({ id: 't', flag: 27, status: '0' })
  const player = new HomeworkPlayer(task, [task], { onAllDone() {}, askToRetry: async () => false })
  onTestFinished(() => player.close())
  await player.open(task)
  await pass(10)
  expect(player.playerState).toBe('playing')
  return player
}

beforeEach(async () => {
  vi.useFakeTimers()
  onTestFinished(() => {
    show('visible')
    vi.restoreAllMocks()
    vi.useRealTimers()
  })
  FakeSound.install()
  FakeSound.lengthOf = () => 60
  await VLAudioPlayer.release()
  logIn('7')
  answers.length = 0
  new FakeHost().backend = (path, body) => {
    if (path.endsWith('saveHomeworkAnswer')) answers.push(asMap(body)?.t)
    return { state: 11, data: { listenReadMaterialData: { id: 'm', mediaUrl: 'https://a.example/m.mp3' } } }
  }
})

test('homework counts the time in which the page is seen or the sound is heard', async () => {
  const player = await listen()
  player.pause()
  await pass(5)
  show('hidden')
  await pass(1000)
  player.play()
  await pass(20)
  show('visible')
  await pass(31)
  expect(answers).toEqual([expect.objectContaining({ wasteTime: 65 })])
})

test('homework that still loads when the phone is put away plays all the same', async () => {
  const task = new TaskBadDetailsData({ id: 't', flag: 27, status: '0' })
  const player = new HomeworkPlayer(task, [task], { onAllDone() {}, askToRetry: async () => false })
  onTestFinished(() => player.close())
  void player.open(task)
  show('hidden')
  await pass(1)
  expect(player.playerState).toBe('playing')
})

test.each([-3600, 3600])('a date that moves by %d seconds leaves the sleep timer alone', async seconds => {
  const player = await listen()
  player.startSleepTimer(30)
  await pass(10)
  show('hidden')
  moveDate(seconds)
  await pass(10)
  show('visible')
  expect([player.playerState, player.sleepTimer.secondsLeft]).toEqual(['playing', 10])
  await pass(10)
  expect([player.playerState, player.sleepTimer.secondsLeft]).toEqual(['paused', null])
})

test('the sleep timer runs out while a silent phone sleeps', async () => {
  const player = await listen()
  player.startSleepTimer(600)
  player.pause()
  show('hidden')
  moveDate(500)
  show('visible')
  expect(player.sleepTimer.secondsLeft).toBe(100)
  show('hidden')
  moveDate(500)
  show('visible')
  await pass(0)
  expect(player.sleepTimer.secondsLeft).toBeNull()
})
