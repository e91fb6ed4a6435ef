import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import type { JsonMap } from '@/platform/json.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { FeedbackListPage } from './FeedbackListPage.tsx'
import { FeedbackSubmitPage } from './FeedbackSubmitPage.tsx'
import { FeedbackModel } from './model/FeedbackModel.ts'
import { FeedbackMediaUtils } from './utils/FeedbackMediaUtils.ts'

const storage = {
  endPoint: 'e.com',
  ossRefreshUrl: 'x',
  bucketConfigs: { mainBucketName: { bucketName: 'a', paths: { feedbackImage: 'f' } } },
}

let host: FakeHost
let sent: JsonMap[]
const uploads = () => host.callsOf('uploadFile').map(({ filePath }) => filePath)
const upload = ({ filePath }: JsonMap): unknown => ({ data: `https://a.com${filePath}` })

beforeEach(() => {
  sent = []
  host = new FakeHost({
    Init: () => ({ data: storage }),
    permissions: () => ({ data: true }),
    pickMedia: () => ({ data: ['/1.jpg', '/2.jpg', '/3.jpg', '/4.jpg', '/5.jpg', '/6.jpg'] }),
    nativePath: ({ page }) => ({
      data: page === 'feedback.uploadLog' ? { url: 'https://a.com/log.zip' } : true,
    }),
    uploadFile: upload,
  })
  host.backend = (_, body) => {
    sent.push(Object(body))
    return { state: 11 }
  }
  logIn('amy')
})

function type(text: string) {
  const field = document.querySelector('textarea')
  if (!field) throw new Error('There is no field')
  field.value = text
  field.setSelectionRange(text.length, text.length)
  field.dispatchEvent(new Event('input', { bubbles: true }))
  return field
}

/** With a text and the first five pictures of the album. */
async function openWithPictures() {
  const screen = showScreen(new FeedbackSubmitPage())
  await screen.shows('提交日志文件')
  type('No sound')
  await screen.tap('添加图片或视频')
  await screen.tap('从相册选择图片')
  await screen.shows('5/5')
  expect(host.toasts).toEqual(['最多添加5个图片或视频，已为您保留前5张'])
  return screen
}

test('an upload that fails three times can be tried again, without those that are done', async () => {
  let failures = 3
  host.replies.uploadFile = args => {
    if (args.filePath !== '/2.jpg' || failures === 0) return upload(args)
    failures -= 1
    return new Error('no network')
  }
  const { shows, tap, closed } = await openWithPictures()
  await tap('提交')
  await shows('第2个文件上传失败，请保持网络通畅后重试')
  expect(sent).toEqual([])
  await tap('重试')
  expect(await closed).toBe(true)
  const names = ['/1.jpg', '/2.jpg', '/2.jpg', '/2.jpg', '/2.jpg', '/3.jpg', '/4.jpg', '/5.jpg']
  expect(uploads()).toEqual(names)
  const photos = [1, 2, 3, 4, 5].map(name => `https://a.com/${name}.jpg`).join('|')
  expect(sent).toMatchObject([
    { content: 'No sound', photos, userId: 'amy', logFile: 'https://a.com/log.zip' },
  ])
})

test('a feedback can be stopped while it is sent, and goes out later without the log', async () => {
  let finish = (_: unknown) => {}
  host.replies.uploadFile = () => new Promise(resolve => (finish = resolve))
  const { shows, hides, tap, navigator, closed } = await openWithPictures()
  await tap('提交')
  await shows('正在上传 1/5')
  await navigator.maybePop()
  expect(host.toasts).toContain('正在提交，请稍候')
  await tap('取消发送')
  await hides('正在上传')
  finish({ data: 'https://a.com/late.jpg' })
  expect(sent).toEqual([])

  host.replies.uploadFile = upload
  host.replies.nativePath = () => new Error('the log is too large')
  await tap('提交')
  await shows('上传日志文件失败')
  await tap('不传日志')
  expect(await closed).toBe(true)
  expect(sent).toHaveLength(1)
  expect(sent[0]).not.toHaveProperty('logFile')
})

