import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'
import { button, row } from './readAloud.ts'

const plugin = 'flutter_vlBaseMC_plugin'
const save = '/apiv2/student/answer/saveHomeworkAnswer'

async function openBag(phone: Phone, bag: string, item: string) {
  await phone.openHomework()
  await row(phone, bag).tap()
  await row(phone, item).tap()
}

async function record(phone: Phone) {
  await phone.tapUntil(button(phone, '点击录音'), button(phone, '正在录音'))
  await phone.page.waitForTimeout(1000)
}

test('whenever the app is closed, every answer to a lesson is found again, and they arrive once', {
  timeout: 180_000,
}, async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  const kill = async () => {
    phone = await phone.kill()
  }
  const open = async (text: string) => {
    await openBag(phone, '音标小课堂', '音标计划小练习')
    await phone.see(text)
  }

  await open('0/3')
  await phone.tap('fish')
  await phone.see('1/3')
  await kill()

  await open('1/3')
  await phone.see('大声读出')
  await record(phone)
  await phone.back()
  await phone.toasted('评测中')
  await kill()

  await open('1/3')
  await phone.next(plugin, 'uploadFile', { silent: true })
  await record(phone)
  await phone.tap('正在录音')
  await phone.see('正在上传')
  await kill()

  await open('1/3')
  await phone.setSpeech({ score: 88 })
  await record(phone)
  await phone.tap('正在录音')
  await phone.see('88.0分')
  await kill()

  await open('2/3')
  for (const piece of ['f', 'i', 'sh']) await phone.tap(piece)
  await phone.tap('提交')
  await phone.see('3/3')
  await kill()

  await open('3/3')
  await phone.next(plugin, 'uploadData', { silent: true })
  await phone.tap('完成')
  await expect.poll(async () => (await phone.calls(plugin, 'uploadData')).length).toBe(1)
  await kill()

  // The way back hands a complete lesson in too.
  await open('3/3')
  await phone.trouble({ path: save, drop: true })
  await phone.back()
  await phone.see('上传答案失败，请重试')
  expect(await phone.answers()).toEqual({})
  await phone.tap('确定')
  await phone.arrivedAt('ReportWebViewPage')
  const answers = Object.entries(await phone.answers())
  expect(answers.map(([name]) => name)).toEqual(['homework plan-short'])
  const { score, info } = Object(Object(answers[0]?.[1]).t)
  expect(score).toBe('62.7')
  expect(JSON.parse(info).map((each: unknown) => Object(each).score)).toEqual([0, 88, 100])

  await phone.tap('查看解析')
  await phone.tap('答题卡')
  await phone.tap('2')
  await phone.see('88.0分')
  await button(phone, '我的录音').tap()
  await phone.top.getByRole('button', { name: '我的录音', pressed: true }).waitFor()
  await phone.back()
  await phone.tap('重新作答')
  await phone.see('0/3')
  await phone.back()
  await phone.arrivedAt('ReportWebViewPage')
  await phone.back()
  await row(phone, '62.7分').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a film is learnt at its end, and the homework is done with the last one', {
  timeout: 60_000,
}, async () => {
  const store = { 'video_play_progress_1001_film-ee_films-one': '4500' }
  const phone = await Phone.open({ pupil: 'junior', store })
  // Without the earlier answer all films would count as new.
  await phone.trouble({ path: '/apiv2/common/answer/getHomeworkAnswer', drop: true })
  await openBag(phone, '音标小课堂', '一分钟音标课')
  await phone.tap('加载失败，点击重试')
  await phone.see('已看60%')
  await row(phone, '长元音').tap()
  await expect.poll(async () => (await phone.requests(save)).length).toBe(1)
  await phone.back()
  await phone.see('学习进度100%')
  await phone.top.getByRole('tab', { name: '未学完' }).tap()
  await phone.see('这里还没有视频')
  await phone.back()
  await row(phone, '一分钟音标课 ?100分').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
