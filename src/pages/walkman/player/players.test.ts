import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { createRandom, type Random } from '@/common/base/fixtures/createRandom.ts'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FakeSound } from '@/platform/fixtures/FakeSound.ts'
import { asMap } from '@/platform/json.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AlbumDetailsModel } from '../model/AlbumDetailsModel.ts'
import { PlayTypeEnum } from '../model/PlayTypeEnum.ts'
import { AlbumPlayer } from './AlbumPlayer.ts'
import { HomeworkPlayer } from './HomeworkPlayer.ts'
import { listening } from './listening.ts'
import type { MaterialPlayer } from './MaterialPlayer.ts'

const ids = ['m1', 'm2', 'm3', 'm4']
const addressOf = (id: unknown) => `https://sounds.example/${id}.mp3`
/** A sound of another screen. */
const word = addressOf('w1')
const lengths: Record<string, number> = { m1: 3, m2: 4, m3: 2.5, m4: 6, w1: 1 }

const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)

const material = (id: unknown) => ({ id, title: `Title ${id}`, mediaUrl: addressOf(id) })

/** A back end whose replies take their time, overtake each other and now and then get lost. */
function open(random: Random) {
  // The album's random order, too, is the same for the same seed.
  const chance = vi.spyOn(Math, 'random').mockImplementation(() => random.below(1e6) / 1e6)
  onTestFinished(() => chance.mockRestore())
  const host = new FakeHost()
  const requests: { path: string; body: unknown }[] = []
  host.backend = async (path, body) => {
    requests.push({ path, body })
    await new Promise(resolve => setTimeout(resolve, random.below(900)))
    if (random.below(12) === 0) throw new Error('No network')
    if (path.endsWith('detailDeep')) return { state: 11, data: material(asMap(asMap(body)?.t)?.id) }
    if (path.endsWith('getMaterialByItemId')) {
      const id = String(asMap(body)?.id).replace('task-', '')
      return { state: 11, data: { listenReadMaterialData: material(id) } }
    }
    return { state: 11, data: null }
  }
  return { host, requests }
}

/** Whatever plays is what the player shows. */
function expectStep(player: MaterialPlayer, id: string | null) {
  const sound = FakeSound.current
  const { materialDetails, playerState, progress } = player
  if (materialDetails) expect(materialDetails.id).toBe(id)
  if (sound?.src === word) expect(sound.playbackRate).toBe(1)
  if (!sound || sound.paused || sound.src === word) expect(playerState).not.toBe('playing')
  else {
    expect([playerState, sound.src]).toEqual(['playing', addressOf(id)])
    expect(progress.value.position / 1000).toBeCloseTo(sound.currentTime, 0)
    expect(sound.playbackRate).toBe(player.playbackRate)
  }
}

beforeEach(async () => {
  vi.useFakeTimers()
  FakeSound.install()
  FakeSound.lengthOf = address => lengths[address.slice(-6, -4)] ?? 0
  await VLAudioPlayer.release()
  logIn('7')
  onTestFinished(() => void vi.useRealTimers())
})

const seeds = Array.from({ length: 25 }, (_, index) => index + 1)

