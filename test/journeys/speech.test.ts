import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const engines = 'flutter_evaluate_plugin'

const card = (phone: Phone, name: string) => phone.top.getByRole('region', { name, exact: true })

const withStatus = (phone: Phone, name: string, status: string) =>
  card(phone, name).and(phone.top.locator(`[data-status=${status}]`))

/** Records until there is something to hear. */
async function record(phone: Phone, name: string) {
  const button = card(phone, name).getByRole('button').first()
  await button.tap()
  await withStatus(phone, name, 'Recording').waitFor()
  await phone.page.waitForTimeout(600)
  await button.tap()
}

async function read(phone: Phone, name: string) {
  await record(phone, name)
  await withStatus(phone, name, 'EvaluateSuccess').waitFor()
}

test.each([
  ['引擎一', 'android'],
  ['引擎二', 'ios'],
] as const)(
  '%s on %s scores what is read, plays it back, and shows it again once it was uploaded',
  { timeout: 60_000 },
  async (engine, system) => {
    const phone = await Phone.open({ sample: 'speech', system })
    await phone.setSpeech({ score: 92, words: 'little 45, animal 70' })
    await phone.tap(engine)
    const colour = (name: string, word: string) =>
      card(phone, name)
        .getByText(word)
        .last()
        .evaluate(element => getComputedStyle(element).color)
    const play = async (name: string, address: RegExp) => {
      const loaded = phone.page.waitForResponse(reply => address.test(reply.url()) && reply.ok())
      await card(phone, name)
        .getByRole('button', { name: /播放录音|再听一遍/ })
        .tap()
      await loaded
      await card(phone, name).getByRole('button', { name: '再听一遍' }).waitFor()
    }
    for (const name of ['单词', '句子', '段落']) {
      await read(phone, name)
      await play(name, /\/files\/.*\.wav$/)
      await card(phone, name).getByRole('button', { name: '上传' }).tap()
      await withStatus(phone, name, 'LastScore').waitFor()
      await play(name, /velmo-recordings.*\.wav$/)
    }
    expect(await colour('单词', 'elephant')).toBe('rgb(29, 192, 96)')
    expect(await colour('句子', 'little')).toBe('rgb(255, 60, 48)')
    expect(await colour('段落', 'animal')).toBe('rgb(255, 165, 22)')
    await card(phone, '句子').getByText('流利度 87').waitFor()
    await phone.shot(`speech-${system}`)
    expect(phone.errors).toEqual([])
    await phone.close()
  },
)

test.each([
  ['refused', '很抱歉，当前缺少录音权限，请开放权限后重试'],
  ['noStart', '录音启动失败(20002)'],
  ['noResult', '评测失败，请重试'],
] as const)('an engine with the trouble "%s" says so, and works again afterwards', async (trouble, text) => {
  const phone = await Phone.open({ sample: 'speech' })
  await phone.setSpeech({ trouble })
  if (trouble === 'noResult') await record(phone, '单词')
  else await card(phone, '单词').getByRole('button').first().tap()
  await phone.top.getByText(text).waitFor()
  await phone.setSpeech({ trouble: 'none' })
  if (trouble === 'refused') await phone.tap('已开放权限')
  await read(phone, '单词')
  await phone.close()
})

test('a screen that closes while the engine starts leaves no microphone open', async () => {
  const phone = await Phone.open({ sample: 'list' })
  await phone.tap('speech')
  await phone.next(engines, 'start', { delay: 600 })
  await card(phone, '单词').getByRole('button').first().tap()
  await expect.poll(() => phone.calls(engines, 'start')).toHaveLength(1)
  await phone.back()
  await phone.tap('speech')
  await expect.poll(() => phone.calls(engines, 'cancel')).toHaveLength(1)
  await read(phone, '单词')
  await phone.close()
})

test('recordings are mixed onto a background track at their own times', async () => {
  const phone = await Phone.open({ sample: 'speech' })
  await read(phone, '单词')
  await read(phone, '句子')
  await phone.tap('合成并播放')
  const path = await card(phone, '配音').getByText('.wav').textContent()
  const track = await phone.page.evaluate(async file => {
    const content = await (await fetch(`/files${file}`)).arrayBuffer()
    const rate = 44_100
    const sound = await new OfflineAudioContext(2, 1, rate).decodeAudioData(content)
    const isLoud = (from: number, to: number) =>
      sound
        .getChannelData(0)
        .subarray(from * rate, to * rate)
        .some(sample => Math.abs(sample) > 0.01)
    return { length: sound.duration, first: isLoud(1, 2), between: isLoud(3.5, 4), second: isLoud(4, 5) }
  }, path)
  expect(track).toEqual({ length: 7, first: true, between: false, second: true })
  await phone.close()
})
