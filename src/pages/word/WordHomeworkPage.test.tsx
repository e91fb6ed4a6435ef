import { beforeEach, expect, test } from 'vitest'
import { comeBackToApp } from '@/common/base/fixtures/comeBackToApp.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { wordGroupReport, wordReport } from './homework/wordReports.ts'
import { WordHomeworkPage } from './WordHomeworkPage.tsx'

const storage = {
  endPoint: 'e.com',
  ossRefreshUrl: 'x',
  bucketConfigs: { answerInfoBucketName: { bucketName: 'i' } },
}
const courseTask = new CourseTaskDetailsItem({ id: 'c1' })
const answers = { w1: { flag: false, wrongNum: 1, score: 0 } }

let host: FakeHost

const homework = (type: HomeworkType, options: ConstructorParameters<typeof WordHomeworkPage>[8]) =>
  new WordHomeworkPage(1, true, 1, type, null, 'Unit 1 & 2', true, 'w1', options)

beforeEach(() => {
  host = new FakeHost()
  const user = { id: '7', loginAccount: 'pupil', clazzId: '3', sessionId: 's1' }
  UserData.refreshLoggedUserData(UserData.fromJson(user))
})

/** Opens a group of words with the scores of its ways of practising, and answers of some of them on the phone. */
function open(scores: Record<number, number | null>, kept: object, isOfCourse = false) {
  const practiceTypes = Object.entries(scores).map(([type, score]) => ({
    type: Number(type),
    name: '',
    score,
  }))
  host.backend = () => ({ state: 11, data: { practiceTypes } })
  host.store.set(`word_answer_pupil_${isOfCourse ? 'c1' : 'i1'}`, JSON.stringify(kept))
  return showScreen(homework(HomeworkType.wordGroup, isOfCourse ? { courseTask } : { taskId: 'i1' }))
}

const shown: [name: string, scores: Record<number, number | null>, kept: object, texts: string][] = [
  ['nothing done', { 2: null, 3: null }, {}, '去完成 去完成'],
  ['answers on the phone', { 2: null, 3: null }, { lookAndChooseWord: answers }, '去完成 继续作答'],
  ['one handed in', { 2: 60, 3: null }, { lookAndChooseMeaning: answers }, '重新作答 60分 去完成'],
  ['all handed in', { 2: 80, 3: 90, 4: 95 }, {}, '重新作答 80分 重新作答 90分 重新作答 95分 查看报告'],
  ['a way that homework does not have', { 19: null }, { readSpellPhonetic: answers }, '去完成'],
]

test.each(shown)('what is left to do: %s', async (_, scores, kept, texts) => {
  const { view } = open(scores, kept)
  const controls = () =>
    [...view.querySelectorAll('li button, section > button')].map(each => each.textContent)
  await expect.poll(() => controls().join(' ')).toBe(texts)
  expect(view.textContent?.includes('88.3/100分')).toBe(texts.includes('查看报告'))
  expect(host.bodiesOf('getHomeworkAnswerScore')[0]).toMatchObject({ t: { itemId: 'i1', studentId: '7' } })
})

test('a way that the module does not know opens nothing, and the pupil reads why', async () => {
  const { tap } = open({ 19: null }, {})
  await tap('去完成')
  await expect
    .poll(() => host.callsOf('toast'))
    .toMatchObject([{ content: '当前版本暂不支持该练习，请更新后再试' }])
})

test('doing one way again leaves the answers to the others', async () => {
  const kept = { readSpellPhonetic: answers, readSpellPhoneticTime: 9, lookAndChooseWord: answers }
  const { tap } = open({ 19: 70 }, kept, true)
  await tap('重新作答')
  await tap('确定')
  const stored = () => JSON.parse(String(host.store.get('word_answer_pupil_c1')))
  await expect.poll(() => stored().readSpellPhonetic).toBeNull()
  expect(stored()).toMatchObject({ readSpellPhoneticTime: 0, lookAndChooseWord: answers })
})

test('whoever has begun again and left half-way can go on, and opens one run with two taps', async () => {
  const kept = { lookAndChooseMeaning: answers }
  // Others were sent without a receipt, and never arrived.
  host.store.set('sent_answers_7_2_i1', JSON.stringify({ id: 'others', earlier: 70, result: 90 }))
  const { view, button } = open({ 2: 70 }, kept)
  await expect.poll(() => button('重新作答')).toBeTruthy()
  const titleType = { optionsTypeList: [{ answer: true }] }
  host.backend = () => ({ state: 11, data: ['w1', 'w2'].map(id => ({ id, titleType })) })
  button('重新作答')?.click()
  button('重新作答')?.click()
  const dialogs = () => [...view.querySelectorAll('button')].filter(each => each.textContent === '继续作答')
  await expect.poll(() => dialogs().length).toBe(2)
  for (const goOn of dialogs()) goOn.click()
  await expect.poll(() => view.textContent).toContain('1/2')
  expect(view.querySelectorAll('[data-route=WordLookAndChooseMeaningsPage]')).toHaveLength(1)
  expect(JSON.parse(String(host.store.get('word_answer_pupil_i1')))).toMatchObject(kept)
})

