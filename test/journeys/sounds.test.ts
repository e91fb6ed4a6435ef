import { expect, inject, test } from 'vitest'
import { Phone } from './Phone.ts'

test('sounds play, take turns, stop where they should and say why they fail', async () => {
  const backend = encodeURIComponent(inject('standins').backend)
  const phone = await Phone.open({ sample: `sounds&backend=${backend}` })
  const lines = () => phone.top.locator('li').allTextContents()
  const position = async () => Number(await phone.top.locator('[data-position]').textContent())
  const tapAndSee = async (name: string, ...wanted: string[]) => {
    await phone.tap('Clear')
    await phone.tap(name)
    await expect.poll(lines, { message: name }).toEqual(expect.arrayContaining(wanted))
  }

  await tapAndSee('Passage', 'result 1', 'passage PlayerState playing')
  await expect.poll(position).toBeGreaterThan(300)
  await tapAndSee('Sentence', 'result 1', 'sentence PlayerState playing')
  // The end of the first sound is told before anything of the second.
  expect((await lines())[0]).toBe('passage PlayerState paused')
  await tapAndSee('Pause', 'sentence PlayerState paused')
  await tapAndSee('Resume', 'sentence PlayerState playing', 'sentence PlayerState completed')

  await tapAndSee('One second of it', 'part PlayerState playing', 'part PlayerState paused')
  expect(await position()).toBeGreaterThanOrEqual(4000)
  expect(await position()).toBeLessThan(4800)

  // The host keeps the sound of a word, so that it plays again without a network.
  await tapAndSee('Word', 'result 1', 'bridge PlayerState completed')
  await tapAndSee('Unknown word', 'error 单词音频下载失败', 'bridge PlayerError 单词音频下载失败', 'result 0')
  await tapAndSee('Missing', 'error 音频加载失败，请检查网络后重试(4)', 'result 1')
  await tapAndSee('Nothing', 'result 0')
  await phone.page.getByText('音频为空').waitFor()

  await tapAndSee('Release')
  await tapAndSee('Right', 'audio/true.mp3 PlayerState completed')
  expect(phone.errors).toEqual([])
  await phone.shot('sounds')
  await phone.close()
})
