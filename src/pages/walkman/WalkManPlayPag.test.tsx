import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { isJustHandedIn } from '@/common/run/receipts.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { TaskBagDetailsPage } from '@/pages/home/task/TaskBagDetailsPage.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { asMap, parseJson } from '@/platform/json.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { AlbumDetailsModel } from './model/AlbumDetailsModel.ts'
import { listening } from './player/listening.ts'
import { WalkManPlayPag } from './WalkManPlayPag.ts'

const savePath = '/apiv2/student/answer/saveHomeworkAnswer'
const lost = new Error('No network')

let host: FakeHost
let answers: unknown[]
/** What the next requests to a path get in place of the usual reply. */
let troubles: Record<string, unknown[]>

beforeEach(async () => {
  FakeSound.install()
  FakeSound.lengthOf = () => 0.4
  await VLAudioPlayer.release()
  answers = []
  troubles = {}
  host = new FakeHost()
  host.backend = async (path, body) => {
    const trouble = await troubles[path]?.shift()
    if (trouble instanceof Error) throw trouble
    if (trouble) return trouble
    if (path === savePath) answers.push(asMap(body)?.t)
    const material = { id: 'm', title: 'Kite', mediaUrl: 'https://a.example/m.mp3' }
    return { state: 11, data: path.endsWith('ItemId') ? { listenReadMaterialData: material } : material }
  }
  logIn('amy')
})

const task = () => new TaskBadDetailsData({ id: 't', name: 'Listen', flag: 27, status: '0', totalScore: 10 })

test('homework that does not come can be tried again, and an answer that gets lost is sent once more', async () => {
  troubles = {
    '/apiv2/common/material/getMaterialByItemId': [lost],
    [savePath]: [lost],
    // Whether it has arrived all the same.
    '/apiv2/student/homework/getSimpleHomeworkItem': [500],
  }
  const finished: unknown[] = []
  const events = EnentBusUtils.eventBus.on(FinishHomeworkTask).subscribe(event => finished.push(event))
  const item = task()
  const { tap, shows, closed } = showScreen(new WalkManPlayPag({ task: item, taskList: [item] }))
  await tap('加载失败，点击重试')
  await shows('上传答案失败，请重试')
  await tap('确定')
  await closed
  expect(answers).toEqual([
    {
      itemId: 't',
      userId: 'amy',
      clazzId: '3',
      score: 100,
      totalScore: 10,
      wasteTime: expect.closeTo(0, -1),
    },
  ])
  expect([FakeSound.ended.length, finished.length, host.toasts]).toEqual([1, 1, ['完成作业']])
  events.unsubscribe()
})

test.each(['播放列表', '全屏'])(
  'what %s has opened closes with the page when the last item has been heard',
  async name => {
    let arrive = () => {}
    troubles[savePath] = [new Promise<void>(resolve => (arrive = resolve))]
    const film = { id: 'm', title: 'Kite', mediaType: 'VIDEO', mediaUrl: 'https://a.example/m.mp4' }
    troubles['/apiv2/common/material/getMaterialByItemId'] = [
      { state: 11, data: { listenReadMaterialData: film } },
    ]
    const item = task()
    const { tap, closed, navigator } = showScreen(new WalkManPlayPag({ task: item, taskList: [item] }))
    await tap(name)
    await expect.poll(() => navigator.routes.length).toBe(3)
    arrive()
    await closed
    expect(navigator.routes).toHaveLength(1)
  },
)

test('homework that was heard, but not handed in, is sent when the pupil comes back, and not heard again', async () => {
  const open = () => {
    const item = task()
    return showScreen(new WalkManPlayPag({ task: item, taskList: [item] }))
  }
  troubles[savePath] = [lost]
  const first = open()
  await first.shows('上传答案失败，请重试')
  await first.tap('取消')
  await first.tap('返回')
  await first.closed
  expect([answers, host.store.has('walkmanHomework_amy_t')]).toEqual([[], true])
  await open().closed
  expect([answers.length, FakeSound.ended.length]).toEqual([1, 1])
  await expect.poll(() => host.store.has('walkmanHomework_amy_t')).toBe(false)
})

