import { expect, inject, test } from 'vitest'
import { words } from '../../standin/backend/words/words.ts'
import { Phone } from './Phone.ts'

const row = (phone: Phone, text: string) => phone.top.getByRole('button', { name: new RegExp(text) })
const sign = (phone: Phone, name: '正确' | '错误') => phone.top.getByRole('img', { name }).waitFor()
const calls = async (phone: Phone, channel: string, method: string) =>
  (await phone.calls(channel, method)).length

const sample = `wordQuiz&backend=${encodeURIComponent(inject('standins').backend)}`
const storage = 'flutter_vlBaseMC_plugin'
const saveHomework = '/word/saveHomeworkAnswerByType'
const savePractice = '/apiv2/student/answer/saveAnswer'

test('whenever the app is closed, the pupil finds every answer again, and the back end gets each once', async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  const openHomework = async () => {
    await phone.openHomework()
    await row(phone, '每日单词打卡').tap()
    await row(phone, '今天的五个单词').tap()
  }
  const open = async () => {
    await openHomework()
    await phone.top.getByRole('listitem').filter({ hasText: '看词选义' }).getByRole('button').tap()
  }
  const kill = async () => {
    phone = await phone.kill()
  }
  /** Answers the word on show, and ends as soon as the pupil sees the result. */
  const answer = async (counter: string, isRight = true) => {
    await row(phone, `^${counter} `).waitFor()
    await phone.top.getByRole('img', { name: /正确|错误/ }).waitFor({ state: 'detached' })
    const name = await phone.top.getByRole('heading', { level: 2 }).textContent()
    const meaning = words.find(word => word.name === name)?.meaning ?? ''
    const options = phone.top.getByRole('button').filter({ hasText: /[a-z]\. / })
    const others = options.filter({ hasNotText: meaning })
    await (isRight ? options.filter({ hasText: meaning }) : others).first().tap()
    await row(phone, `^${counter} `).waitFor({ state: 'hidden' })
    return name
  }

  await open()
  await answer('0/5')
  const wrong = await answer('1/5', false)
  await kill()
  await open()
  for (const counter of ['2/5', '3/5', '4/5']) await answer(counter)
  await kill()

  // Only the word that was wrong is asked again. The last answer is on its way when the app ends.
  await open()
  await phone.next(storage, 'uploadData', { silent: true })
  expect(await answer('0/1')).toBe(wrong)
  await expect.poll(() => calls(phone, storage, 'uploadData')).toBe(1)
  await kill()
  await phone.trouble({ path: saveHomework, delay: 600_000 })
  await open()
  await expect.poll(() => calls(phone, storage, 'uploadData')).toBe(1)
  await phone.see('看词选义')
  expect(await phone.answers()).toEqual({})
  await kill()
  await phone.trouble({ path: saveHomework, mute: true })
  await open()
  await expect.poll(async () => Object.keys(await phone.answers())).toEqual(['homework short-words 2'])
  await kill()

  await openHomework()
  await row(phone, '80分').tap()
  await phone.see('错1次')
  const [answers] = Object.values(await phone.answers())
  const { score, info } = Object(answers)
  expect(Number(score)).toBe(80)
  expect(Object.values(JSON.parse(info)).map(each => Object(each).flag)).toEqual(Array(5).fill(true))
  expect(phone.errors).toEqual([])
  await phone.close()
}, 180_000)

test('a word that is to be heard is spoken twice by itself', async () => {
  const phone = await Phone.open({ sample, pupil: 'junior' })
  const spoken = async () =>
    (await phone.calls('velmoStudent.Method', 'word.audioPath')).map(({ args }) => Object(args).item.wordName)
  await phone.tap('听词选义 练习')
  await expect.poll(spoken).toEqual(['kite', 'kite'])
  await phone.top.getByRole('button', { name: '播放', exact: true }).waitFor()
  await phone.tap('n. 风筝')
  await expect.poll(async () => (await spoken())[2]).toBe('breakfast')
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a practice is left half-way without a network: nothing is lost, and it is saved once', async () => {
  const phone = await Phone.open({ sample, pupil: 'junior' })
  await phone.tap('看词选义 练习')
  // Of two fingers the first one counts.
  const options = phone.top.getByRole('button', { name: /早餐|风筝/ })
  await options.first().waitFor()
  await options.evaluateAll(([right, wrong]) => {
    wrong?.dispatchEvent(new MouseEvent('click', { bubbles: true }))
    right?.dispatchEvent(new MouseEvent('click', { bubbles: true }))
  })
  await sign(phone, '错误')
  await phone.tap('继续')
  await row(phone, '1/5').waitFor()
  await phone.swipe([300, 600], [40, 600])
  await phone.top.getByRole('heading', { name: 'breakfast' }).waitFor()

  await row(phone, '1/5').tap()
  await phone.top.getByText('未练习').nth(1).tap()
  await phone.toasted('请先完成前面的学习')
  await phone.tap('n. 早餐；早饭')
  // At once, while the result still shows.
  await phone.back()
  await phone.see(/你还有 3 个单词没练习完哦~$/)
  await phone.trouble({ path: savePractice, drop: true })
  await phone.tap('退出')
  await phone.see('上传答案失败，请重试')
  await phone.tap('取消')
  await row(phone, '2/5').waitFor()
  await phone.back()
  await phone.trouble({ path: savePractice, drop: true })
  await phone.tap('退出')
  await phone.see(/现在退出会丢失本次的记录/)
  await phone.tap('重试')
  await phone.see('作答详情')
  const saved = Object.values(await phone.answers())
  expect(saved).toMatchObject([
    {
      t: {
        studentId: '1001',
        type: 2,
        wordAnswerList: [
          { wordId: 'w-kite', score: 0, wrongNum: 1 },
          { wordId: 'w-breakfast', score: 100 },
        ],
      },
    },
  ])
  expect(phone.errors).toEqual([])
  await phone.close()
})
