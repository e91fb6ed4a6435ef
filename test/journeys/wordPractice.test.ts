import { expect, test } from 'vitest'
import { homeworkWords } from '../../standin/backend/taskGroups.ts'
import { wordsOfUnit } from '../../standin/backend/words/books.ts'
import { words } from '../../standin/backend/words/words.ts'
import { Phone } from './Phone.ts'

const row = (phone: Phone, ...texts: string[]) =>
  phone.top.getByRole('button', { name: new RegExp(texts.join('.*')) })
const see = (phone: Phone, text: string) => phone.top.getByText(text, { exact: true }).first().waitFor()

const ofHomework = homeworkWords.flatMap(id => words.find(word => word.id === id) ?? [])

/** Chooses the right word for each meaning, or the right meaning for each word, until the practice is over. */
async function answerAll(phone: Phone, question: 'name' | 'meaning', words = ofHomework) {
  for (const word of words) {
    await see(phone, word[question].replaceAll('；', ';'))
    await phone.tap(word[question === 'name' ? 'meaning' : 'name'])
  }
  await see(phone, '作答详情')
}

test('a word homework, from its bag to the last score', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.openHomework()
  await row(phone, '每日单词打卡').tap()
  await row(phone, '今天的五个单词', '去完成').tap()
  await phone.top.getByRole('button', { name: '去完成', exact: true }).first().tap()
  await answerAll(phone, 'name')
  await phone.back()

  // The answers come back from the object storage, where the back end no longer has them itself.
  const { infoURL } = Object((await phone.answers())['homework short-words 2'])
  const answers = JSON.stringify({ state: 11, data: { infoURL, wasteTime: '75' } })
  await phone.trouble({ path: '/word/selectByUIdItemIdType', raw: answers })
  await phone.tap('100分')
  await see(phone, '1分15秒')
  expect(await phone.top.getByRole('img', { name: '正确' }).count()).toBe(5)
  expect(await phone.top.getByText('再学一组').count()).toBe(0)
  await phone.back()

  await phone.tap('去完成')
  await answerAll(phone, 'meaning')
  await phone.back()
  await see(phone, '总成绩')
  await phone.back()
  await row(phone, '今天的五个单词', '100分').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
}, 180_000)

test('free practice goes on with other words, and its record can be sorted', async () => {
  const unit = { id: 'park', name: 'Unit 2 A Day in the Park', wordCount: 21 }
  const chosen = { book: { id: 'book-7a', name: '七年级上册' }, unit }
  const phone = await Phone.open({ pupil: 'junior', store: { wordBookDownloadV2_1001: chosen } })
  const words = wordsOfUnit({ pidUnitId: unit.id })
  await phone.tap('单词训练')
  await see(phone, unit.name)

  const push = '/apiv2/student/word/pushWordList'
  await phone.trouble({ path: push, drop: true })
  await phone.tap('看词选义')
  await phone.toasted('网络开了小差~')
  await phone.tap('看词选义')
  await answerAll(phone, 'name', words.slice(0, 5))
  await see(phone, '100.0分')
  await row(phone, words[0]?.name ?? '').tap()
  await phone.back()
  await phone.tap('再学一组')
  await answerAll(phone, 'name', words.slice(5, 10))
  expect(await phone.requests(push)).toEqual(
    [1, 2].map(() => ({
      studentId: '1001',
      type: '2',
      pidUnitId: 'park',
      textbookUnitIds: [],
      moduleId: 'module-words',
    })),
  )
  await phone.tap('退出')

  const record = '/apiv2/student/word/findUserPracticePage'
  await phone.trouble({ path: record, drop: true })
  await phone.tap('训练记录')
  await phone.tap('加载失败，点击重试')
  await phone.top.getByRole('columnheader', { name: `单词 ${words.length}` }).waitFor()
  for (const column of ['看词 选义', '看词 选义', '朗读 单词']) {
    await phone.top.getByRole('columnheader', { name: column }).getByRole('button').tap()
  }
  await expect
    .poll(async () =>
      (await phone.requests(record)).map(body => [Object(body).practiceType, Object(body).orderSort]),
    )
    .toEqual([
      [1, false],
      [2, false],
      [2, true],
      [1, true],
    ])
  await phone.swipe([180, 700], [180, 100])
  await phone.swipe([180, 700], [180, 100])
  await phone.top.getByText('没有更多数据了!').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a word module that the study card does not include offers no reading aloud', async () => {
  const phone = await Phone.open({ sample: 'lockedWords', pupil: 'junior' })
  await phone.tap('Locked word practice')
  await phone.tap('朗读单词')
  await phone.top.getByText(/你没有查看该模块的权限/).waitFor()
  await phone.close()
})