test('homework that has arrived without a receipt and is then sent back has to be heard anew', async () => {
  const heard = JSON.stringify({ seconds: 3, updateAt: 'earlier' })
  host.store.set('walkmanHomework_amy_t', heard)
  const open = (more: object) => {
    const item = Object.assign(task(), { updateAt: 'later' }, more)
    return showScreen(new WalkManPlayPag({ task: item, taskList: [item] }))
  }
  const done = open({ status: '1' })
  await expect.poll(() => host.store.has('walkmanHomework_amy_t')).toBe(false)
  await done.tap('返回')
  await done.closed
  FakeSound.lengthOf = () => 60
  // Also when the phone has not seen it as finished meanwhile.
  for (const known of [null, heard]) {
    if (known) host.store.set('walkmanHomework_amy_t', known)
    const sentBack = open({ score: 100 })
    await sentBack.tap('暂停')
    await sentBack.tap('返回')
    await sentBack.closed
  }
  expect(answers).toEqual([])
})

test.each(['确定', '取消'])('homework whose receipt was lost is not handed in again (%s)', async choice => {
  const item = { id: `item ${choice}`, name: 'Listen', flag: 27, status: '0' }
  host.backend = path => {
    if (path.endsWith('findItemListByBagId')) return { state: 11, data: { itemList: [item] } }
    if (path.endsWith('getSimpleHomeworkItem')) return { state: 11, data: item }
    if (path !== savePath) {
      return { state: 11, data: { listenReadMaterialData: { id: 'm', mediaUrl: 'https://a.example/m.mp3' } } }
    }
    answers.push(path)
    item.status = '1'
    throw lost
  }
  const { tap, shows, view } = showScreen(new TaskBagDetailsPage('bag'))
  await shows('去完成')
  const row = [...view.querySelectorAll('button')].find(each => each.textContent?.includes('去完成'))
  row?.click()
  await shows('上传答案失败，请重试')
  await tap(choice)
  if (choice === '取消') await tap('返回')
  await shows('已完成')
  expect(answers).toHaveLength(1)
})

test('an answer reaches the teacher although the pupil leaves before it is there', async () => {
  let arrive = () => {}
  troubles[savePath] = [new Promise<void>(resolve => (arrive = resolve))]
  const item = task()
  const { tap, closed } = showScreen(new WalkManPlayPag({ task: item, taskList: [item] }))
  await expect.poll(() => troubles[savePath]).toEqual([])
  await tap('返回')
  await closed
  const again = task()
  const second = showScreen(new WalkManPlayPag({ task: again, taskList: [again] }))
  await second.shows('Listen')
  await expect.poll(() => second.button('播放')).toBeTruthy()
  // A classmate takes the phone, and has the same homework.
  logIn('ben')
  arrive()
  await expect.poll(() => item.finished).toBe(true)
  expect(answers).toHaveLength(1)
  expect(isJustHandedIn('t')).toBe(false)
})

test('the bag hears of the last practice also when its score came only as the pupil left', async () => {
  const scorePath = '/apiv2/common/answer/getHomeworkAnswerScore'
  const practice = { materialId: 'q', materialCategory: 1 }
  const scores: unknown[] = []
  host.backend = path => {
    const trouble = troubles[path]?.shift()
    if (trouble) throw trouble
    const material = { id: 'm', mediaUrl: 'https://a.example/m.mp3', materialList: [practice] }
    return { state: 11, data: path === scorePath ? scores : { listenReadMaterialPracticeData: material } }
  }
  const item = new TaskBadDetailsData({ id: 't', flag: 30, status: '0' })
  const { tap, shows } = showScreen(new WalkManPlayPag({ task: item, taskList: [] }))
  await shows('你有1个配套练习待完成')
  scores.push({ ...practice, score: 90 })
  troubles[scorePath] = [lost]
  new FinishHomeworkTask({ data: { flag: '30' } }).fireEvent()
  await expect.poll(() => troubles[scorePath]).toEqual([])
  const finished: unknown[] = []
  const events = EnentBusUtils.eventBus.on(FinishHomeworkTask).subscribe(event => finished.push(event))
  await tap('返回')
  await expect.poll(() => finished).toHaveLength(1)
  events.unsubscribe()
})

