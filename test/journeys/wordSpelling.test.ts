import { expect, inject, test } from 'vitest'
import { Phone, type PhoneOptions } from './Phone.ts'

const sample = `wordQuiz&backend=${encodeURIComponent(inject('standins').backend)}`

const counted = (phone: Phone, text: string) =>
  phone.top.getByRole('button', { name: `${text} 单词列表` }).waitFor()

/** Opens a quiz, which can be closed at any moment as a phone does it that needs the memory. */
async function openQuiz(name: string, options: PhoneOptions = {}) {
  const quiz = { phone: await Phone.open({ sample, pupil: 'junior', ...options }) }
  await quiz.phone.tap(name)
  const reopen = async (progress?: string) => {
    quiz.phone = await quiz.phone.kill()
    await quiz.phone.tap(name)
    if (progress) await counted(quiz.phone, progress)
  }
  return { quiz, reopen }
}

const field = (phone: Phone) => phone.top.getByRole('textbox', { name: '请输入单词' })

async function write(phone: Phone, text: string) {
  await expect.poll(() => field(phone).evaluate(element => element === document.activeElement)).toBe(true)
  await phone.top.getByRole('button', { name: '第1个字母', exact: true }).waitFor()
  await phone.page.keyboard.insertText(text)
  await phone.tap('提交')
  await phone.top.getByRole('button', { name: /^第1个字母 /, disabled: true }).waitFor()
}

test('what was written is there whenever the app has been closed, and is handed in once', async () => {
  const { quiz, reopen } = await openQuiz('听音拼写 作业')
  await write(quiz.phone, 'Kite')
  await reopen('1/5')
  await write(quiz.phone, 'breakfest')
  await reopen('2/5')
  await quiz.phone.tap('2/5 单词列表')
  await quiz.phone.top.getByRole('img', { name: '错误' }).waitFor()
  await quiz.phone.tap('收起')
  await write(quiz.phone, 'look forward to hearing from you')
  await reopen('3/5')
  await write(quiz.phone, 'extraordinarily')
  await write(quiz.phone, 'library')
  await reopen()
  await quiz.phone.top.getByText('作答详情').waitFor()

  const answers = await quiz.phone.answers()
  expect(Object.keys(answers)).toEqual(['homework quiz-words 4'])
  const { score, info } = Object(answers['homework quiz-words 4'])
  expect(Number(score)).toBe(80)
  expect(Object.values(JSON.parse(info)).map(answer => Object(answer).answer)).toEqual([
    'Kite',
    'breakfest',
    'look forward to hearing from you',
    'extraordinarily',
    'library',
  ])
  expect(quiz.phone.errors).toEqual([])
  await quiz.phone.close()
})

test('one keyboard writes all words, whatever it sends, and the next letter stays in sight above it', async () => {
  const { quiz } = await openQuiz('听音拼写 练习', { model: 'Small phone 320' })
  const { phone } = quiz
  const frame = phone.page.locator('iframe[title=module]')
  const session = await phone.page.context().newCDPSession(phone.page)
  const compose = (text: string) =>
    session.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  /** As phone keyboards do: the text changes, but no key is heard of. */
  const erase = () => phone.screen.locator('body').evaluate(() => document.execCommand('delete'))
  const written = async () =>
    (await phone.top.getByRole('button', { name: /^第\d+个字母/ }).allTextContents()).join('')

  await expect.poll(() => field(phone).evaluate(element => element === document.activeElement)).toBe(true)
  await frame.evaluate(element => {
    element.style.height = `${element.clientHeight - 253}px`
  })
  await field(phone).evaluate(element =>
    element.addEventListener('blur', () => element.setAttribute('data-left', '')),
  )
  for (const text of ['k', 'ki', 'kit', 'ki', 'kit', 'kite']) await compose(text)
  await expect.poll(written).toBe('kite')
  await phone.tap('提交')
  await counted(phone, '1/5')
  await phone.top.getByRole('button', { name: '第9个字母' }).waitFor()
  await phone.page.keyboard.insertText('breakx')
  await erase()
  await erase()
  // Some keyboards move the cursor. Letters come to the end all the same.
  await phone.page.keyboard.press('ArrowLeft')
  await expect
    .poll(() => field(phone).evaluate(({ selectionStart }: HTMLInputElement) => selectionStart))
    .toBe(1)
  await phone.page.keyboard.insertText('kfast')
  await expect.poll(written).toBe('breakfast')
  await phone.page.keyboard.press('Enter')
  await phone.top.getByRole('button', { name: '第27个字母' }).waitFor({ state: 'attached' })
  await phone.page.keyboard.insertText('look forward to hear')
  await expect.poll(written).toBe('lookforwardtohear')
  expect(await field(phone).getAttribute('data-left')).toBe(null)

  const next = phone.top.getByRole('button', { name: '第18个字母', exact: true })
  const distance = async () => {
    const [screen, box] = [await frame.boundingBox(), await next.boundingBox()]
    if (!screen || !box) throw new Error('not on the screen')
    expect(box.y + box.height).toBeLessThan(screen.y + screen.height)
    return Math.abs(box.x + box.width / 2 - screen.x - screen.width / 2)
  }
  await expect.poll(distance).toBeLessThan(20)
  expect(phone.errors).toEqual([])
  await phone.close()
})