test.each(seeds)('an album stays in step, whatever the pupil and the network do (%d)', async seed => {
  const random = createRandom(seed)
  const { host } = open(random)
  const albumDetailsModel = AlbumDetailsModel.fromJson({
    id: 'album',
    listenReadMaterialList: ids.map((id, index) => ({ id, title: `Title ${id}`, seq: index + 1 })),
  })
  const list = albumDetailsModel.listenReadMaterialList ?? []
  const listenTo = () => AlbumPlayer.listenTo({ albumDetailsModel, material: random.of(list) })
  let player = listenTo()
  /** Sounds that have come to their end, or were moved there. */
  const finished = new Set<string>()

  const actions: Record<string, () => unknown> = {
    next: () => player.next(),
    previous: () => player.previous(),
    pick: () => void player.open(random.of(list)),
    sort: () => void list.reverse(),
    seek: () => player.seek(random.below(95) * 0.01 * player.progress.value.duration),
    skip: () => player.skip(random.of([-15, 15, 1])),
    speed: () => player.setPlaybackRate(random.of([0.5, 1, 2])),
    mode: () => player.changePlayType(),
    timer: () => player.setSleepTimer(random.of(player.regularTimeOptions.slice(0, 3))),
    shortTimer: () => player.startSleepTimer(random.below(4)),
    pause: () => player.playOrPause(),
    otherSound: () => void VLAudioPlayer.shared.playURL(word),
    listen: () => pass(random.below(7000)),
    async leave() {
      player.leavePage()
      await pass(random.below(3000))
      player = listenTo()
    },
  }
  for (let step = 0; step < 40; step++) {
    await actions[random.of(Object.keys(actions))]?.()
    const { position, duration } = player.progress.value
    if (player.durationRate === 1 || position === duration) finished.add(player.material.id ?? '')
    // A sound tells ten times a second where it is.
    await pass(100 + random.below(200))
    if (player.canSwitch) expectStep(player, player.material.id)
  }
  const stored = () => JSON.parse(String(host.store.get('WalkManPlayCache_7_album') ?? '{}')).materials ?? {}
  for (const id of FakeSound.ended) finished.add(id.slice(-6, -4))
  for (const [id, percent] of Object.entries(stored())) if (percent === 100) expect(finished).toContain(id)

  // From here on nothing gets lost and nobody touches the phone: the album plays in its order, and then rests.
  host.backend = (_, body) => ({ state: 11, data: material(asMap(asMap(body)?.t)?.id) })
  while (player.playType !== PlayTypeEnum.cycle) player.changePlayType()
  player.setSleepTimer({ key: '' })
  player.setPlaybackRate(1)
  const played: string[] = []
  player.addListener(() => {
    const { title, playerState } = player
    if (playerState === 'playing' && played.at(-1) !== title) played.push(title)
  })
  if (list[0]) void player.open(list[0])
  await pass(20_000)
  expect(played).toEqual(list.map(({ title }) => title))
  expectStep(player, list.at(-1)?.id ?? null)
  expect([player.playerState, stored()]).toEqual(['completed', { m1: 100, m2: 100, m3: 100, m4: 100 }])
  player.end()
})

test.each(seeds)('only the homework that was heard to its end is handed in, and once (%d)', async seed => {
  const random = createRandom(seed)
  const { host, requests } = open(random)
  const tasks = ids.map(id => new TaskBadDetailsData({ id: `task-${id}`, name: id, flag: 27, status: '0' }))
  /** What the server has, though the phone may not have heard so. */
  const arrived = new Set<unknown>()
  const doubles: unknown[] = []
  const { backend: reply } = host
  host.backend = (path, body) => {
    const itemId = asMap(asMap(body)?.t)?.itemId
    if (path.endsWith('getSimpleHomeworkItem'))
      return { state: 11, data: { status: arrived.has(asMap(body)?.id) ? '1' : '0' } }
    if (path.endsWith('saveHomeworkAnswer')) {
      if (arrived.has(itemId) && !tasks.find(({ id }) => id === itemId)?.finished) doubles.push(itemId)
      arrived.add(itemId)
    }
    return reply(path, body)
  }
  let isOver = false
  const player = new HomeworkPlayer(random.of(tasks), tasks, {
    onAllDone() {
      isOver = true
    },
    askToRetry: async () => true,
  })
  void player.open(player.task)
  const actions: Record<string, () => unknown> = {
    next: () => player.next(),
    previous: () => player.previous(),
    pick: () => player.pick(random.below(4)),
    skip: () => player.skip(random.of([-15, 1])),
    speed: () => player.setPlaybackRate(random.of([0.5, 1, 2])),
    afterCurrent: () => player.setSleepTimer({ key: random.of(['', '0']) }),
    pause: () => player.playOrPause(),
    listen: () => pass(random.below(9000)),
  }
  for (let step = 0; step < 40 && !isOver; step++) {
    await actions[random.of(Object.keys(actions))]?.()
    await pass(random.below(300))
    if (player.canSwitch) expectStep(player, player.task.name)
  }
  await pass(20_000)
  // Nothing more is heard while the last answer is on its way.
  player.pause()
  await pass(10_000)
  const handedIn = requests
    .filter(({ path }) => path.endsWith('saveHomeworkAnswer'))
    .map(({ body }) => String(asMap(asMap(body)?.t)?.itemId).replace('task-', ''))
  const heard = FakeSound.ended.map(address => address.slice(-6, -4))
  for (const id of handedIn) expect(heard).toContain(id)
  for (const id of heard) expect(handedIn).toContain(id)
  expect(tasks.filter(({ finished }) => finished).map(({ name }) => name)).toEqual(
    ids.filter(id => heard.includes(id)),
  )
  const kept = [...host.store.keys()].filter(key => key.startsWith('walkmanHomework'))
  expect([doubles, kept]).toEqual([[], []])
  player.close()
})

