import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const plugin = 'flutter_vlBaseMC_plugin'
const saveHomework = '/apiv2/student/answer/saveHomeworkAnswer'
const patience = { timeout: 60_000 }

const button = (phone: Phone, name: string | RegExp) =>
  phone.top.getByRole('button', { name }).filter({ visible: true }).first()
const uploads = async (phone: Phone) => (await phone.calls(plugin, 'uploadData')).length

async function record(phone: Phone) {
  await phone.tapUntil(button(phone, '点击录音'), button(phone, /正在录音/))
}

/** Reads the current sentence, up to the end of the recording. */
async function read(phone: Phone) {
  await record(phone)
  await phone.tapUntil(button(phone, /正在录音/), phone.top.getByText(/正在上传|重新录音/).first())
}

const ways = [
  { way: '逐句跟读', type: 2, begin: async () => {} },
  { way: '逐句背诵', type: 5, begin: (phone: Phone) => phone.tap('开始背诵') },
]

test.each(ways)(
  '$way: whenever the app is closed, no sentence that had a score is lost, and the text arrives once',
  {
    timeout: 180_000,
  },
  async ({ way, type, begin }) => {
    let phone = await Phone.open({ pupil: 'junior' })
    const kill = async () => {
      phone = await phone.kill()
    }
    const row = () => phone.top.getByRole('listitem').filter({ hasText: way })
    const openHub = async () => {
      await phone.openHomework()
      await button(phone, /课文朗读与背诵/).tap()
      await button(phone, /只能读一次/).tap()
    }
    const open = async () => {
      await openHub()
      await row().getByRole('button').last().tap()
    }

    await open()
    await begin(phone)
    await phone.setSpeech({ score: 96 })
    await read(phone)
    await phone.see('96.0')
    await phone.top.getByRole('button', { name: '第2/2句' }).tap({ position: { x: 40, y: 10 } })
    await record(phone)
    await kill()

    await open()
    await begin(phone)
    await phone.see('96.0')
    await phone.see(/1句）/)
    await phone.next(plugin, 'uploadFile', { silent: true })
    await read(phone)
    await phone.see('正在上传')
    await kill()

    await open()
    await begin(phone)
    await phone.see(/1句）/)
    await phone.setSpeech({ score: 50 })
    await read(phone)
    await phone.see('50.0')
    await kill()

    // A complete text is handed in as soon as it is opened again.
    await phone.next(plugin, 'uploadData', { silent: true })
    await open()
    await expect.poll(() => uploads(phone), patience).toBe(1)
    await kill()
    await phone.trouble({ path: saveHomework, delay: 600_000 })
    await open()
    await expect.poll(() => uploads(phone), patience).toBe(1)
    expect(await phone.answers()).toEqual({})
    await kill()
    await phone.trouble({ path: saveHomework, mute: true })
    await open()
    await expect
      .poll(async () => Object.keys(await phone.answers()), patience)
      .toEqual([`homework text-once ${type}`])
    await kill()

    await openHub()
    await row().getByRole('button', { name: '73分' }).waitFor()
    const [answer] = Object.values(await phone.answers())
    expect(Object(answer).t).toMatchObject({ readingPracticeType: type, score: 73 })
    expect(phone.errors).toEqual([])
    await phone.close()
  },
)

test('way by way a homework is finished: the pupil hears what falls short, sees the reports, and the bag knows', {
  timeout: 120_000,
}, async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  const open = (way: string) =>
    phone.top.getByRole('listitem').filter({ hasText: way }).getByRole('button').tap()
  await phone.openHomework()
  await button(phone, /课文朗读与背诵/).tap()
  await button(phone, /要读到 90 分/).tap()

  await open('通篇朗读')
  await phone.setSpeech({ score: 80 })
  await read(phone)
  await phone.see('左滑完成练习 ›')
  await phone.swipe([330, 250], [30, 250])
  await phone.see(/未达到老师设定的得分率（90%）/)
  await phone.tap('确定')
  await phone.arrivedAt('ReportWebViewPage')
  await phone.back()
  await button(phone, '80分').waitFor()

  await phone.tap('重新作答')
  await phone.tap('确定')
  await phone.setSpeech({ score: 92 })
  await read(phone)
  await phone.see('左滑完成练习 ›')
  await phone.swipe([330, 250], [30, 250])
  await phone.arrivedAt('ReportWebViewPage')
  await phone.back()
  await button(phone, '92分').waitFor()

  await open('逐句跟读')
  await phone.setSpeech({ score: 95 })
  await read(phone)
  await phone.tap('提交（已读：1句）')
  await phone.arrivedAt('ReportWebViewPage')
  await phone.back()
  await phone.see('总成绩')
  await phone.back()
  await phone.arrivedAt('TaskBagDetailsPage')
  await phone.see(/93\.5/)
  expect(phone.errors).toEqual([])
  await phone.close()
})
