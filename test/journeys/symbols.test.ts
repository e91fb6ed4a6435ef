import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'
import { read, record, row, swipeOn } from './readAloud.ts'

const plugin = 'flutter_vlBaseMC_plugin'
const save = '/apiv2/student/answer/saveHomeworkAnswer'

test('whenever the app is closed, no word of a symbol that had a score is lost, and the homework arrives once', {
  timeout: 180_000,
}, async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  const kill = async () => {
    phone = await phone.kill()
  }
  const openSymbol = async () => {
    await phone.openHomework()
    await row(phone, '七年级上册第三单元').tap()
    await row(phone, '认识音标').tap()
  }
  const open = async (counter: string) => {
    await openSymbol()
    await phone.tap('开始练习')
    await row(phone, `^${counter}`).waitFor()
  }

  await open('0/3')
  await phone.setSpeech({ score: 96 })
  await read(phone)
  await phone.see('96.0')
  await swipeOn(phone)
  await record(phone)
  await kill()

  await open('1/3')
  await phone.see('大声读出来')
  await phone.next(plugin, 'uploadFile', { silent: true })
  await read(phone)
  await phone.see('正在保存')
  await kill()

  await open('1/3')
  await phone.setSpeech({ score: 80 })
  await read(phone)
  await phone.see('80.0')
  await phone.back()
  await phone.see(/你还有 1 个单词没练习完哦~/)
  await phone.tap('继续学习')
  await read(phone)
  await row(phone, '^3/3').waitFor()
  await kill()

  // Complete, but not handed in: the way back does that.
  await open('3/3')
  await phone.trouble({ path: save, drop: true })
  await phone.back()
  await phone.see('上传答案失败，请重试')
  await phone.tap('取消')
  await phone.arrivedAt('SymbolsPage')
  expect(await phone.answers()).toEqual({})
  await phone.tap('开始练习')
  await row(phone, '^3/3').waitFor()
  await phone.back()
  await row(phone, '85.3分').waitFor()
  const [answer] = Object.values(await phone.answers())
  const { score, info } = Object(Object(answer).t)
  expect(score).toBe(85.3)
  const [{ wordList }] = JSON.parse(info).alphabetList
  expect(wordList.map((each: unknown) => Object(each).score)).toEqual(['96.0', '80.0', '80.0'])

  // The answers come back from the server, and are not handed in again.
  await row(phone, '认识音标').tap()
  await phone.tap('开始练习')
  await row(phone, '^3/3').waitFor()
  await phone.see('96.0')
  await phone.back()
  await phone.arrivedAt('SymbolsPage')
  expect(await phone.requests(save)).toHaveLength(1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('any symbol opens from the home tab, and the list knows how its words were read', {
  timeout: 60_000,
}, async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.top.getByText('音标学习').tap()
  await phone.tap('/ʊə/')
  await phone.top.getByRole('button', { name: '播放', exact: true }).last().tap()
  await phone.top.getByRole('button', { name: '播放中' }).waitFor()
  await phone.top.getByRole('tab', { name: '发音字母及其组合' }).tap()
  await phone.tap('播放 tour')
  await phone.tapTwice(phone.top.getByRole('button', { name: '开始练习' }))
  await phone.setSpeech({ score: 72 })
  await read(phone)
  await phone.see('72.0')
  await phone.back()
  await row(phone, '/ʊə/ ?72.0分').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
