import { expect } from 'vitest'
import { callsOf, type ScriptedPhone } from './ScriptedPhone.ts'

const isOnTop = (name: string) =>
  document.querySelector(`:not([data-moving]) > [data-route=${name}]:not([inert])`) !== null

/** From the tabs to an item of homework. */
async function openItem(phone: ScriptedPhone, bag: string, item: string) {
  await phone.tap('查看更多')
  await phone.tap(bag)
  await phone.tap(item)
}

async function goBack(phone: ScriptedPhone, screens: number) {
  for (let screen = 0; screen < screens; screen++) await phone.tap('返回')
}

const plays = () =>
  [...document.querySelectorAll('video')].some(film => !film.paused && film.currentTime > 0.5)

/** A text, a paper, a dub, a lesson with its handout and an album. */
export async function spendDay(phone: ScriptedPhone): Promise<void> {
  await openItem(phone, '课文朗读与背诵', '只能读一次')
  await phone.tap('去完成')
  for (const sentence of [1, 2]) {
    if (sentence > 1) await phone.tap(`第${sentence}/2句`)
    await phone.tap('点击录音')
    await phone.read('00:01')
    await phone.tap('正在录音')
    await phone.read('重新录音')
  }
  await phone.tap('提交（已读：2句）')
  await phone.see(isOnTop, 'ReportWebViewPage')
  await goBack(phone, 4)

  await openItem(phone, '书面作业', '每日一练')
  await phone.tap('开始答题')
  await phone.tap('B. waters')
  await phone.tap('下一题')
  await phone.see(() => document.activeElement?.matches('input'))
  await phone.type('under')
  await phone.tap('返回')
  await phone.read('4.0/4.0分')
  await goBack(phone, 3)

  await phone.tap('拓展')
  await phone.tap('全部')
  await phone.tap('小小风筝')
  await phone.tap('开始配音')
  await phone.tap('点击录音')
  await phone.read('分')
  await goBack(phone, 1)
  await phone.tap('确定')
  await goBack(phone, 2)

  await phone.tap('课程')
  await phone.tap('趣味自然拼读')
  await phone.tap('字母和它们的声音')
  await phone.see(plays)
  await phone.see(() => document.querySelector('img[alt="第 1 页"]') !== null)
  await goBack(phone, 2)
  await phone.tap('首页')
  await phone.tap('随身听')
  await phone.tap('灯塔、风筝')
  await phone.tap('Lighthouse')
  await phone.tap('暂停')

  const saved = await phone.inHost(async path => {
    const calls = await window.standin.steerBackend('calls')
    return Array.isArray(calls)
      ? calls.filter(call => call.path === path).map(({ data }) => data.t.itemId)
      : []
  }, '/apiv2/student/answer/saveHomeworkAnswer')
  expect(saved).toEqual(['text-once', 'writing-short'])
  expect(await phone.inHost(callsOf, 'reportCrashError')).toEqual([])
}
