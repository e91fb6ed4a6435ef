import { expect, test } from 'vitest'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { ProcessOralEvaluateModel } from './ProcessOralEvaluateModel.ts'

const taskOf = (json: Record<string, unknown>, engine = EngineType.sound) => {
  const model = ProcessOralEvaluateModel.fromJson({ id: 1, refText: 'cat', ...json })
  if (model) model.engineType = engine
  return model?.createOralEvaluateTask()
}

test.each([
  [{ oralEvaluateTime: 0, score: 10, rateScale: 2 }, 12_000],
  [{ score: 5, rateScale: 2 }, 4000],
  [{ score: 2, rateScale: 2 }, 10_000],
  [{ oralEvaluateTime: 20, score: 10 }, 20_000],
  [{}, 10_000],
])('records with %o at most %i ms', (json, limit) => {
  expect(taskOf(json)?.duration).toBe(limit)
})

test.each([
  [{ enable: false, rateScale: 2.7, precision: 0.5 }, EngineType.zhiYan, 0.1, undefined, 1, 'word'],
  [{ enable: true, rateScale: 2.7, precision: 0.5 }, EngineType.zhiYan, 0.5, 2, 1, 'word'],
  [{ id: 3, enable: true }, EngineType.sound, 0.1, 1, 1, 'en.pred.score'],
  [{ id: 8, enable: true, rateScale: 2.7 }, EngineType.sound, 0.1, undefined, 2.7, ''],
])('scores %o with %s as its parameters say', (json, engine, precision, typeThres, rateScale, coreType) => {
  const config = taskOf(json, engine)?.config.dataMap
  expect(config).toMatchObject({ precision, rateScale, coreType })
  expect(config?.typeThres).toBe(typeThres)
})

test('has no task without a text, and keeps its task id to itself', () => {
  expect(taskOf({ refText: 'null' })).toBeNull()
  expect(ProcessOralEvaluateModel.fromJson({ taskId: 't' })?.toJson()).not.toHaveProperty('taskId')
})