test.each([
  ['a plain homework that arrived', HomeworkType.word, '/word/saveHomeworkAnswerByType', 80, 1],
  ['a group that arrived', HomeworkType.wordGroup, '/apiv2/student/answer/saveHomeworkAnswer', 80, 1],
  ['a group that never arrived', HomeworkType.wordGroup, '/apiv2/student/answer/saveHomeworkAnswer', null, 2],
])('%s, but without a receipt, is handed in once', async (taskId, type, path, arrived, count) => {
  const words = [{ id: 'w1', name: 'kite' }]
  let score: number | null = null
  let saves = 0
  host = new FakeHost({
    Init: () => ({ data: storage }),
    uploadData: () => ({ data: 'https://i.e.com/7/1' }),
  })
  host.backend = asked => {
    if (asked === path) {
      score = ++saves === 1 ? arrived : 80
      return saves === 1 ? new Error('no line') : { state: 11 }
    }
    if (asked.endsWith('findListByIds')) return { state: 11, data: words }
    if (asked.endsWith('getMaterialByItemId')) return { state: 11, data: { wordPhraseData: words } }
    const practiceTypes = [{ type: 1, name: '', score }]
    return { state: 11, data: type === HomeworkType.word ? practiceTypes : { practiceTypes } }
  }
  const wordReading = [{ wordId: 'w1', score: 80 }]
  host.store.set(`word_answer_pupil_${taskId}`, JSON.stringify({ wordReading }))
  const { tap, shows } = showScreen(homework(type, { taskId }))
  await tap('继续作答')
  await tap('确定')
  await shows('80分')
  expect(saves).toBe(count)
})

test('what is handed in right after a return to the app is done, also when its score cannot be had', async () => {
  const words = [{ id: 'w1', name: 'kite' }]
  host = new FakeHost({
    Init: () => ({ data: storage }),
    uploadData: () => ({ data: 'https://i.e.com/7/1' }),
  })
  const scores = { state: 11, data: [{ type: 1, name: '', score: null }] }
  let isSaved = false
  let loads = 0
  host.backend = async path => {
    if (path.endsWith('findListByIds')) return { state: 11, data: words }
    if (path !== '/word/saveHomeworkAnswerByType') {
      loads++
      return isSaved ? new Error('no line') : scores
    }
    // By now the scores have come for which the return has asked.
    await expect.poll(() => loads).toBe(2)
    await new Promise(resolve => setTimeout(resolve, 100))
    isSaved = true
    return { state: 11 }
  }
  const wordReading = [{ wordId: 'w1', score: 80 }]
  host.store.set('word_answer_pupil_back', JSON.stringify({ wordReading }))
  const { view, button } = showScreen(homework(HomeworkType.word, { taskId: 'back' }))
  await expect.poll(() => button('继续作答')).toBeTruthy()
  comeBackToApp()
  button('继续作答')?.click()
  await expect.poll(() => loads).toBe(3)
  await expect.poll(() => view.querySelector('li')?.textContent).toBe('重新作答')
})

test('a word that could not be asked counts as little in the result that is opened later', async () => {
  const words = ['w1', 'w2', 'w3'].map(id => ({ id, name: id }))
  const info = JSON.stringify({ w1: { flag: true, wrongNum: 0 }, w2: { flag: true, wrongNum: 1 } })
  host.backend = path => {
    if (path.endsWith('findListByIds')) return { state: 11, data: words }
    if (path.endsWith('selectByUIdItemIdType')) return { state: 11, data: { info, wasteTime: 5 } }
    return { state: 11, data: [{ type: 2, name: '', score: 50 }] }
  }
  const { tap, shows } = showScreen(homework(HomeworkType.word, { taskId: 'i1' }))
  await tap('50分')
  await shows('2词')
  await shows('50.0分')
})

test('leaving while the homework loads is no failure of the network', async () => {
  const none = () => {}
  let answer = none
  host.backend = () => new Promise(resolve => (answer = () => resolve({ state: 11, data: null })))
  const { view, navigator, shows } = showScreen(homework(HomeworkType.wordGroup, { taskId: 'i1' }))
  await shows('努力加载中')
  await expect.poll(() => answer).not.toBe(none)
  navigator.pop()
  await expect.poll(() => view.querySelector('[data-route=WordHomeworkPage]')).toBeNull()
  answer()
  expect(view.textContent).not.toContain('网络开了小差')
  expect(host.sent('toast')).toEqual([])
})

test('reports know the homework, and the session only where the page needs it', () => {
  VLAppContext.shared.requestPublicHeaders = { authToken: 's1', device: 'android' }
  const ofHomework = homework(HomeworkType.wordGroup, { taskId: 'i1' })
  const ofCourse = homework(HomeworkType.wordGroup, { courseTask })
  const site = 'https://h5.velmo.example'
  expect([
    wordReport(ofHomework, []),
    wordGroupReport(ofHomework, '看词选义', '2'),
    wordGroupReport(ofCourse, 'Unit 1 & 2', null),
  ]).toMatchObject([
    {
      url: `${site}/home?itemId=i1&userId=7&groupType=7&shortName=Unit+1+%26+2&wordIds=&inModule=1&questionMakingMode=20&authToken=s1&device=android`,
    },
    {
      url: `${site}/word-content-review-detail?itemId=i1&userId=7&clazzId=3&title=%E7%9C%8B%E8%AF%8D%E9%80%89%E4%B9%89&practiceType=2&device=android`,
    },
    {
      url: `${site}/word-content-review?itemId=&userId=7&appCourseTaskItemId=c1&title=Unit+1+%26+2&authToken=s1&device=android`,
    },
  ])
  VLAppContext.shared.requestPublicHeaders = null
  expect(wordReport(ofHomework, [])).toBeNull()
})