async function spell(phone: Phone, ...parts: string[]) {
  for (const name of parts)
    await phone.top.getByRole('button', { name, exact: true, pressed: false }).first().tap()
  await phone.tap('提交')
  await phone.top.getByRole('button', { name: '已提交' }).waitFor()
}

test('words that were put together wrong come back, also after the app has been closed', async () => {
  const { quiz, reopen } = await openQuiz('听音拼词 短语作业')
  await spell(quiz.phone, 'k', 'ite')
  await spell(quiz.phone, 'fast', 'break')
  await reopen('1/4')
  await spell(quiz.phone, 'break', 'fast')
  await spell(quiz.phone, 'ex', 'traor', 'di', 'nar', 'i', 'ly')
  await reopen('3/4')
  await spell(quiz.phone, 'li', 'bra', 'ry')
  await reopen()
  await expect
    .poll(() => quiz.phone.answers())
    .toMatchObject({
      'homework quiz-phrases 17': { homeworkFlag: 9, t: { score: 75, wordPracticeType: 17 } },
    })
  expect(quiz.phone.errors).toEqual([])
  await quiz.phone.close()
})

test('phonetic parts are put together page by page and handed in word by word', async () => {
  const { quiz, reopen } = await openQuiz('看词拼音 课程')
  await spell(quiz.phone, 'k', 'aɪ', 't')
  await spell(quiz.phone, 'e', 'k', 'br')
  await reopen('0/4')
  await spell(quiz.phone, 'br', 'e', 'k')
  await spell(quiz.phone, 's', 'ə', 'f', 't')
  await quiz.phone.tap('继续')
  await spell(quiz.phone, ...'ɪ/k/s/tr/ɔː/d/n/r/ə/l/i'.split('/'))
  await spell(quiz.phone, 'l', 'aɪ', 'br', 'ə', 'r', 'i')
  await counted(quiz.phone, '0/1')
  await spell(quiz.phone, 'f', 'ə', 's', 't')
  await expect.poll(() => quiz.phone.answers()).toHaveProperty('course quiz-course 19')
  const { flag, t } = Object((await quiz.phone.answers())['course quiz-course 19'])
  expect({ flag, score: t.score }).toEqual({ flag: 9, score: 75 })
  const right = { score: 100, flag: true, answer: null, wrongNum: 0 }
  const late = { ...right, score: 0, wrongNum: 1 }
  expect(JSON.parse(t.info)).toEqual({
    'w-kite': right,
    'w-breakfast': late,
    'w-extraordinarily': right,
    'w-library': right,
  })
  await quiz.phone.top.getByText('"refreshData":true').waitFor()
  expect(quiz.phone.errors).toEqual([])
  await quiz.phone.close()
})
