import { expect, test } from 'vitest'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { OralEvaluatedQuestionItemsV2 } from './OralEvaluatedQuestionItemsV2.ts'
import { OralEvaluateQuestionBaseV2 } from './OralEvaluateQuestionBaseV2.ts'
import { SSOralEvaluateConfigV2 } from './SSOralEvaluateConfigV2.ts'
import { VLOralEvaluateTaskV2 } from './VLOralEvaluateTaskV2.ts'

class Question extends OralEvaluateQuestionBaseV2 {
  tasksMade = 0

  constructor(
    private readonly id: string,
    private readonly own: Record<string, unknown> | null = null,
  ) {
    super()
  }

  override get itemId() {
    return this.id
  }

  override get answerDataMap() {
    return this.own
  }

  override createOralEvaluateTask() {
    this.tasksMade++
    return new VLOralEvaluateTaskV2(this.engineType, this.itemId, new SSOralEvaluateConfigV2(), 1000)
  }
}

const stored = (overall: number) => ({ result: { overall } })

test('restores, averages, hands over and clears the results of its questions', () => {
  const [first, second, third] = [new Question('20'), new Question('3', { own: true }), new Question('1')]
  const items = new OralEvaluatedQuestionItemsV2([first, second, third])
  expect(items.averageScore).toBeNaN()
  expect([items.answerItemMap(), items.answerDataMap(), items.setLastScore({})]).toEqual([null, null, 0])

  expect(items.setLastScore({ 3: stored(91), 20: stored(80), 1: null, 9: stored(1) })).toBe(2)
  expect(items.averageScore).toBe(85.5)
  expect(items.hasEvaluatedResultItems()).toEqual([first, second])
  // In the order of the questions, whatever their ids look like.
  expect([...(items.answerItemMap()?.keys() ?? [])]).toEqual(['20', '3'])
  expect(items.answerDataMap()?.get('3')).toEqual({ own: true })
  expect(items.answerDataMap({ answerDataMap: false })?.get('3')).toMatchObject(stored(91))

  items.clearLastScore()
  expect(items.hasEvaluatedResultItems()).toEqual([])
})

test('a question keeps its task until it gets another engine', () => {
  const question = new Question('1')
  question.cancelEvaluateTask()
  expect(question.tasksMade).toBe(0)
  const task = question.oralEvaluateTask
  question.engineType = EngineType.sound
  expect(question.oralEvaluateTask).toBe(task)
  question.engineType = EngineType.zhiYan
  expect(question.oralEvaluateTask?.engineType).toBe(EngineType.zhiYan)
  expect(question.oralEvaluateTask?.statusData.status).toBe('Ready')
  expect(question.tasksMade).toBe(2)
})
