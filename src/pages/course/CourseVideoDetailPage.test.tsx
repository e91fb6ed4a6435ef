import { IDBFactory } from 'fake-indexeddb'
import { Subject } from 'rxjs'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { PdfFile } from '@/platform/PdfFile.ts'
import { CourseEnrollmentPage } from './CourseEnrollmentPage.tsx'
import { CourseVideoDetailPage } from './CourseVideoDetailPage.tsx'
import { handoutFileName } from './handout/handoutFileName.ts'
import { CourseCatalogModel } from './model/CourseCatalogModel.ts'
import { addressOf, type Script, ScriptedOutput } from './playback/fixtures/ScriptedOutput.ts'
import type { LessonVisit } from './playback/LessonVisit.ts'

vi.mock('@/platform/VideoOutput.ts', async () => ({
  VideoOutput: (await import('./playback/fixtures/ScriptedOutput.ts')).ScriptedOutput,
}))
vi.stubGlobal('indexedDB', new IDBFactory())

const report = '/apiv2/student/appCourse/reportCoursePlay'
const film = { duration: 90_000, loads: 1 }
const key = 'CourseVideoProgress_v1_7_c'

let host: FakeHost
let films: Record<string, Script>
let files: Record<string, string>
let reports: unknown[]
/** Of the PDF file that opens; null for one that is none. */
let pages: number | null

beforeEach(() => {
  ScriptedOutput.all.clear()
  films = { a: film, b: film }
  files = {}
  reports = []
  pages = 12
  host = new FakeHost()
  const answer = host.replies.request
  host.replies.request = request => {
    const file = files[new URL(String(request.url)).pathname.slice(1)]
    return file === undefined ? answer?.(request) : { status: 200, headers: {}, body: btoa(file) }
  }
  host.backend = (path, body) => {
    const { videoId } = Object(body)
    if (path === report) reports.push(body)
    const script = films[videoId]
    const playInfoList = script ? [{ playURL: addressOf(videoId, script), status: 'normal' }] : []
    return { state: 11, data: { success: true, playInfoList } }
  }
  logIn('7')
  vi.spyOn(PdfFile, 'open').mockImplementation(async () => {
    if (pages === null) throw new Error('No PDF')
    const picture = new Blob(['page'])
    return Object.assign(Object.create(PdfFile.prototype), {
      document: { numPages: pages },
      drawPage: async () => picture,
      close() {},
    })
  })
})

const lessons = (more: Record<string, object> = {}) =>
  ['a', 'b'].map((id, seq) =>
    CourseCatalogModel.fromJson({
      id,
      seq,
      name: `Lesson ${id}`,
      vodVideoId: id,
      videoDuration: 90,
      ...more[id],
    }),
  )

function open(
  { isEnrolled = true, onEnroll = () => {}, ...more } = {} as Partial<Parameters<typeof visitOf>[0]>,
) {
  return showScreen(new CourseVideoDetailPage(visitOf({ isEnrolled, onEnroll, ...more })))
}
const visitOf = (visit: Partial<LessonVisit> & Pick<LessonVisit, 'isEnrolled' | 'onEnroll'>) => ({
  courseId: 'c',
  lessonId: 'a',
  lessons: lessons(),
  ...visit,
})

const stored = () => JSON.parse(String(host.store.get(key) ?? '{"lessons":[]}')).lessons

test('a lesson goes on where it was left, is reported once, and its place is stored when the pupil goes', async () => {
  host.store.set(key, JSON.stringify([{ lessonId: 'a', positionMs: 45_000, lastPlayedAtMs: 1 }]))
  const { tap, shows, closed } = open()
  await tap('显示控制栏')
  await shows('00:45/01:30')
  await tap('暂停')
  await tap('播放')
  await expect.poll(() => reports).toEqual([{ userId: '7', appCourseId: 'c', catalogId: 'a', statType: 2 }])
  await shows('00:46')
  await tap('课程目录')
  await shows('已看51%')
  await tap('关闭')
  await tap('返回')
  await closed
  await expect.poll(() => stored()[0]?.positionMs).toBeGreaterThanOrEqual(46_000)
  expect(ScriptedOutput.all.size).toBe(0)
  expect(reports).toHaveLength(1)
})

