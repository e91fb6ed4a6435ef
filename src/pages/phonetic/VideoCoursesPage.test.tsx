import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FinishHomeworkTask } from '@/common/config/FinishHomeworkTask.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap } from '@/platform/json.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { VideoCoursesPage } from './VideoCoursesPage.tsx'

test('a film is learnt once, however often its end comes, and is tried again when the server did not hear', async () => {
  const host = new FakeHost()
  const films = ['a', 'b', 'c'].map(id => ({
    id,
    title: id,
    videoDuration: 10,
    videoUrl: `https://m/${id}.mp4`,
  }))
  const saved: unknown[] = []
  let isOnline = false
  let isFilmCovered = false
  host.backend = (path, body) => {
    if (path.includes('getMaterial')) return { state: 11, data: { videoMaterialData: films } }
    if (path.includes('getHomeworkAnswer')) return { state: 11, data: { info: '["b"]' } }
    isFilmCovered ||= GlobalLoading.isShowing && view.querySelector('video') !== null
    if (!isOnline) return { state: 30, note: '服务器忙' }
    const { info, courseProgress } = asMap(asMap(body)?.t) ?? {}
    saved.push([info, courseProgress])
    return { state: 11 }
  }
  const finished: unknown[] = []
  EnentBusUtils.eventBus.on(FinishHomeworkTask).subscribe(event => finished.push(event))
  logIn('7')
  const open = () => showScreen(new VideoCoursesPage(new TaskBadDetailsData({ id: 'i1' })))
  let { view, shows, navigator } = open()

  const watch = async (title: string) => {
    await expect
      .poll(() => [...view.querySelectorAll('li button')].some(each => each.textContent?.endsWith(title)))
      .toBe(true)
    const film = [...view.querySelectorAll<HTMLElement>('li button')].find(each =>
      each.textContent?.endsWith(title),
    )
    film?.click()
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
    navigator.pop()
    await expect.poll(() => view.querySelector('video')).toBeNull()
  }
  await watch('a')
  await expect.poll(() => host.callsOf('toast').length).toBeGreaterThan(0)
  await shows('学习进度33.3%')
  expect(host.callsOf('toast')).toHaveLength(1)
  isOnline = true
  // The pupil need not see the first one again, not even at another visit.
  ;({ view, shows, navigator } = open())
  await shows('学习进度66.7%')
  await watch('c')
  await shows('学习进度100%')
  expect(saved).toEqual([
    ['["a","b"]', 66],
    ['["a","b","c"]', 100],
  ])
  expect(finished).toHaveLength(1)
  expect(isFilmCovered).toBe(false)
})
