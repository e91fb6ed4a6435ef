import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { noteLoaded } from '@/common/run/presence.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap } from '@/platform/json.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { VideoCoursesPage } from './VideoCoursesPage.tsx'

const films = ['a', 'b', 'c'].map(id => ({
  id,
  title: id,
  videoDuration: 10,
  videoUrl: `https://m/${id}.mp4`,
}))

let host: FakeHost
let isOnline: boolean
/** The films that the server tells as learnt. */
let info: string | null
/** Of the item. */
let status: string
let saved: unknown[]
let isFilmCovered: boolean

beforeEach(() => {
  host = new FakeHost()
  isOnline = true
  info = null
  status = '0'
  saved = []
  isFilmCovered = false
  host.backend = (path, body) => {
    if (path.includes('getMaterial')) return { state: 11, data: { videoMaterialData: films } }
    if (path.includes('getHomeworkAnswer')) return { state: 11, data: { info } }
    if (path.includes('getSimpleHomeworkItem')) return { state: 11, data: { status } }
    isFilmCovered ||= GlobalLoading.isShowing && document.querySelector('video') !== null
    if (!isOnline) return { state: 30, note: '服务器忙' }
    const answer = asMap(asMap(body)?.t) ?? {}
    saved.push([answer.info, answer.courseProgress])
    return { state: 11 }
  }
  logIn('7')
})

function open(id: string) {
  const screen = showScreen(new VideoCoursesPage(new TaskBadDetailsData({ id })))
  const { view, navigator } = screen
  const filmOf = (title: string) =>
    [...view.querySelectorAll<HTMLElement>('li button')].find(each => each.textContent?.endsWith(title))

  const watch = async (title: string) => {
    await expect.poll(() => filmOf(title)).toBeTruthy()
    filmOf(title)?.click()
    await expect.poll(() => view.querySelector('video')).toBeTruthy()
    const video = view.querySelector('video')
    if (!video) return
    Object.defineProperties(video, {
      HAVE_METADATA: { value: 1 },
      readyState: { value: 4 },
      duration: { value: 9 },
      currentTime: { value: 9 },
    })
    for (let end = 0; end < 3; end++) video.dispatchEvent(new Event('timeupdate'))
    await navigator.maybePop()
    await expect.poll(() => view.querySelector('video')).toBeNull()
  }
  return { ...screen, watch }
}

test('a film is learnt once, however often its end comes, and is tried again when the server did not hear', async () => {
  const finished: unknown[] = []
  EnentBusUtils.eventBus.on(FinishHomeworkTask).subscribe(event => finished.push(event))
  info = '["b"]'
  isOnline = false
  const first = open('i1')
  await first.watch('a')
  await expect.poll(() => host.callsOf('toast').length).toBeGreaterThan(0)
  await first.shows('学习进度33.3%')
  expect(host.callsOf('toast')).toHaveLength(1)
  isOnline = true
  // The pupil need not see the first one again, not even at another visit.
  const second = open('i1')
  await second.shows('学习进度66.7%')
  await second.watch('c')
  await second.shows('学习进度100%')
  expect(saved).toEqual([
    ['["a","b"]', 66],
    ['["a","b","c"]', 100],
  ])
  expect(finished).toHaveLength(1)
  expect(isFilmCovered).toBe(false)
})

test('homework that is sent back is seen anew, and a film is not forgotten while the answer of the server is old', async () => {
  info = '["a","b","c"]'
  const first = open('i2')
  await first.shows('学习进度0%')
  await first.watch('a')
  await first.shows('学习进度33.3%')

  const second = open('i2')
  await second.shows('学习进度33.3%')
  await second.watch('b')
  await second.shows('学习进度66.7%')
  expect(saved).toEqual([
    ['["a"]', 33],
    ['["a","b"]', 66],
  ])
})

test.each([
  ['i3', null, '["b"]', ['["a","b"]', 66]],
  ['i4, which was sent back', '["a","b","c"]', '["a","b","c"]', ['["a","b","c"]', 100]],
])('films that were seen on another device count: %s', async (id, before, after, sent) => {
  info = before
  noteLoaded([id])
  const { shows, watch } = open(id)
  await shows('学习进度0%')
  const now = Date.now()
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now + 3_600_000)
  onTestFinished(() => clock.mockRestore())
  info = after
  if (before) status = '1'
  await watch('a')
  await expect.poll(() => saved).toEqual([sent])
})