test('a lesson that was watched to its end begins anew, also when its stream is a little shorter now', async () => {
  host.store.set(key, JSON.stringify([{ lessonId: 'a', positionMs: 89_960, completed: true }]))
  const { tap, shows, button } = open()
  await tap('显示控制栏')
  await shows('00:01/01:30')
  expect(button('暂停')).toBeTruthy()
})

test('a lesson that does not come leaves the other one, with its handout', async () => {
  delete films.b
  const { tap, shows, button, view } = open({
    lessons: lessons({ b: { pdfUrl: 'https://a.example/b.pdf' } }),
  })
  await expect.poll(() => button('全屏') ?? button('显示控制栏')).toBeTruthy()
  await expect.poll(() => reports).toHaveLength(1)
  await tap('课程目录')
  await tap('Lesson b')
  await expect.poll(() => host.toasts).toContain('当前课时暂无可播放视频')
  await shows('暂无配套 PDF 资料')
  expect(view.querySelector('h1')?.textContent).toBe('Lesson a')
  await tap('导出PDF')
  await expect.poll(() => host.toasts).toContain('暂无可导出的 PDF')
})

test('a player that sticks keeps the pupil, who can try again', async () => {
  films.a = { ...film, sticks: 1 }
  const { navigator, shows, tap, closed } = open()
  await expect.poll(() => reports).toHaveLength(1)
  await navigator.maybePop()
  await shows('播放器释放失败')
  await tap('重试退出')
  await closed
  expect(ScriptedOutput.all.size).toBe(0)
})

test('in full screen the pupil turns the phone, changes the speed, and is held up by no lesson', async () => {
  films.b = { ...film, loads: null }
  let canTurn = false
  host.replies.setPreferredOrientations = () => (canTurn ? null : new Error('locked'))
  const { tap, shows, hides, button, navigator } = open()
  await tap('显示控制栏')
  await tap('全屏')
  button('全屏')?.click()
  await shows('全屏方向设置失败')
  canTurn = true
  await tap('重试全屏方向')
  await hides('全屏方向设置失败')
  await tap('倍速')
  await tap('1.5x')
  await hides('播放倍速')
  expect([...ScriptedOutput.all].map(({ speed }) => speed)).toEqual([1.5])

  // One that does not come says so.
  const { b } = films
  delete films.b
  await tap('下一课')
  await expect.poll(() => host.toasts).toEqual(['当前课时暂无可播放视频'])
  if (b) films.b = b

  // A lesson that hangs holds nobody back.
  await tap('目录')
  await tap('Lesson b')
  await shows('正在切换课时…')
  const before = navigator.routes.length
  await navigator.maybePop()
  expect(navigator.routes).toHaveLength(before - 1)
  await expect
    .poll(() => host.sent('setPreferredOrientations').at(-1))
    .toEqual(['portraitUp', 'portraitDown'])
  await navigator.maybePop()
  await expect.poll(() => ScriptedOutput.all.size).toBe(0)
})

test('before the enrolment there are the free pages, and a way to the others', async () => {
  files['free.pdf'] = '%PDF'
  const onEnroll = vi.fn()
  const free = { pdfUrl: 'https://a.example/free.pdf', freePage: 1, pdfPage: 15, freeDuration: 30 }
  const { tap, shows, button } = open({ isEnrolled: false, onEnroll, lessons: lessons({ a: free }) })
  await shows('剩余14页未读')
  await tap('报名课程阅读全文')
  await tap('去报名')
  expect(onEnroll).toHaveBeenCalledTimes(2)
  await tap('显示控制栏')
  await expect.poll(() => button('暂停')).toBeTruthy()
  expect([button('全屏'), button('导出PDF')]).toEqual([undefined, undefined])
})

