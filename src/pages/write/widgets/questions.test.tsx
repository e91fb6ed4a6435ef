import { beforeEach, expect, test } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { FrameCallbacks } from '@/toolkit/FrameCallbacks.ts'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import { WriteDetailModel } from '../model/WriteDetailModel.ts'
import { questionTypeOf } from '../questionTypes.ts'
import { WriteReviewItem } from '../review/widgets/WriteReviewItem.tsx'

const options = (...texts: string[]) =>
  texts.map((text, index) => ({ id: `o${index}`, text: `${'ABC'[index]}. ${text}`, answer: index === 0 }))

/** Shows a question with a lib for each body, and counts how often the pupil goes on. */
function show(type: string, bodies: object[], content: string | null = null) {
  const writtenLibList = bodies.map((titleType, index) => ({ id: `l${index}`, totalScore: 1, titleType }))
  const writtenList = [{ id: 'q', type, content, writtenLibList }]
  const paper = WriteDetailModel.fromJson({ writtenTitleBaseList: [{ id: 't', writtenList }] })
  const question = paper.titles[0]?.questions[0]
  const questionType = question && questionTypeOf(question)
  if (!questionType) throw new Error('no such question')
  let passed = 0
  const screen = showScreen(
    new questionType.Item(question, 0, () => {
      passed += 1
    }),
  )
  return {
    ...screen,
    libs: question.libs,
    blanks: () => question.blankInfoListOfAllLib.map(({ text }) => text),
    results: () => question.libs.map(({ answerResult }) => answerResult?.text ?? null),
    inputs: () => [...screen.view.querySelectorAll('input')],
    passed: () => passed,
    review: () => showScreen(new WriteReviewItem(question, questionType)),
  }
}

beforeEach(() => {
  new FakeHost()
})

test.each(['1', '3', '6', '8', '12', '13'])(
  'a question of type %s shows its picture to who answers it',
  async type => {
    const { button } = show(type, [
      { text: 'This is a <t></t>.', textFileUrl: 'https://files.test/kite.png' },
    ])
    await expect.poll(() => button('图片')).toBeTruthy()
  },
)

test('options that blanks share: what one has is grey for the others, and can still be taken', async () => {
  const body = { optionsTypeList: options('first', 'then') }
  const { tap, blanks, button, view } = show('7', [body, body], 'Cut it <t></t>. Glue it <t></t>.')
  await tap('A. first')
  expect(blanks()).toEqual(['A', null])
  expect(button('下一题')).toBeUndefined()
  // Now at the second blank, where the first tap only makes the option free.
  await tap('A. first')
  expect(blanks()).toEqual(['A', null])
  await tap('A. first')
  expect(blanks()).toEqual(['A', 'A'])
  await expect.poll(() => button('下一题')).toBeTruthy()
  await tap('A. first')
  expect(blanks()).toEqual(['A', ''])
  await expect.poll(() => button('下一题')).toBeUndefined()
  expect(view.textContent).toContain('Cut it')
})

test('pictures share their options: a new choice gives the old one back', async () => {
  const body = { optionsTypeList: options('kite', 'boat') }
  const { tap, libs, view } = show('10', [body, body])
  const picture = (index: number) =>
    [...view.querySelectorAll('button')].filter(each => each.querySelector('img')).at(index)
  const grey = (index: number) => libs[index]?.titleType?.optionsTypeList?.map(option => option.isSelect)
  await expect.poll(() => picture(0)).toBeTruthy()
  picture(0)?.click()
  await tap('kite')
  expect([libs[0]?.pictureAnswer, grey(1)]).toEqual(['kite', [true, false]])
  await tap('boat')
  expect([libs[0]?.pictureAnswer, grey(1)]).toEqual(['boat', [false, true]])
})

