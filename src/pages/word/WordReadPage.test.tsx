import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap } from '@/platform/json.ts'
import { WordsAnswerCacheModel } from './model/cache/WordsAnswerCacheModel.ts'
import { WordDetailsModel } from './model/WordDetailsModel.ts'
import { WordReadPage } from './WordReadPage.tsx'

const storage = {
  endPoint: 'e.com',
  ossRefreshUrl: 'x',
  bucketConfigs: { answerInfoBucketName: { bucketName: 'i' } },
}

/** Both means have no exact form as binary numbers, and would lose their half as a text with one decimal. */
test.each([
  [72.3, 72.4, 72.4],
  [17.7, 18.6, 18.2],
])('readings of %d and %d are handed in as %d', async (one, other, mean) => {
  const host = new FakeHost({
    Init: () => ({ data: storage }),
    uploadData: () => ({ data: 'https://i.e.com/7/1' }),
  })
  const sent: unknown[] = []
  host.backend = (_, body) => {
    sent.push(asMap(body)?.t)
    return { state: 11, data: null }
  }
  logIn('7')
  const readings = [
    { wordId: 'A', score: one },
    { wordId: 'B', score: other },
  ]
  const { closed } = showScreen(
    new WordReadPage(
      ModuleKey.wordHomeworkNew,
      2,
      ['A', 'B'].map(name => WordDetailsModel.fromJson({ id: name, name })),
      WordExamType.wordRead,
      {
        itemId: 'item',
        answerCacheModel: WordsAnswerCacheModel.fromJson({ wordReading: readings }),
        homeworkType: HomeworkType.wordGroup,
      },
    ),
  )
  await closed
  expect(sent[0]).toMatchObject({ score: mean })
})

const homework = '/apiv2/student/answer/saveHomeworkAnswer'
const plain = '/word/saveHomeworkAnswerByType'

test.each([
  ['that arrived', HomeworkType.wordGroup, homework, 60, 80, 1],
  ['that arrived, of a plain word homework', HomeworkType.word, plain, 60, 80, 1],
  ['that never arrived', HomeworkType.word, plain, 60, 60, 2],
])(
  'answers without a receipt, %s, are handed in once, now or at a later visit',
  async (_, homeworkType, path, before, after, count) => {
    const host = new SpeechHost()
    const saves: string[] = []
    host.backend = asked => {
      const types = [{ practiceType: 1, score: saves.length === 0 ? before : after }]
      if (asked !== path) return { state: 11, data: path === plain ? types : { practiceTypes: types } }
      saves.push(asked)
      return saves.length === 1 ? new Error('no line') : { state: 11, data: null }
    }
    logIn('7')
    const words = [WordDetailsModel.fromJson({ id: 'a', name: 'kite' })]
    const answers = { wordReading: [{ wordId: 'a', score: 80, result: { overall: 80 } }] }
    const visit = (earlierScore: number) => {
      const answerCacheModel = WordsAnswerCacheModel.fromJson(answers)
      const options = { itemId: 'item', answerCacheModel, homeworkType, earlierScore }
      const page = new WordReadPage(ModuleKey.wordHomeworkNew, 2, words, WordExamType.wordRead, options)
      return showScreen(page)
    }
    const now = visit(before)
    await now.tap('确定')
    expect(await now.closed).toMatchObject({ refreshData: true })
    expect(saves).toHaveLength(count)

    saves.length = 0
    const first = visit(before)
    await first.tap('取消')
    await first.closed
    expect(await visit(after).closed).toMatchObject({ refreshData: true })
    expect(saves).toHaveLength(count)
  },
)

test('whoever ends a recording sees so at once, and can read again when it had not even begun', async () => {
  let answer = (_isStarted: boolean) => {}
  const host = new SpeechHost({
    start: () =>
      new Promise(resolve => {
        answer = resolve
      }),
  })
  logIn('7')
  const words = [WordDetailsModel.fromJson({ id: 'a', name: 'kite' })]
  const page = new WordReadPage(ModuleKey.wordPracticeNew, 1, words, WordExamType.wordRead)
  const { tap, shows, hides, button } = showScreen(page)
  const endRecording = async () => {
    await shows('正在听你读')
    // The controls take one tap a second.
    await new Promise(resolve => setTimeout(resolve, 1000))
    await tap('点击波纹，结束录音')
    await shows('正在评分')
  }
  await tap('点击录音')
  await endRecording()
  answer(false)
  await shows('开始录音失败，请重试')
  await hides('正在评分')
  await new Promise(resolve => setTimeout(resolve, 1000))
  await tap('点击录音')
  await expect.poll(() => host.callsOf('start').length).toBe(2)
  answer(true)
  await endRecording()
  expect(button('点击波纹，结束录音')).toBeUndefined()
})
