import { expect, test } from 'vitest'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { Paragraphs } from './Paragraphs.ts'
import { ReadingData } from './ReadingData.ts'

const sentences = [{ id: 'S1' }, { id: 'S2', sectionEndTime: 80 }]

test.each([
  [{ audioDuration: 100 }, 200],
  [{ audioDuration: 200 }, 300],
  [{ audioDuration: 0, sentences }, 160],
  [{ libContent: JSON.stringify(sentences) }, 160],
  [{ sentences: [], libContent: JSON.stringify(sentences) }, 300],
  // A text can be read as a whole whatever has become of its sentences.
  [{ libContent: 'no JSON' }, 300],
  [{ libContent: '{"id": 1}' }, 300],
])('the text %j may take %d seconds', (json, seconds) => {
  const text = ReadingData.fromJson({ id: 'T1', content: ' Hello,# friend!# ', ...json })
  expect(text.oralEvaluateTask).toMatchObject({
    taskId: 'T1',
    duration: seconds * 1000,
    config: { coreType: 'en.pred.score', refText: 'Hello, friend!' },
  })
})

test('a text of marks alone cannot be read, nor can a paragraph without words', () => {
  expect(ReadingData.fromJson({ originalText: ' # #' }).oralEvaluateTask).toBeNull()
  expect(Paragraphs.fromJson({ originalText: 'null' }).oralEvaluateTask).toBeNull()
})

test.each([
  [{ sectionBeginTime: 10.7, sectionEndTime: 12.2 }, 6],
  [{ sectionEndTime: 150 }, 300],
  [{ sectionEndTime: 150, oralEvaluateTime: 90 }, 90],
  [{}, 10],
])('the paragraph %j may take %d seconds', (json, seconds) => {
  const paragraph = Paragraphs.fromJson({ originalText: 'Hello!', ...json })
  paragraph.engineType = EngineType.zhiYan
  expect(paragraph.oralEvaluateTask).toMatchObject({
    duration: seconds * 1000,
    config: { coreType: 'chapter' },
  })
})

test('a copy reads like the text, with a task of its own; uploads are told apart by the sentences', () => {
  const text = ReadingData.fromJson({ id: 'T1', originalText: 'Hello!', sentences, seq: 3 })
  text.engineType = EngineType.zhiYan
  const copy = text.copyWith()
  expect(copy.toJson()).toEqual(text.toJson())
  expect(copy.sentences).toBe(text.sentences)
  expect(copy.engineType).toBe(EngineType.sound)
  expect(copy.oralEvaluateTask).not.toBe(text.oralEvaluateTask)

  expect(copy.ossURLsItemItemId('e5')).toMatch(/^ReadingData-T1-[0-9a-f]{32}-e5$/)
  copy.sentences = [...(text.sentences ?? [])].reverse()
  expect(copy.ossURLsItemItemId()).not.toBe(text.ossURLsItemItemId())
})
