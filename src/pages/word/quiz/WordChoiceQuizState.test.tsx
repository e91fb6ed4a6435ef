import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordsAnswerCacheModel } from '../model/cache/WordsAnswerCacheModel.ts'
import { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { WordLookAndChooseMeaningsPage } from '../WordLookAndChooseMeaningsPage.tsx'
import type { WordQuizOptions } from './WordQuizPage.ts'

/** Whether the last answer to a word was right, and how often it was wrong before or then. */
type Kept = Record<string, [flag: boolean, wrongNum: number]>

const words = ['A', 'B', 'C']

/** A word with its one option. */
const asked = (name: string, text = name, answer = true) =>
  WordDetailsModel.fromJson({ id: name, name, titleType: { optionsTypeList: [{ id: text, text, answer }] } })

function open(kept: Kept, options: WordQuizOptions = {}) {
  logIn('7')
  const answers = Object.entries(kept).map(([id, [flag, wrongNum]]) => [
    id,
    { flag, wrongNum, score: flag && wrongNum === 0 ? 100 : 0 },
  ])
  const answerCacheModel = WordsAnswerCacheModel.fromJson({
    lookAndChooseMeaning: Object.fromEntries(answers),
    lookAndChooseMeaningTime: 50,
  })
  const quiz = new WordLookAndChooseMeaningsPage(
    ModuleKey.wordHomeworkNew,
    2,
    words.map(name => asked(name)),
    { itemId: 'item', answerCacheModel, ...options },
  )
  return { ...showScreen(quiz), answerCacheModel }
}

const resumed: [name: string, kept: Kept, counter: string, asked: string][] = [
  ['nothing answered', {}, '0/3', 'A'],
  ['in the first round', { A: [false, 1] }, '1/3', 'B'],
  ['before the second round', { A: [true, 0], B: [false, 1], C: [true, 0] }, '0/1', 'B'],
  ['in the second round', { A: [true, 1], B: [true, 0], C: [false, 1] }, '1/2', 'C'],
  ['before the third round', { A: [true, 1], B: [false, 2], C: [true, 0] }, '0/1', 'B'],
]

test.each(resumed)('a homework goes on where it was left: %s', async (_, kept, counter, asked) => {
  new FakeHost()
  const { view } = open(kept)
  await expect.poll(() => view.querySelector('h2')?.textContent).toBe(asked)
  expect(view.textContent).toContain(counter)
})

test('answers stay with their pupil when somebody else logs in', async () => {
  const host = new FakeHost()
  const { view, closed } = open({ A: [true, 0] })
  await expect.poll(() => view.querySelector('h2')).toBeTruthy()
  UserData.refreshLoggedUserData(null)
  logIn('8')
  await closed
  const kept = () => [...host.store.keys()].filter(key => key.startsWith('word_answer'))
  await expect.poll(kept).toEqual(['word_answer_pupil-7_item'])
})

test('a homework that is left half-way is not handed in', async () => {
  const host = new FakeHost()
  const { tap, closed } = open({ A: [true, 0] }, { homeworkType: HomeworkType.wordGroup })
  await tap('返回')
  await tap('退出')
  expect(await closed).toMatchObject({ refreshData: false })
  expect(host.callsOf('request')).toEqual([])
})

const complete: Kept = { A: [true, 0], B: [true, 2], C: [true, 0] }
const courseTask = Object.assign(new CourseTaskDetailsItem(), {
  id: 'i',
  appCourseId: 'c',
  appCourseTaskId: 't',
  flag: 9,
})
const info = JSON.stringify({
  A: { score: 100, wrongNum: 0 },
  B: { score: 0, wrongNum: 2 },
  C: { score: 100, wrongNum: 0 },
})
const handedIn: [name: string, options: WordQuizOptions, path: string, body: object][] = [
  [
    'of a group of words',
    { homeworkType: HomeworkType.wordGroup },
    '/apiv2/student/answer/saveHomeworkAnswer',
    {
      homeworkFlag: 9,
      userId: '7',
      t: {
        clazzId: '3',
        itemId: 'item',
        userId: '7',
        score: 66.7,
        totalScore: 100,
        wordPracticeType: 2,
        info,
        wasteTime: 50,
      },
    },
  ],
  [
    'of a course',
    { homeworkType: HomeworkType.wordGroup, itemId: null, courseTask },
    '/apiv2/student/appCourseAnswer/saveAnswer',
    {
      flag: 9,
      userId: '7',
      t: {
        appCourseId: 'c',
        appCourseTaskId: 't',
        appCourseTaskItemId: 'i',
        userId: '7',
        score: 66.7,
        totalScore: 100,
        wasteTime: 50,
        wordPracticeType: 2,
        info,
      },
    },
  ],
]

test.each(handedIn)(
  'a homework %s that is complete is handed in when it opens',
  async (_, options, path, body) => {
    const host = new FakeHost()
    const sent: [string, unknown][] = []
    host.backend = (...request) => {
      sent.push(request)
      return { state: 11, data: null }
    }
    const { closed, answerCacheModel } = open(complete, options)
    expect(await closed).toMatchObject({ refreshData: true })
    expect(sent[0]).toEqual([path, body])
    expect(answerCacheModel.lookAndChooseMeaning).toBeNull()
  },
)

test('a plain word homework has one route, also in a course', async () => {
  const host = new SpeechHost()
  const sent: [string, unknown][] = []
  host.backend = (...request) => {
    sent.push(request)
    return { state: 11 }
  }
  const { closed } = open(complete, { homeworkType: HomeworkType.word, itemId: null, courseTask })
  expect(await closed).toMatchObject({ refreshData: true })
  const answer = { clazzId: '3', type: '2', score: '66.7', wasteTime: '50' }
  expect(sent[0]).toMatchObject(['/word/saveHomeworkAnswerByType', answer])
})

test('a word without a right option keeps no homework from being handed in', async () => {
  const host = new FakeHost()
  host.backend = () => ({ state: 11, data: null })
  logIn('7')
  const quiz = new WordLookAndChooseMeaningsPage(
    ModuleKey.wordHomeworkNew,
    2,
    [WordDetailsModel.fromJson({ id: 'A', name: 'A' }), asked('B', '风筝', false), asked('C', '花')],
    { itemId: 'new', answerCacheModel: new WordsAnswerCacheModel(), homeworkType: HomeworkType.wordGroup },
  )
  const { tap, closed } = showScreen(quiz)
  await tap('花')
  expect(await closed).toMatchObject({ refreshData: true })
  expect(host.bodiesOf('saveHomeworkAnswer')).toMatchObject([{ t: { score: 100 } }])
})

test('who leaves right after a wrong answer meets no explanation on the way out', async () => {
  new FakeHost().backend = () => ({ state: 11, data: null })
  logIn('7')
  const options = [{ text: '风筝', answer: false }, { answer: true }]
  const quiz = new WordLookAndChooseMeaningsPage(
    ModuleKey.wordPracticeNew,
    1,
    words.map(name => WordDetailsModel.fromJson({ id: name, name, titleType: { optionsTypeList: options } })),
    { homeworkType: HomeworkType.word },
  )
  const { navigator, tap, closed } = showScreen(quiz)
  await tap('风筝')
  await tap('返回')
  await new Promise(resolve => setTimeout(resolve, 1200))
  await tap('退出')
  await closed
  expect(navigator.routes.map(({ settings }) => settings.name)).not.toContain('WordDetailsPage')
})
