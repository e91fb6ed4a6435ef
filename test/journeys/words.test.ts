import { expect, inject, test } from 'vitest'
import { Phone } from './Phone.ts'

test('a word is read aloud after a failed start, scored by phoneme and heard again', async () => {
  const phone = await Phone.open({
    sample: `words&backend=${encodeURIComponent(inject('standins').backend)}`,
    pupil: 'junior',
  })
  const record = phone.top.getByRole('button', { name: '点击录音' })
  const ownRecording = phone.top.getByRole('button', { name: '我的录音' })
  await phone.setSpeech({ trouble: 'noStart' })
  await record.tap()
  await phone.top.getByText('录音启动失败(20002)').waitFor()
  await phone.tap('确定')
  expect(await ownRecording.isDisabled()).toBe(true)

  await phone.setSpeech({ trouble: 'none' })
  await record.click({ delay: 1000 })
  await phone.top.getByText('00:01').waitFor()
  await phone.top.getByRole('button', { name: /点击波纹/ }).tap()
  await phone.top
    .getByRole('img', { name: /^\d+分$/ })
    .first()
    .waitFor()
  await phone.shot('words')
  await ownRecording.click({ delay: 1000 })
  await phone.top.getByRole('button', { name: '我的录音', pressed: true }).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
