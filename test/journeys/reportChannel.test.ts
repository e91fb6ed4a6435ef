import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

test('a report shows a word in a sheet and leads to its details', async () => {
  const phone = await Phone.open({ sample: 'reportChannel' })
  const web = phone.page.frameLocator('iframe[title="web page"]')
  const word = (name: string) => web.getByRole('button', { name, exact: true })

  await word('sister').tap()
  await phone.toasted('暂无此单词数据，我们会尽快补充')
  await phone.trouble({ path: '/apiv2/student/word/detailByName', drop: true })
  await word('kite').tap()
  await phone.toasted('网络开了小差~')

  await phone.tapTwice(word('bridge'))
  await phone.top.getByRole('heading', { name: 'bridge' }).waitFor()
  await phone.shot('word-dialog')
  expect(await word('bridge').getAttribute('class')).toBe('word open')
  await phone.tap('美音')
  await phone.tap('播放英音')
  await phone.tap('英音')
  await phone.top.getByRole('button', { name: '播放美音' }).waitFor()
  await phone.tap('单词详情')
  await phone.top.getByText('柯林斯英汉双解大词典').waitFor()
  await phone.back()
  await phone.top.getByRole('heading', { name: 'bridge' }).waitFor()
  expect(await word('bridge').getAttribute('class')).toBe('word open')
  await phone.back()
  await expect.poll(() => word('bridge').getAttribute('class')).toBe('word')

  await web.getByRole('button', { name: /竹子/ }).tap()
  await phone.top.getByText('柯林斯英汉双解大词典').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