test('a pupil whose parent pays during a preview goes on with the whole lesson', async () => {
  let registered = false
  const { backend } = host
  const lesson = { id: 'a', name: 'Lesson a', vodVideoId: 'a', freeDuration: 1 }
  host.backend = (path, body) =>
    path.endsWith('/appCourse/detail')
      ? { state: 11, data: { id: 'c', registered, catalogs: [lesson] } }
      : backend(path, body)
  const { tap, shows, hides, button } = showScreen(new CourseEnrollmentPage('c'))
  await tap('课程目录')
  await tap('Lesson a')
  await tap('显示控制栏')
  await shows('00:01/01:30')
  await expect.poll(() => button('播放')?.disabled).toBe(true)
  registered = true
  window.dispatchEvent(new Event('pagehide'))
  window.dispatchEvent(new Event('pageshow'))
  await hides('试看中')
  await tap('播放')
  await shows('00:02/01:30')
  expect(button('全屏')).toBeTruthy()
})

test('after the payment the handout stays on the page that the pupil reads', async () => {
  files['free.pdf'] = '%PDF'
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(600)
  onTestFinished(() => height.mockRestore())
  const enrolled = new Subject<void>()
  const free = { pdfUrl: 'https://a.example/free.pdf', freePage: 5, pdfPage: 12 }
  const { view, shows, hides } = open({ isEnrolled: false, enrolled, lessons: lessons({ a: free }) })
  const pictureOf = (page: number) => view.querySelector(`img[alt="第 ${page} 页"]`)
  await expect.poll(() => pictureOf(1)).toBeTruthy()
  const box = pictureOf(1)?.closest('[class*=page]')?.parentElement
  if (box) box.scrollTop = 4 * 600
  box?.dispatchEvent(new Event('scroll'))
  await shows('剩余7页未读')
  await expect.poll(() => pictureOf(5)).toBeTruthy()
  enrolled.next()
  await hides('剩余7页未读')
  await expect.poll(() => pictureOf(5)).toBeTruthy()
})

test('a file that is no handout is loaded anew; a handout is saved under the name of its lesson', async () => {
  files['a.pdf'] = '%PDF'
  pages = null
  host.replies.nativePath = ({ page }) =>
    page === 'file.save' ? { error: { code: 5, message: '空间不足' } } : null
  const { tap, shows, hides, view } = open({
    lessons: lessons({ a: { name: 'Unit 1: A/B', pdfUrl: 'https://a.example/a.pdf', pdfPage: 5 } }),
  })
  await shows('PDF 渲染失败')
  pages = 0
  await tap('重新加载')
  await hides('PDF 渲染失败')
  await shows('PDF 渲染失败')
  pages = 2
  await tap('重新加载')
  await expect.poll(() => view.querySelector('img[alt="第 1 页"]')).toBeTruthy()
  expect(view.textContent).not.toContain('报名')
  await tap('导出PDF')
  await shows('保存到手机文件管理')
  await tap('下载到本地保存到手机文件管理，可随时查看')
  await shows('空间不足(5)')
  const [saved] = host.callsOf('nativePath').filter(({ page }) => page === 'file.save')
  expect(saved?.arguments).toMatchObject({ fileName: 'Unit 1_ A_B.pdf', mimeType: 'application/pdf' })
})

test.each([
  ['  ', 'https://a.example/x/handout.PDF', 'handout.PDF'],
  ['', 'https://a.example/x/..%2F..%2Fnotes', '.._.._notes.pdf'],
  ['', 'https://a.example/', '课程资料.pdf'],
])('a handout without a lesson name: %j, %s', (name, url, expected) => {
  expect(handoutFileName(name, url)).toBe(expected)
})