test('how far a material was heard is kept as the pupil moves on, and as the page closes', async () => {
  const { host } = open(createRandom(1))
  const reply = (_: string, body: unknown) => ({ state: 11, data: material(asMap(asMap(body)?.t)?.id) })
  host.backend = reply
  const listenReadMaterialList = ids.map(id => ({ id }))
  const albumDetailsModel = AlbumDetailsModel.fromJson({ id: 'kept', listenReadMaterialList })
  const [first, , , last] = albumDetailsModel.listenReadMaterialList ?? []
  if (!first || !last) return
  let player = AlbumPlayer.listenTo({ albumDetailsModel, material: first })
  await pass(1550)
  // One that does not come has nothing to keep.
  host.backend = () => ({ state: 30 })
  player.next()
  await pass(50)
  player.leavePage()
  await pass(100)
  host.backend = reply
  player = AlbumPlayer.listenTo({ albumDetailsModel, material: last })
  await pass(1550)
  player.pause()
  player.leavePage()
  await pass(100)
  // Nor has one that only begins anew.
  FakeSound.lengthOf = () => 300
  player = AlbumPlayer.listenTo({ albumDetailsModel, material: first })
  await pass(1000)
  player.end()
  await pass(50)
  const { materials } = JSON.parse(String(host.store.get('WalkManPlayCache_7_kept')))
  expect(materials).toEqual({ m1: expect.closeTo(50, -1), m4: expect.closeTo(25, -1) })
  expect(JSON.parse(String(host.store.get('WalkManListeningCache_7_')))[0].material.id).toBe('m1')
})

test('who goes to another item while the answer is on its way stays there, also when it is sent again', async () => {
  const { host } = open(createRandom(1))
  const sent: unknown[] = []
  host.backend = async (path, body) => {
    if (path.endsWith('saveHomeworkAnswer')) {
      sent.push(asMap(asMap(body)?.t)?.itemId)
      await new Promise(resolve => setTimeout(resolve, 1000))
      if (sent.length === 1) throw new Error('No network')
    }
    const id = String(asMap(body)?.id).replace('task-', '')
    return { state: 11, data: { listenReadMaterialData: material(id) } }
  }
  const tasks = ids.map(id => new TaskBadDetailsData({ id: `task-${id}`, flag: 27, status: '0' }))
  const [task, second, third] = tasks
  if (!task || !third) return
  const owner = { onAllDone: vi.fn(), askToRetry: async () => true }
  const player = new HomeworkPlayer(task, tasks, owner)
  void player.open(task)
  await pass(3300)
  void player.open(third)
  await pass(2200)
  expect(sent).toEqual(['task-m1', 'task-m1'])
  expect([task.finished, second?.finished, player.task.id]).toEqual([true, false, 'task-m3'])
  player.close()
})

