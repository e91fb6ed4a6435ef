import { afterEach, beforeEach, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { WidgetState } from '@/toolkit/Widget.tsx'
import { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import { CourseFullscreenLifecycleCoordinator } from './CourseFullscreenLifecycleCoordinator.ts'
import { playbackSpeeds } from './CoursePlaybackState.ts'
import { CourseViewing } from './CourseViewing.ts'
import { addressOf, type Script, ScriptedOutput } from './fixtures/ScriptedOutput.ts'

vi.mock('@/platform/VideoOutput.ts', async () => ({
  VideoOutput: (await import('./fixtures/ScriptedOutput.ts')).ScriptedOutput,
}))

const nextTurn = setImmediate
const settle = () => new Promise(resolve => nextTurn(resolve))

async function pass(time: number, slice = 500) {
  for (let passed = 0; passed < time; passed += slice) {
    vi.advanceTimersByTime(slice)
    await settle()
  }
}

const screen = new (class extends WidgetState {
  override build() {
    return null
  }
})()

interface Dice {
  below(count: number): number
  one<T>(items: readonly T[]): T
}

/** The same numbers for the same seed, so that a sequence can be run again. */
function dice(seed: number): Dice {
  let state = seed
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  const below = (count: number) => Math.floor(next() * count)
  return { below, one: <T>(items: readonly T[]) => items[below(items.length)] as T }
}

let host: FakeHost
let streams: Record<string, Script[]>
let network: 'good' | 'slow' | 'none'
beforeEach(() => {
  vi.useFakeTimers()
  ScriptedOutput.all.clear()
  host = new FakeHost({ getNetworkType: () => 'wifi' })
  host.backend = async (_, body) => {
    if (network === 'none') throw new Error('No network')
    if (network === 'slow') await new Promise(resolve => setTimeout(resolve, 4000))
    const { videoId } = Object(body)
    const playInfoList = streams[videoId]?.map((script, index) => ({
      playURL: addressOf(videoId, script),
      specification: 'H264',
      height: 720 - index,
      status: 'normal',
    }))
    return { state: 11, data: { success: true, playInfoList } }
  }
})
afterEach(() => {
  vi.useRealTimers()
})

const freeSeconds = 8
const lessonsOf = (ids: readonly string[]) =>
  ids.map((id, seq) => CourseCatalogModel.fromJson({ id, seq, vodVideoId: id, freeDuration: freeSeconds }))

const stored = (pupil: string): Record<string, { positionMs: number; completed: boolean }> => {
  const text = host.store.get(`CourseVideoProgress_v1_${pupil}_c`)
  const { lessons = [] } = JSON.parse(String(text ?? '{}'))
  return Object.fromEntries(lessons.map((each: { lessonId: string }) => [each.lessonId, each]))
}

const sounding = () => [...ScriptedOutput.all].filter(({ isSounding }) => isSounding)

const temperaments: ((random: Dice) => Partial<Script>)[] = [
  () => ({}),
  () => ({}),
  ({ below }) => ({ loads: below(9000) }),
  () => ({ loads: null }),
  () => ({ hasPicture: false }),
  () => ({ refusals: 1 }),
  () => ({ stall: { at: 0, for: null } }),
  ({ below }) => ({ stall: { at: below(20_000), for: below(9000) } }),
  ({ below }) => ({ stall: { at: below(20_000), for: null } }),
  ({ below }) => ({ breaksAt: below(25_000) }),
]

/** One pupil after another, on one phone, doing anything at any time. */
async function run(seed: number) {
  const random = dice(seed)
  const { below, one } = random
  const names = ['a', 'b', 'c']
  streams = Object.fromEntries(
    names.map(name => [
      name,
      Array.from({ length: 1 + below(3) }, () => ({
        duration: 15_000 + below(15_000),
        ...one(temperaments)(random),
      })),
    ]),
  )
  host.store.clear()
  ScriptedOutput.all.clear()
  network = 'good'
  let pupil = 'p1'
  logIn(pupil)
  const isEnrolled = below(3) > 0
  const log: string[] = []
  const heard = new Map<string, number>()
  let isAway = false
  let viewing: CourseViewing | null = null
  let fullscreen: CourseFullscreenLifecycleCoordinator | null = null
  /** What must never be, not even for a moment. */
  const faults = new Set<string>()
  ScriptedOutput.onChange = ({ name, value, speed, hasSounded, isDisposed }) => {
    if (sounding().length > (viewing ? 1 : 0)) faults.add(`${sounding().length} players sound`)
    if (hasSounded && !isDisposed) heard.set(`${pupil} ${name}`, value.position)
    if (!isEnrolled && value.position > freeSeconds * 1000 + 500 * speed)
      faults.add('more than the free part')
  }
  const watch = async (time: number, slice = 500) => {
    await settle()
    await pass(time, slice)
  }
  const open = () => {
    const lessons = lessonsOf(names)
    viewing = new CourseViewing({ courseId: 'c', lessons, lessonId: one(names), isEnrolled })
    void viewing.start()
  }
  const close = () => {
    fullscreen?.exitFullscreen()
    fullscreen = null
    viewing?.dispose()
    viewing = null
  }
  const deeds: Record<string, () => unknown> = {
    play: () => viewing?.session?.play(),
    pause: () => viewing?.session?.pause(),
    toggle: () => viewing?.session?.togglePlayback(),
    seek: () => {
      const { session } = viewing ?? {}
      if (!isEnrolled || session?.state.controllerPhase !== 'ready') return
      void session.seekTo(below(20_000))
    },
    speed: () => viewing?.session?.setPlaybackSpeed(one(playbackSpeeds)),
    pick: () => viewing?.select(one(viewing.session?.lessonSource.lessons ?? [])),
    'pick in full screen': () => viewing?.session?.selectLesson(one(names)),
    next: () => viewing?.session?.nextLesson(),
    retry: () => viewing?.session?.retryInitialization(),
    'full screen': () => {
      if (!viewing?.session || fullscreen) return
      fullscreen = new CourseFullscreenLifecycleCoordinator(viewing.session, screen)
      void fullscreen.enterFullscreen()
    },
    'leave full screen': () => {
      fullscreen?.exitFullscreen()
      fullscreen = null
    },
    network: () => {
      network = one(['good', 'slow', 'none'] as const)
    },
    'other app': () => {
      window.dispatchEvent(new Event('pagehide'))
      isAway = true
    },
    leave: close,
    open: () => viewing ?? open(),
    'leave and open': () => {
      close()
      open()
    },
    'other pupil': () => {
      const next = pupil === 'p1' ? 'p2' : 'p1'
      logIn(next)
      close()
      pupil = next
    },
  }
  open()
  for (let count = 0; count < 12; count++) {
    const name = one(Object.keys(deeds))
    log.push(name)
    deeds[name]?.()
    const wait = one([0, 0, 250, 1000, 3000, 7000, 13_000])
    log.push(String(wait))
    await watch(wait)
    if (!isAway) continue
    if (sounding().length > 0) faults.add('it sounds behind another app')
    isAway = false
    window.dispatchEvent(new Event('pageshow'))
  }
  /** Something plays, or waits for the pupil and shows them what to do. */
  const isAtRest = () => {
    const { state, canReload = false } = viewing?.session ?? {}
    if (!viewing || canReload) return true
    return (
      state?.controllerPhase === 'ready' && (state.playbackState !== 'playing' || sounding().length === 1)
    )
  }
  for (let waited = 0; waited < 200 && !isAtRest(); waited++) await watch(1000, 1000)
  if (!isAtRest()) faults.add('nothing plays, and nothing helps')
  if (ScriptedOutput.all.size > (viewing ? 1 : 0)) faults.add('players are left over')
  close()
  await settle()
  await settle()
  if (ScriptedOutput.all.size > 0) faults.add('players outlive their page')
  for (const [key, position] of heard) {
    const [of = '', lesson = ''] = key.split(' ')
    const kept = stored(of)[lesson]?.positionMs ?? 0
    if (!(Math.abs(kept - position) <= 1000)) faults.add(`${key} was at ${position}, and goes on at ${kept}`)
  }
  for (const of of ['p1', 'p2'])
    for (const lesson of Object.keys(stored(of)))
      if (!heard.has(`${of} ${lesson}`)) faults.add(`${of} has never seen ${lesson}, which counts as played`)
  if (faults.size > 0)
    throw new Error(`${[...faults].join('; ')}\nseed ${seed}: ${log.join(', ')}\n${JSON.stringify(streams)}`)
}

test('whatever pupils do and players suffer: one sound, a way on, and every place kept', {
  timeout: 120_000,
}, async () => {
  for (let seed = 1; seed <= 2000; seed++) await run(seed)
})