test('questions that were sent back are begun anew only after a question, and show their result once they are done', async () => {
  const practice = { materialId: 'q', materialCategory: 1, materialName: '听力', score: 40 }
  const material = { id: 'm', mediaUrl: 'https://a.example/m.mp3', duration: 200, materialList: [practice] }
  host.backend = path => ({
    state: 11,
    data: path.endsWith('Score') ? [practice] : { listenReadMaterialPracticeData: material },
  })
  // It was heard before, and waits for the pupil.
  host.store.set('walkmanPractice_amy_sent back_m', '1')
  const opened = () => host.callsOf('task').map(({ item }) => asMap(parseJson(String(item)))?.status)
  const sentBack = new TaskBadDetailsData({ id: 'sent back', flag: 30, status: '0', answerTimes: 2 })
  const { tap, shows } = showScreen(new WalkManPlayPag({ task: sentBack, taskList: [] }))
  await shows('00:00/03:20')
  await tap('练习')
  await tap('听力40分')
  await tap('取消')
  expect(opened()).toEqual([])
  await tap('听力40分')
  await tap('确定')
  await expect.poll(opened).toEqual(['0'])
  practice.score = 90
  new FinishHomeworkTask({ data: { flag: '30', materialId: 'q' } }).fireEvent()
  await tap('听力90分')
  await expect.poll(opened).toEqual(['0', '1'])
  const [item] = host.callsOf('task').map(call => parseJson(String(call.item)))
  expect(item).toMatchObject({ id: 'sent back', materialId: 'q', paperGroupId: 'q' })
})

test.each([
  [
    'holds back the answers',
    { toPublic: 2, publicTime: '2099-01-01 08:00:00' },
    '要老师公布答案才能查看报告噢',
  ],
  ['shows them', {}, '当前作业不允许重复作答哦~'],
])('a practice for a single attempt is not read aloud again when the teacher %s', async (_, item, told) => {
  VLAppContext.shared.requestPublicHeaders = { udid: 'p1' }
  const practice = { materialId: 'q', materialCategory: 3, materialName: '跟读' }
  const sections = [{ id: 's', text: 'A kite.', audioEval: true }]
  const materialList = [practice, { materialId: 'r', materialCategory: 1 }]
  const material = { id: 'm', mediaUrl: 'https://a.example/m.mp3', materialList, sections }
  host.backend = path => {
    const scores = [{ ...practice, score: 60 }]
    return {
      state: 11,
      data: path.endsWith('Score') ? scores : { listenReadMaterialPracticeData: material },
    }
  }
  // Another practice of the item is still open.
  const open = new TaskBadDetailsData({ id: 't', flag: 30, status: '0', answerTimes: 2, ...item })
  const { tap } = showScreen(new WalkManPlayPag({ task: open, taskList: [] }))
  await tap('练习')
  await tap('跟读60分')
  if (!('toPublic' in item)) {
    await expect.poll(() => host.callsOf('open')[0]?.url).toContain('?itemId=t&userId=amy&')
    await tap('再做一次')
  }
  await expect.poll(() => host.toasts).toEqual([told])
})

test('a sound that breaks off says so, and goes on from there with a tap', async () => {
  FakeSound.lengthOf = () => 60
  const albumDetailsModel = AlbumDetailsModel.fromJson({ id: 'a', listenReadMaterialList: [{ id: 'm' }] })
  const [material] = albumDetailsModel.listenReadMaterialList ?? []
  if (!material) return
  const { button, tap } = showScreen(new WalkManPlayPag({ albumDetailsModel, material }))
  await expect.poll(() => button('暂停')).toBeTruthy()
  listening.player?.seek(40_000)
  FakeSound.current?.dispatchEvent(new Event('error'))
  await expect.poll(() => host.toasts).toEqual(['音频加载失败，请检查网络后重试'])
  await tap('播放')
  await expect.poll(() => FakeSound.current?.currentTime).toBeGreaterThan(40)
  listening.player?.end()
})

test('an album falls silent when another pupil logs in, and stays with the one who listened', async () => {
  FakeSound.lengthOf = () => 60
  const albumDetailsModel = AlbumDetailsModel.fromJson({ id: 'a', listenReadMaterialList: [{ id: 'm' }] })
  const [material] = albumDetailsModel.listenReadMaterialList ?? []
  if (!material) return
  const { button, tap } = showScreen(new WalkManPlayPag({ albumDetailsModel, material }))
  await expect.poll(() => button('暂停')).toBeTruthy()
  await tap('返回')
  await expect.poll(() => listening.player?.isAttended).toBe(false)
  expect(VLAudioPlayer.isPlaying).toBe(true)
  logIn('ben')
  await expect.poll(() => VLAudioPlayer.isPlaying).toBe(false)
  expect(listening.player).toBeNull()
  const keys = [...host.store.keys()].filter(key => key.startsWith('WalkMan'))
  expect(keys.sort()).toEqual(['WalkManCache_amy_', 'WalkManListeningCache_amy_', 'WalkManPlayCache_amy_a'])
})
