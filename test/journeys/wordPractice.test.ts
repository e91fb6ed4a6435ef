import { afterAll, expect, test } from 'vitest'
import { homeworkWords } from '../../standin/backend/homework.ts'
import { words } from '../../standin/backend/words/words.ts'
import { closeBrowser, Phone } from './Phone.ts'

afterAll(closeBrowser)

const row = (phone: Phone, ...texts: string[]) =>
  phone.top.getByRole('button', { name: new RegExp(texts.join('.*')) })
const see = (phone: Phone, text: string) => phone.top.getByText(text, { exact: true }).first().waitFor()
const back = (phone: Phone) => phone.call('velmoStudent.System', 'back')

const asked = homeworkWords.flatMap(id => words.find(word => word.id === id) ?? [])

/** Chooses the right word for each meaning, or the right meaning for each word, until the practice is over. */
async function answerAll(phone: Phone, question: 'name' | 'meaning') {
  for (const word of asked) {
    await see(phone, word[question].replaceAll('；', ';'))
    await phone.tap(word[question === 'name' ? 'meaning' : 'name'])
  }
  await see(phone, '作答详情')
}

test('a word homework, from its bag to the last score', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.tap('我的作业')
  await row(phone, '每日单词打卡').tap()
  await row(phone, '今天的五个单词', '去完成').tap()
  await phone.top.getByRole('button', { name: '去完成', exact: true }).first().tap()
  await answerAll(phone, 'name')
  await back(phone)
  await see(phone, '100分')
  await phone.tap('去完成')
  await answerAll(phone, 'meaning')
  await back(phone)
  await see(phone, '总成绩')
  await back(phone)
  await row(phone, '今天的五个单词', '100分').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