/** An album of which the first material has been heard for a second. The other details take a second. */
async function hearFirst() {
  const { host } = open(createRandom(1))
  host.backend = async (_, body) => {
    const id = asMap(asMap(body)?.t)?.id
    if (id !== 'm1') await new Promise(resolve => setTimeout(resolve, 1000))
    return { state: 11, data: material(id) }
  }
  const albumDetailsModel = AlbumDetailsModel.fromJson({
    id: 'album',
    listenReadMaterialList: ids.map(id => ({ id, title: id })),
  })
  const first = albumDetailsModel.listenReadMaterialList?.[0]
  if (!first) throw new Error('No material')
  const choice = { albumDetailsModel, material: first }
  const player = AlbumPlayer.listenTo(choice)
  onTestFinished(() => player.end())
  await pass(1050)
  return { player, choice }
}

test('an album whose next sound is still on its way goes on when its page closes', async () => {
  const { player } = await hearFirst()
  const { play } = FakeSound.prototype
  const slow = vi.spyOn(FakeSound.prototype, 'play').mockImplementation(async function (this: FakeSound) {
    await new Promise(resolve => setTimeout(resolve, 3000))
    await play.call(this)
  })
  onTestFinished(() => slow.mockRestore())
  player.next()
  await pass(2000)
  expect([player.title, player.playerState, player.isGoingOn]).toEqual(['m2', 'stopped', true])
  player.leavePage()
  await pass(2500)
  expect([listening.player, player.playerState]).toEqual([player, 'playing'])
})

test('who goes back to a material while the next one loads hears it go on', async () => {
  const { player, choice } = await hearFirst()
  player.next()
  await pass(100)
  AlbumPlayer.listenTo(choice)
  await pass(1500)
  expectStep(player, 'm1')
  expect([player.playerState, FakeSound.current?.currentTime]).toEqual(['playing', expect.closeTo(2.5, 0)])
})

test.each([
  ['over a page of the host', () => VLMethodChannel.shared.nativePage('home.wordQuery')],
  ['into a recording', () => VLAudioPlayer.pause()],
])('the next material of an album does not begin %s', async (_, silence) => {
  const { player } = await hearFirst()
  player.next()
  await pass(100)
  await silence()
  await pass(1500)
  expect([player.title, player.playerState]).toEqual(['m2', 'stopped'])
  player.playOrPause()
  await pass(200)
  expectStep(player, 'm2')
  expect(player.playerState).toBe('playing')
  // Whoever is back while it still loads may want to hear it.
  player.next()
  await pass(100)
  await silence()
  player.play()
  await pass(1500)
  expect([player.title, player.playerState]).toEqual(['m3', 'playing'])
})

test('homework whose page has closed stays silent, whatever an open sheet still asks for', async () => {
  open(createRandom(1))
  const task = new TaskBadDetailsData({ id: 'task-m1', flag: 27, status: '1' })
  const player = new HomeworkPlayer(task, [], { onAllDone: () => player.close(), askToRetry: vi.fn() })
  void player.open(task)
  await pass(5000)
  expect(FakeSound.ended).toHaveLength(1)
  player.setPlaybackRate(1.5)
  await pass(1000)
  expect(VLAudioPlayer.isPlaying).toBe(false)
})

test('an album goes on after a log-out, and homework once its pupil is back', async () => {
  const { player: album } = await hearFirst()
  UserData.refreshLoggedUserData(null)
  album.next()
  await pass(1500)
  expectStep(album, 'm2')
  expect(album.playerState).toBe('playing')
  album.end()

  open(createRandom(1))
  logIn('7')
  const task = new TaskBadDetailsData({ id: 'task-m1', flag: 27, status: '1' })
  const homework = new HomeworkPlayer(task, [], { onAllDone: vi.fn(), askToRetry: vi.fn() })
  UserData.refreshLoggedUserData(null)
  void homework.open(task)
  await pass(100)
  expect(homework.loadDataStatus).toBe('failure')
  logIn('7')
  homework.retry()
  await pass(1500)
  expect(homework.playerState).toBe('playing')
  homework.close()
})