test('a sentence of words, one of them twice, is answered once all are placed', async () => {
  const { tap, button, results, libs, view } = show('11', [{ text: 'the cat and the dog.' }])
  const tiles = (word: string) =>
    [...view.querySelectorAll<HTMLElement>('button:not(:disabled)')].filter(each => each.textContent === word)
  const answered: unknown[] = []
  for (const word of ['the', 'cat', 'and', 'the', 'dog']) {
    // Tiles in the sentence come first on the page, those that are free last.
    await expect.poll(() => tiles(word).length).toBeGreaterThan(0)
    tiles(word).at(-1)?.click()
    await expect.poll(() => libs[0]?.titleType?.answerWordList.at(-1)?.word).toBe(word)
    answered.push(libs[0]?.isFinished)
  }
  expect(answered).toEqual([false, false, false, false, true])
  expect(results()).toEqual(['回答正确'])
  await expect.poll(() => button('下一题')).toBeTruthy()
  await tap('撤销重选')
  expect(results()).toEqual(['未作答'])
  await expect.poll(() => tiles('the').length).toBe(2)
})

test('the key of the keyboard leads from blank to blank, and on when all are filled', async () => {
  const bodies = [{ answers: ['red'] }, { answers: ['blue'] }]
  const { inputs, results, passed } = show('4', bodies, 'A <t></t> kite, a <t></t> boat.')
  await expect.poll(() => inputs().length).toBe(2)
  const type = (index: number, text: string) => {
    const field = inputs()[index]
    field?.focus()
    if (field) field.value = text
    field?.dispatchEvent(new Event('input', { bubbles: true }))
    field?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }))
  }
  type(0, 'red')
  expect([results(), passed()]).toEqual([['回答正确', null], 0])
  expect(document.activeElement).toBe(inputs()[1])
  type(1, 'green')
  expect([results(), passed()]).toEqual([['回答正确', '回答错误'], 1])
})

test('the way on is there when the keyboard has gone, though the blank keeps the focus', async () => {
  const { inputs, button } = show('4', [{ answers: ['red'] }], 'A <t></t> kite.')
  await expect.poll(() => inputs().length).toBe(1)
  const [field] = inputs()
  field?.focus()
  if (field) field.value = 'red'
  field?.dispatchEvent(new Event('input', { bubbles: true }))
  ScreenMetrics.setHostSafeArea('0,0,0,20')
  await expect.poll(() => button('下一题')).toBeTruthy()
  expect(document.activeElement).toBe(field)
})

test('a review gives the answer to the blank whose number is tapped', async () => {
  const bodies = [{ answers: ['red'] }, { answers: ['blue'] }]
  const { tap, shows } = show('4', bodies, 'A <t></t> kite, a <t></t> boat.').review()
  await tap('2')
  await shows('正确答案  blue')
})

test('a blank in a centred line is filled like any other', async () => {
  const content = '<c>The <t></t> Festival</c>\nA <t></t> kite.'
  const { inputs, blanks } = show('4', [{ answers: ['Kite'] }, { answers: ['red'] }], content)
  await expect.poll(() => inputs().length).toBe(2)
  inputs().forEach((field, index) => {
    field.value = ['Kite', 'red'][index] ?? ''
    field.dispatchEvent(new Event('input', { bubbles: true }))
  })
  expect(blanks()).toEqual(['Kite', 'red'])
})

test('lines between two columns are the answers, and each item has one', async () => {
  const body = { optionsTypeList: options('kite', 'boat') }
  const items = ['风筝', '小船'].map(text => ({ ...body, text }))
  const { tap, results, shows } = show('9', items, 'What can fly?')
  await shows('What can fly?')
  await shows('小船')
  // The lines of earlier answers come first.
  await new Promise<number>(FrameCallbacks.afterNextFrame)
  await tap('风筝')
  await tap('kite')
  await expect.poll(results).toEqual(['回答正确', '未作答'])
  await tap('kite')
  await tap('小船')
  await expect.poll(results).toEqual(['未作答', '回答正确'])
  await tap('风筝')
  await tap('kite')
  await expect.poll(results).toEqual(['回答正确', '未作答'])
})
