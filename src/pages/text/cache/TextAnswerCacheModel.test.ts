import { expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { toJsonText } from '@/platform/json.ts'
import { TextAnswerCacheModel } from './TextAnswerCacheModel.ts'
import { TextHomeworkCache } from './TextHomeworkCache.ts'

const ext = { result: { overall: 85 }, recordId: 'r1' }

test('what cannot be read costs its own part only, and whole scores come back', () => {
  const cache = TextAnswerCacheModel.fromJson({
    textParagraph: { p1: { score: 85 }, p2: { score: 'high' } },
    textParagraphTime: 30,
    textSentenceReading: { s1: { sentenceId: 's1', score: 85, audioUrl: 'http://a/1.wav', ext } },
    textSentenceReadingTime: 'long',
    textSentenceRecite: [],
    textWordReading: [{ wordId: 'w1', score: '73.4' }, {}],
  })
  expect(cache).toMatchObject({ textParagraph: null, textParagraphTime: 30, textSentenceReadingTime: 0 })
  expect(cache.textSentenceReading?.get('s1')).toMatchObject({ score: 85, ext })
  expect(cache.textSentenceRecite).toBeNull()
  expect(cache.textWordReading).toMatchObject([
    { wordId: 'w1', score: 73.4 },
    { wordId: '', score: null },
  ])

  const again = TextAnswerCacheModel.fromJson(JSON.parse(toJsonText(cache)))
  expect(again).toEqual(cache)
  expect([1, 2, 5, 7, 9].map(type => again.hasAnswers(type))).toEqual([false, true, false, true, false])
})

test('other versions of the app can read the scores of paragraphs', async () => {
  const { store } = new FakeHost()
  const scores = { score: 85, accuracyScore: 90, integrityScore: null, fluencyScore: 72.5 }
  const model = TextAnswerCacheModel.fromJson({ textParagraph: { p1: scores } })
  await TextHomeworkCache.saveTextHomeworkAnswerCache('amy', 'i', model)
  const text = String(store.get('text_homework_answer_amy_i'))
  expect(text).toContain('"score":85.0,"accuracyScore":90.0,"integrityScore":null,"fluencyScore":72.5')
})
