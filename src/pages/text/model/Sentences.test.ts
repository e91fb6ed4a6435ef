import { expect, test } from 'vitest'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { ListenReadMaterialDetailsModel } from '@/pages/walkman/model/ListenReadMaterialDetailsModel.ts'
import { Sentences } from './Sentences.ts'

test.each([
  [{ beginTime: '1.5', endTime: '4.0' }, 7.5, 'en.sent.score'],
  [{ sectionBeginTime: 0, sectionEndTime: 20, evalType: 3 }, 40, 'en.pred.score'],
  [{ sectionBeginTime: 0, sectionEndTime: 20, evaluatingType: 2 }, 20, 'en.word.score'],
  [{ sectionEndTime: 1, evaluatingType: 6, audioTxt: '/iː/' }, 5, 'en.alpha.score'],
  [{}, 40, 'en.sent.score'],
  [{ assignOralEvaluateTime: 12 }, 12, 'en.sent.score'],
  [{ assignOralEvaluateTime: 0, beginTime: 'abc' }, 40, 'en.sent.score'],
])('%j may take %d seconds and is scored as %s', (json, seconds, coreType) => {
  const task = Sentences.fromJson({ id: 'S9', audioTxt: 'Hello!', ...json }).oralEvaluateTask
  expect(task).toMatchObject({ taskId: 'S9', duration: seconds * 1000, config: { coreType } })
})

test('a sentence without a text cannot be read', () => {
  expect(Sentences.fromJson({ id: 'S9' }).oralEvaluateTask).toBeNull()
})

test('answers are kept apart by practice, material and homework', () => {
  const sentence = Sentences.fromJson({ id: 'S9' })
  const material = ListenReadMaterialDetailsModel.fromJson({ id: 'M1', sections: [{ id: 'S9' }] })
  expect([
    sentence.cacheKey('null', TextPracticeType.reciteBySentence),
    sentence.ossURLsItemItemId('i9'),
    material.sentenceCacheKey(sentence, null),
    material.sentenceCacheKey(sentence, '42'),
    new ListenReadMaterialDetailsModel().sentenceCacheKey(sentence, '42'),
  ]).toEqual([
    'TheText_Sentence__5-S9',
    'TheText_Sentence__1-S9-i9',
    'TheText_Sentence__2-M1-S9',
    'TheText_Sentence__2-M1_42-S9',
    'TheText_Sentence__2-_42-S9',
  ])
})
