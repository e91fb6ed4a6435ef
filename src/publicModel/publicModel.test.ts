import { expect, test } from 'vitest'
import { EnrollmentYearWithDifficultyItem } from './EnrollmentYearWithDifficultyItem.ts'
import { HomeworkTaskSubmittedResult } from './HomeworkTaskSubmittedResult.ts'
import { MainModuleModel } from './MainModuleModel.ts'
import { TagCategoryItem } from './TagCategoryItem.ts'

const module = { id: 'm1', name: '拓展阅读', category: 3, type: '2', pid: 'p1' }

test('a module reads only with all that it must have, and is written in the order that the host knows', () => {
  const read = MainModuleModel.fromJson(module)
  expect(read).toMatchObject({ pid: 'p1', seq: null })
  expect(Object.keys(read?.toJson() ?? {}).join()).toBe(
    'id,name,category,type,detailPhoto,remark,toPublic,pcDetailPhoto,createAt,seq,gradeTypeId,mainPhoto,pcMainPhoto,provinceId,pid,cityId,free,isLock',
  )
  expect(MainModuleModel.fromJson({ ...module, name: 'null' })).toBeNull()
  expect(MainModuleModel.fromJson({ ...module, category: null })).toBeNull()
})

test('tags that cannot be read are left out, and no tags are not an empty list', () => {
  const category = { tagCategoryId: 'c1', tagCategoryName: '题材' }
  const tags = [
    { id: 't1', name: '' },
    { id: 't2', name: '动画' },
  ]
  expect(TagCategoryItem.fromJson({ ...category, tags })?.toJson()).toEqual({ ...category, tags: [tags[1]] })
  expect(TagCategoryItem.fromJson(category)?.tags).toBeNull()
})

test('picking a difficulty in one filter leaves the others alone', () => {
  const [first] = EnrollmentYearWithDifficultyItem.allEnrollmentYearWithGradeItems
  if (first) first.isPicked = true
  const fresh = EnrollmentYearWithDifficultyItem.allEnrollmentYearWithGradeItems
  expect(fresh.map(each => [each.difficulty.label, each.isPicked])).toEqual([
    ['初级', false],
    ['中级', false],
    ['高级', false],
    ['专业', false],
  ])
})

test('a result of a homework needs its three numbers', () => {
  const result = { minFinishRate: 60, score: 8.5, scoreRate: 85, needRedo: null }
  expect(HomeworkTaskSubmittedResult.fromJson(result)?.toJson()).toEqual(result)
  expect(HomeworkTaskSubmittedResult.fromJson({ minFinishRate: 60, score: 8.5 })).toBeNull()
})
