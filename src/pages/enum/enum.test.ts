import { expect, test } from 'vitest'
import { HomeworkType } from './HomeworkType.ts'
import { ProcessMaterialShowTypeEnum } from './ProcessEnum.ts'
import { TextPracticeType } from './TextPracticeType.ts'
import { WordExamType } from './WordExamType.ts'
import { WrittenTypesEnum } from './WrittenTypesEnum.ts'

test('a wire value leads to its member, and an unknown one to none', () => {
  expect(HomeworkType.fromValue(30)).toBe(HomeworkType.walkManPractice)
  expect(HomeworkType.fromValue(6)).toBeNull()
  expect(HomeworkType.fromValue(undefined)).toBeNull()
  expect(WordExamType.fromValue(17)).toBe(WordExamType.wordListenSpellWord)
  expect(TextPracticeType.fromValue(3)).toBeNull()
  expect(WrittenTypesEnum.fromValue('100')).toBe(WrittenTypesEnum.answerSheet)
  expect(WrittenTypesEnum.fromValue(100)).toBeNull()
  expect(ProcessMaterialShowTypeEnum.fromValue(0)).toBe(ProcessMaterialShowTypeEnum.video)
  expect(String(HomeworkType.word)).toBe('HomeworkType.word')
})
