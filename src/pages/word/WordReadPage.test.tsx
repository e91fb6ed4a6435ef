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
  bucketConfigs: { answerInfoBucketName: { bucketName: 'i' }, answerMediaBucketName: { bucketName: 'm' } },
}

/** Both means have no exact form as binary numbers, and would lose their half as a text with one decimal. */
test.each([
  [72.3, 72.4, 72.4],
  [17.7, 18.6, 18.2],
])('readings of %d and %d are handed in as %d', async (one, other, mean) => {
  const host = new FakeHost({
    Init: () => ({ data: storage }),
    uploadData: () => ({ data: 'https://i.e.com/7/1' }),
    // A classmate who shares the phone has a list of their own.
    ossFileClear: ({ itemId }) => ({
      data: { itemId, ossURLs: String(itemId).endsWith('-7') ? ['a.wav', 'unused', 'b.wav'] : [] },
    }),
  })
  const sent: unknown[] = []
  host.backend = (_, body) => {
    sent.push(asMap(body)?.t)
    return { state: 11, data: null }
  }
  logIn('7')
  const readings = [
    { wordId: 'A', score: one, audioUrl: 'a.wav' },
    { wordId: 'B', score: other, audioUrl: 'b.wav' },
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
  await expect.poll(() => host.callsOf('reportEvent')).toMatchObject([{ logContent: 'unused' }])
})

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

test.each([
  ['a report without phones', 86, '左滑读下一个'],
  ['a report that nobody can read', 'good', '评测失败，请重试'],
])('%s with a score of %s leads to "%s"', async (_, overall, text) => {
  const host = new SpeechHost()
  logIn('7')
  const words = ['kite', 'tree'].map(name => WordDetailsModel.fromJson({ id: name, name }))
  const page = new WordReadPage(ModuleKey.wordHomeworkNew, 2, words, WordExamType.wordRead, {
    itemId: 'item',
    answerCacheModel: WordsAnswerCacheModel.fromJson({}),
    homeworkType: HomeworkType.wordGroup,
  })
  const { tap, shows, hides } = showScreen(page)
  await tap('点击录音')
  await host.score({ overall })
  await shows(text)
  await hides('正在保存')
})

test('a report without a score does not cost the one that the word has', async () => {
  const host = new SpeechHost()
  logIn('7')
  const words = ['kite', 'tree'].map(name => WordDetailsModel.fromJson({ id: name, name }))
  const options = { itemId: 'item', answerCacheModel: WordsAnswerCacheModel.fromJson({}) }
  const page = new WordReadPage(ModuleKey.wordHomeworkNew, 2, words, WordExamType.wordRead, options)
  const { tap, shows } = showScreen(page)
  await tap('点击录音')
  await host.score({ overall: 96 })
  await shows('1/2')
  // The controls take one tap a second.
  await new Promise(resolve => setTimeout(resolve, 1000))
  await tap('点击录音')
  await host.score({})
  await shows('评测失败，请重试')
  await shows('1/2')
})

test.each([
  ['kite', 'kaɪt', 'kaɪt'],
  ['look after', null, 'look after'],
])('"%s" with the phonetic symbols %s is read from "%s"', async (name, enSoundMark, shown) => {
  new SpeechHost()
  logIn('7')
  const words = [WordDetailsModel.fromJson({ id: 'a', name, enSoundMark })]
  const { view } = showScreen(new WordReadPage(ModuleKey.wordPracticeNew, 1, words, WordExamType.wordSymbols))
  await expect.poll(() => view.querySelector('h2')?.textContent).toBe(shown)
})
