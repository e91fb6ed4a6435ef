import { expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { WordChoiceAnswerCache } from '../model/cache/WordChoiceAnswerCache.ts'
import { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { WordFallibleReportUtil } from './WordFallibleReportUtil.ts'

test('only words of the task that were answered wrong are reported, and a failure harms nobody', async () => {
  const host = new FakeHost()
  VLAppContext.shared.setRunningEnvironment()
  const sent: unknown[] = []
  host.backend = (_path, body) => {
    sent.push(body)
    throw new Error('no network')
  }
  const answers = (wrongNums: Record<string, number>) =>
    new Map(
      Object.entries(wrongNums).map(([id, wrongNum]) => [
        id,
        WordChoiceAnswerCache.fromJson({ flag: true, wrongNum }),
      ]),
    )
  const words = [{ id: 'w1' }, { id: 'w2', materialType: 12 }].map(each => WordDetailsModel.fromJson(each))
  const report = (wrongNums: Record<string, number>) =>
    WordFallibleReportUtil.reportFallibleWords(answers(wrongNums), { id: 't', appCourseId: 'c' }, '1', words)
  await report({ w1: 0, unknown: 3 })
  await report({ w1: 2, w2: 1, unknown: 3 })
  expect(sent).toEqual([
    {
      studentId: '1',
      appCourseTaskItemId: 't',
      appCourseId: 'c',
      source: 200,
      fallibleWords: [
        { wordId: 'w1', wrongNum: 2, materialType: 11 },
        { wordId: 'w2', wrongNum: 1, materialType: 12 },
      ],
    },
  ])
})
