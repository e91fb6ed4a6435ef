import { expect, inject, test } from 'vitest'
import { Phone } from './Phone.ts'
import { button, read, record, row, swipeBack, swipeOn } from './readAloud.ts'

const plugin = 'flutter_vlBaseMC_plugin'
const saveHomework = '/word/saveHomeworkAnswerByType'
const savePractice = '/apiv2/student/answer/saveAnswer'
const sample = () => `wordQuiz&backend=${encodeURIComponent(inject('standins').backend)}`

const count = async (phone: Phone, channel: string, method: string) =>
  (await phone.calls(channel, method)).length

test('whenever the app is closed, no word that had a score is lost, and the homework arrives once', {
  timeout: 180_000,
}, async () => {
  const earlier = ['bamboo', 'breakfast', 'bridge'].map(wordName => ({
    wordId: `w-${wordName}`,
    wordName,
    score: 80,
    audioUrl: null,
    materialType: 11,
    result: null,
  }))
  const store = {
    'word_answer_linxiaoyu_type-7': JSON.stringify({ wordReading: earlier, wordReadingTime: 60 }),
  }
  let phone = await Phone.open({ pupil: 'junior', store })
  const kill = async () => {
    phone = await phone.kill()
  }
  const openHomework = async () => {
    await phone.openHomework()
    await row(phone, '七年级上册第三单元').tap()
    await row(phone, '第三单元单词').tap()
  }
  const open = async (counter?: string) => {
    await openHomework()
    await phone.top.getByRole('listitem').filter({ hasText: '朗读单词' }).getByRole('button').tap()
    if (counter) await row(phone, `^${counter}`).waitFor()
  }

  await open('3/5')
  // Two quick swipes do not pass the open word.
  await swipeBack(phone)
  await phone.swipe([300, 250], [40, 250])
  await swipeOn(phone)
  await phone.setSpeech({ score: 96 })
  await read(phone)
  await phone.see('96.0')
  await swipeOn(phone)
  await record(phone)
  await kill()

  await open('4/5')
  await phone.see('大声读出来')
  await swipeBack(phone)
  await phone.see('96.0')
  await button(phone, '我的录音').tap()
  await phone.top.getByRole('button', { name: '我的录音', pressed: true }).waitFor()
  await swipeOn(phone)
  await phone.next(plugin, 'uploadFile', { silent: true })
  await read(phone)
  await phone.see('正在保存')
  await kill()

  await open('4/5')
  await phone.setSpeech({ score: 50 })
  await read(phone)
  await phone.see('50.0')
  await kill()

  // A complete run is handed in as soon as it is opened again.
  const patience = { timeout: 60_000 }
  await phone.next(plugin, 'uploadData', { silent: true })
  await open()
  await expect.poll(() => count(phone, plugin, 'uploadData'), patience).toBe(1)
  await kill()
  await phone.trouble({ path: saveHomework, delay: 600_000 })
  await open()
  await expect.poll(() => count(phone, plugin, 'uploadData'), patience).toBe(1)
  expect(await phone.answers()).toEqual({})
  await kill()
  await phone.trouble({ path: saveHomework, mute: true })
  await open()
  await expect.poll(async () => Object.keys(await phone.answers()), patience).toEqual(['homework type-7 1'])
  await kill()

  await openHomework()
  await row(phone, '77.2分').tap()
  await phone.see('作答详情')
  const [answers] = Object.values(await phone.answers())
  const readings: unknown[] = JSON.parse(Object(answers).info)
  expect(readings.map(each => Object(each).score)).toEqual([80, 80, 80, 96, 50])
  expect(new Set(readings.map(each => Object(each).wordId)).size).toBe(5)
  expect(Number(Object(answers).wasteTime)).toBeGreaterThan(60)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a refused microphone, a failing engine and a lost line: the pupil is told, and reads on', {
  timeout: 120_000,
}, async () => {
  const phone = await Phone.open({ sample: sample(), pupil: 'junior' })
  await phone.tap('朗读单词 练习')
  await phone.setSpeech({ trouble: 'refused', score: 42 })
  await button(phone, '点击录音').tap()
  await phone.see('当前缺少录音权限')
  await phone.setSpeech({ trouble: 'noResult' })
  await phone.tap('已开放权限')
  await read(phone)
  await phone.see('评测失败，请重试')
  await phone.tap('确定')
  await swipeOn(phone)
  await phone.see('kite')

  await phone.setSpeech({ trouble: 'none' })
  await phone.next(plugin, 'uploadFile', { error: { code: '500', message: 'no line' } })
  await record(phone)
  await phone.back()
  await phone.toasted('评测中')
  await button(phone, /点击波纹/).tap()
  await phone.see('上传答案失败')
  await phone.trouble({ path: savePractice, raw: JSON.stringify({ state: 30, note: '服务器忙' }) })
  await phone.tap('重试')
  await phone.toasted('服务器忙')
  await phone.tap('重试')
  await phone.see('42.0')
  expect(Object.keys(await phone.answers())).toHaveLength(1)

  // What fails on a word that has a score keeps nobody on it.
  await phone.setSpeech({ trouble: 'noStart' })
  await phone.tapUntil(button(phone, '点击录音'), phone.seen('录音启动失败'))
  await phone.tap('确定')
  await phone.see('42.0')
  await swipeOn(phone)
  await phone.see('breakfast')

  await row(phone, '^1/5').tap()
  await row(phone, '^3').tap()
  await phone.toasted('请先完成前面的学习')
  await phone.back()
  await phone.see(/你还有 4 个单词没练习完哦~$/)
  await phone.tap('退出')
  await phone.see('1词')
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('phonetic symbols give the word once it is read; an expired study card hides the scores', {
  timeout: 120_000,
}, async () => {
  const others = ['breakfast', 'look-forward-to-hearing-from-you', 'extraordinarily', 'library']
  const earlier = others.map(name => ({ wordId: `w-${name}`, score: 80, result: { overall: 80 } }))
  const store = { 'word_answer_chensiqi_quiz-words': JSON.stringify({ wordPhoneticReading: earlier }) }
  const phone = await Phone.open({ sample: sample(), pupil: 'expired', store })
  // Also half a screen has room for the word.
  await phone.split()
  await phone.tap('识读音标 作业')
  await phone.see('kaɪt')
  expect(await phone.isInReach(phone.seen('kaɪt'))).toBe(true)
  expect(await phone.top.getByText('风筝').count()).toBe(0)
  // What the phone does not store counts only once the pupil knows.
  await phone.next(plugin, 'Cache', { reply: false })
  await read(phone)
  await phone.see('存储空间不足')
  await phone.screen.getByText('4/5').waitFor()
  await phone.tap('重试')
  await phone.top.getByRole('heading', { name: 'kite' }).waitFor()
  await phone.see('升级会员，查看评测详情')
  await row(phone, '^5/5').tap()
  await phone.see('library')
  expect(await phone.top.getByText('分', { exact: true }).count()).toBe(0)
  await row(phone, '^5').tap()

  // Pulled beyond the last word, the homework is handed in once.
  await phone.next(plugin, 'uploadData', { error: { code: '500', message: 'no line' } })
  await phone.top.getByRole('heading', { name: 'library' }).waitFor()
  await phone.swipe([340, 250], [20, 250])
  await phone.see('上传答案失败，请重试')
  await phone.tap('取消')
  await phone.see('"refreshCache":true,"refreshData":false')
  expect(await count(phone, plugin, 'uploadData')).toBe(1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a quick pass through words is saved when the pupil leaves, and offered again when that fails', async () => {
  const phone = await Phone.open({ sample: sample(), pupil: 'junior' })
  await phone.tap('快速过词 练习')
  await button(phone, /^认识/).tap()
  // Too late to change one's mind.
  await button(phone, '不认识').tap()
  await phone.see('2/10')
  await button(phone, '不认识').tap()
  await phone.tap('继续')
  await phone.see('3/10')
  await phone.back()
  await phone.see('你还有 7 个单词未练习哦~')
  await phone.trouble({ path: savePractice, drop: true })
  await phone.tap('确定')
  await phone.see('保存失败')
  await phone.tap('重试')
  await phone.see('快速过词 练习')
  const [answers] = Object.values(await phone.answers())
  expect(Object(answers).t).toMatchObject({
    familiar: [{ id: 'w-book', dataType: '0' }],
    notFamiliar: [{ id: 'w-put', dataType: '0' }],
  })
  expect(phone.errors).toEqual([])
  await phone.close()
})