test('a feedback whose receipt was lost does not go out again, but one that never arrived does', async () => {
  host.replies.nativePath = () => ({ data: false })
  const at = (time: number) => new Date(time).toISOString()
  const kept = [{ content: 'No sound', photos: null, createAt: at(Date.now() - 86_400_000) }]
  let arrives = false
  host.backend = (path, body) => {
    if (path.endsWith('myFeedback')) return { state: 11, data: { pageContents: kept } }
    const { content, photos } = Object(body)
    sent.push(content)
    if (arrives) kept.push({ content, photos, createAt: at(Date.now()) })
    return new Error('no network')
  }
  const { shows, tap, closed } = showScreen(new FeedbackSubmitPage())
  await shows('0/200')
  type('No sound')
  for (const tries of [1, 2]) {
    arrives = tries === 2
    await tap('提交')
    await expect.poll(() => host.toasts).toHaveLength(tries)
  }
  await tap('提交')
  expect(await closed).toBe(true)
  expect(sent).toHaveLength(2)
})

test('a text counts as its reader does, and takes no more than its limit where it was typed', async () => {
  const { shows } = showScreen(new FeedbackSubmitPage())
  await shows('0/200')
  const family = '👨‍👩‍👧'
  const field = type(family.repeat(200))
  await shows('200/200')
  field.value = `ab${field.value}`
  field.setSelectionRange(2, 2)
  field.dispatchEvent(new Event('input', { bubbles: true }))
  await expect.poll(() => field.value).toBe(family.repeat(200))
})

test('what customer service has answered is read, whatever its form', async () => {
  const media = ' https://a/1.jpg | |https://a/B.MOV?x=1|https://a/log.ZIP|https://a/none'
  const odd = { id: 7, createAt: '2025-01-02T03:04', content: 'First', photos: media, replyReadStatus: '2' }
  const rows = [odd, 'damaged', { id: 'null', content: 'Second', replyFiles: 'https://a/2.png' }]
  const removed: unknown[] = []
  host.backend = (path, body) => {
    if (path.endsWith('removeFeedback')) removed.push(Object(body).feedbackId)
    return { state: 11, data: { list: rows } }
  }
  const { mediaList, replyReadStatus } = FeedbackModel.fromJson(odd)
  expect([mediaList.map(each => each.type), replyReadStatus]).toEqual([['image', 'video', 'image'], 2])
  expect(mediaList[1]?.videoCoverUrl).toContain('?x=1&x-oss-process=video/snapshot')

  const { shows, hides, view, tap, button } = showScreen(new FeedbackListPage())
  await shows('2025-01-02 03:04First')
  await shows('Second客服回复')
  await tap('删除反馈')
  await tap('确定')
  await expect.poll(() => host.toasts).toEqual(['反馈消息删除失败(Id为空)'])
  await hides('您确定要删除该条反馈信息吗')
  view.querySelector<HTMLButtonElement>('[aria-label=删除反馈]')?.click()
  await expect.poll(() => button('确定')).toBeTruthy()
  await tap('确定')
  await hides('First')
  expect(removed).toEqual(['7'])
})

test('without a network the list says so, and can be tried again', async () => {
  host.backend = () => new Error('no network')
  const { shows, tap } = showScreen(new FeedbackListPage())
  await shows('加载失败')
  host.backend = () => ({ state: 11, data: {} })
  await tap('加载失败，点击重试')
  await shows('暂无反馈记录')
})

test.each([
  [null, ''],
  [0, ''],
  [499, '00:00'],
  [500, '00:01'],
  [65_400, '01:05'],
  [3_725_000, '62:05'],
])('a video of %s ms is %s long', (time, text) => {
  expect(FeedbackMediaUtils.formatDuration(time)).toBe(text)
})

test('nothing goes out for a pupil who was logged out, and all of it when they are back', async () => {
  const { shows, tap, closed } = showScreen(new FeedbackSubmitPage())
  await shows('提交日志文件')
  type('No sound')
  UserData.refreshLoggedUserData(null)
  await tap('提交')
  await shows('请登录后再使用此功能')
  expect(sent).toEqual([])
  await tap('取消')
  logIn('amy')
  await tap('提交')
  await closed
  expect(sent).toMatchObject([{ userId: 'amy', content: 'No sound' }])
})
