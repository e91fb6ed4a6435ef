import { expect, test } from 'vitest'
import { words } from '../../standin/backend/words/words.ts'
import { Phone } from './Phone.ts'

const see = (phone: Phone, text: string) => phone.top.getByText(text, { exact: true }).first().waitFor()
const shownWords = (phone: Phone) => phone.top.locator('article b').allTextContents()
const firstWord = (phone: Phone) => phone.top.locator('article b').first().textContent()

test('a word of a text is looked up, heard, read aloud and explained', async () => {
  const phone = await Phone.open({ sample: 'wordSearch', pupil: 'junior' })
  const tapWord = (text: string) => phone.top.getByRole('button', { name: text }).tap()
  const detailByName = '/apiv2/student/word/detailByName'
  await tapWord('在河边')
  await phone.toasted('抱歉，暂不支持中文字符')
  await phone.trouble({ path: detailByName, drop: true })
  await tapWord('bridge')
  await phone.toasted('网络开了小差~')
  await tapWord('bridge')
  await phone.top.getByRole('heading', { name: 'bridge' }).waitFor()
  expect(await phone.requests(detailByName)).toEqual([{ name: 'bridge' }])

  await phone.tap('播放美音')
  const record = phone.top.getByRole('button', { name: '点击录音' })
  await phone.tapTwice(record)
  await phone.top.getByText('00:01').waitFor()
  await phone.top.getByRole('button', { name: /点击波纹/ }).tap()
  const score = phone.top.getByRole('img', { name: /^\d+分$/ }).first()
  await score.waitFor()
  await phone.setSpeech({ trouble: 'noStart' })
  await phone.tapUntil(record, phone.top.getByText('录音启动失败(20002)'))
  await phone.tap('确定')
  await phone.setSpeech({ trouble: 'none' })

  await phone.tap('单词详情')
  await see(phone, '柯林斯英汉双解大词典')
  await phone.tap('播放英音')
  await phone.back()
  await phone.tapUntil(record, phone.top.getByRole('button', { name: /点击波纹/ }))
  await phone.back()
  await expect.poll(() => phone.calls('flutter_evaluate_plugin', 'cancel')).toHaveLength(1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('strange words are taken out of their book, none is skipped, and a lost network changes nothing', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  const search = '/apiv2/student/strangeWord/search'
  const all = words.slice(-28).map(({ name }) => name)
  const oldest = all.at(-1) ?? ''
  await phone.trouble({ path: search, drop: true })
  await phone.tap('生词本')
  await phone.tap('加载失败，点击重试')
  await see(phone, all[0] ?? '')

  await phone.tap('编辑')
  const familiar = phone.top.getByRole('button', { name: '已熟知' }).first()
  await familiar.tap()
  await phone.top.getByText('不再提醒').tap()
  await phone.tap('确定')
  await phone.toasted('操作成功')
  for (const name of all.slice(1, 3)) {
    await expect.poll(() => firstWord(phone)).toBe(name)
    await familiar.tap()
  }
  await expect.poll(() => firstWord(phone)).toBe(all[3])
  await phone.tap('完成编辑')

  await phone.trouble({ path: search, drop: true })
  const seen = new Set(await shownWords(phone))
  const end = phone.top.getByText('没有更多数据了!')
  const retry = phone.top.getByRole('button', { name: '加载失败！点击重试！' })
  await phone.top.locator('article').last().scrollIntoViewIfNeeded()
  await phone.swipe([180, 600], [180, 200])
  await retry.tap()
  while (!(await end.isVisible())) {
    // A tap on a list that rolls on would only stop it.
    await phone.swipe([180, 600], [180, 300], 100)
    for (const name of await shownWords(phone)) seen.add(name)
  }
  await end.scrollIntoViewIfNeeded()
  await see(phone, oldest)
  for (const name of await shownWords(phone)) seen.add(name)
  expect([...seen]).toEqual(all.slice(3))

  await phone.trouble({ path: search, drop: true })
  await phone.tap('时间倒序')
  await phone.tap('时间顺序')
  await phone.toasted('网络开了小差~')
  await phone.tap('时间倒序')
  await phone.tap('时间顺序')
  await expect.poll(() => firstWord(phone)).toBe(oldest)

  await phone.top.getByRole('button', { name: new RegExp(`^${oldest}`) }).tap()
  const collected = (pressed: boolean) => phone.top.getByRole('button', { name: '生词本', pressed })
  await collected(true).tap()
  await collected(false).tap()
  await collected(true).waitFor()
  expect((await phone.requests('/strangeWordBook/add')).slice(3)).toMatchObject([
    { wordIds: `w-${oldest}`, state: '1' },
    { wordIds: `w-${oldest}` },
  ])
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('another book and one of its units are chosen, and its words sorted there and back', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.trouble({ path: '/apiv2/student/textbook/treeList', drop: true })
  await phone.tap('单词训练')
  await phone.tap('加载失败，点击重试')
  await phone.tap('七年级上册')
  await phone.tap('Revision Units 1–2')
  await phone.toasted('单元下暂无内容~')

  await phone.tap('更换')
  await phone.tap('海鸥英语')
  await phone.trouble({ path: '/apiv2/student/textbook/unitList', drop: true })
  await phone.tap('高中必修第一册')
  await see(phone, '海鸥英语-高中必修第一册')
  await phone.tap('加载失败，点击重试')
  await phone.tap('Unit 1 Ideas That Help')

  await see(phone, '海鸥英语-高中必修第一册')
  await phone.top.getByRole('button', { name: /查看词表/ }).tap()
  await see(phone, 'invention')
  await phone.tap('默认排序')
  await phone.tap('字母排序')
  const names = words.filter(({ section }) => section.startsWith('ideas')).map(({ name }) => name)
  await expect.poll(() => firstWord(phone)).toBe(names.toSorted()[0])
  await phone.tap('字母排序')
  await phone.tap('默认排序')
  await expect.poll(() => firstWord(phone)).toBe(names[0])
  await phone.tap('训练')
  await see(phone, '听音拼写')
  expect(phone.errors).toEqual([])
  await phone.close()
})
