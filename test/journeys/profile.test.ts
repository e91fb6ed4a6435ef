import { afterEach, beforeEach, expect, test } from 'vitest'
import { Phone } from './Phone.ts'

let phone: Phone

beforeEach(async () => {
  phone = await Phone.open({ pupil: 'junior' })
  await phone.top.getByText('林小雨').waitFor()
})
afterEach(() => phone.close())
const openTab = async () => {
  await phone.tap('我的')
  await phone.top.getByText('下载管理').waitFor()
}
const becomes = (name: string) => phone.top.getByRole('button', { name }).first()

test('a pupil changes their photo, and then the account, on a slow network and back', async () => {
  // Each log-in adds its account to those of the phone.
  for (const label of ['王子轩 (senior)', '林小雨 (junior)']) {
    await phone.page.getByLabel('Log in as').selectOption({ label })
    await phone.top.getByText(label.slice(0, 3)).waitFor()
  }
  await openTab()
  const openAccount = async () => {
    await phone.top.getByRole('button', { name: '我的账号' }).tap({ position: { x: 20, y: 20 } })
    await phone.arrivedAt('AccountSettingPage')
  }
  await openAccount()
  await phone.tap('更换头像')
  await phone.tap('头像2')
  await phone.tap('确定')
  await phone.toasted('更改头像成功')
  await phone.arrivedAt('AccountSettingPage')

  await phone.trouble({ path: '/user/login/account', delay: 3000 })
  await phone.next('velmoStudent.System', 'reveal', { error: { code: '7', message: 'busy' } })
  await phone.tap('账号切换')
  await phone.tapTwice(becomes('王子轩'))
  await phone.top.getByText('账号：wangzixuan').waitFor()
  expect(await phone.requests('/user/login/account')).toHaveLength(1)

  await openAccount()
  await phone.top.getByText('高中').waitFor()
  await phone.tap('账号切换')
  await becomes('林小雨').tap()
  await phone.top.getByText('账号：linxiaoyu').waitFor()
  const records = await phone.page.evaluate(() =>
    ['AccountCache', 'UserData_Student_VelMo'].map(key => JSON.stringify(window.standin.store.get(key))),
  )
  expect(records.join()).toContain('head-panda')
  expect(records.join()).not.toContain('123456')
  expect(phone.errors).toEqual([])
})

test('a feedback takes pictures and a video of the web view, which are made smaller', async () => {
  await phone.top.getByRole('button', { name: '林小雨' }).tap()
  await phone.tap('问题反馈')
  await phone.top.locator('textarea').fill('录音没有声音')
  const add = async (choice: string, ...files: string[]) => {
    await phone.tap('添加图片或视频')
    await phone.page.getByRole('button', { name: 'Allow' }).click()
    await phone.next('velmoStudent.Method', 'pickMedia', { unhandled: true })
    const dialog = phone.page.waitForEvent('filechooser')
    await phone.tap(choice)
    await (await dialog).setFiles(files.map(name => `standin/backend/media/${name}`))
  }
  await add('从相册选择视频', 'dub-carrots.mp4')
  await add('从相册选择图片', 'cover-kite.jpg', 'cover-boat.jpg')
  await phone.top.locator('time').filter({ hasText: '00:35' }).waitFor()

  await phone.next('flutter_vlBaseMC_plugin', 'uploadFile', {
    delay: 2000,
    error: { code: '60001', message: '上传中断' },
  })
  await phone.tap('提交')
  await phone.top.getByText('正在上传 1/3').waitFor()
  await phone.tap('取消发送')
  await phone.next('flutter_vlBaseMC_plugin', 'uploadFile', { error: { code: '60001', message: '上传中断' } })
  await phone.tap('提交')
  await phone.toasted('您的意见反馈提交成功')
  const [feedback] = await phone.requests('/apiv2/student/user/feedback')
  const [video = '', ...pictures] = String(Object(feedback).photos).split('|')
  expect(pictures).toHaveLength(2)
  const film = await phone.page.evaluate(async url => {
    const element = document.createElement('video')
    element.src = url
    await new Promise((resolve, reject) => {
      element.addEventListener('loadedmetadata', resolve)
      element.addEventListener('error', reject)
    })
    return { length: Math.round(element.duration), height: element.videoHeight }
  }, video)
  expect(film).toEqual({ length: 35, height: 360 })
  expect(phone.errors).toEqual([])
})
