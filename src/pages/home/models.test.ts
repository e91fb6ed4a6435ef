import { expect, test, vi } from 'vitest'
import { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { HomeData } from './HomeData.ts'
import { CourseTaskDetailsModel } from './task/course/CourseTaskDetailsModel.ts'
import { CourseTaskModel } from './task/course/CourseTaskModel.ts'
import { SubmittedAnswerBase } from './task/SubmittedAnswerBase.ts'
import { TaskBadModel } from './task/TaskBadModel.ts'

test('what status and attempts mean for an item', () => {
  const rules = ['0', '1', '2', '3', '4', '5', '6', '7', '8', '10', null].map(status => {
    const [free, once] = [1, 2].map(answerTimes => new TaskBadDetailsData({ status, answerTimes }))
    return [status, free?.finished, free?.canRedo, once?.canRedo]
  })
  expect(rules).toEqual([
    ['0', false, true, true],
    ['1', true, true, false],
    ['2', false, false, false],
    ['3', true, false, false],
    ['4', true, true, false],
    ['5', true, true, false],
    ['6', true, true, true],
    ['7', false, true, true],
    ['8', true, false, false],
    ['10', false, false, false],
    [null, false, true, true],
  ])
  expect(new TaskBadDetailsData({ status: '0', isLock: 1 }).canRedo).toBe(false)
  expect(new CourseTaskDetailsItem({ status: 3 })).toMatchObject({ finished: true, canRedo: false })
})

test('an item reads numbers and texts alike, and goes on with all that the server has sent', () => {
  const sent = { id: 7, flag: '24', status: 0, isLock: 'no', paperVersion: { a: 1 } }
  const item = TaskBadDetailsData.fromJson(sent)
  expect(item).toMatchObject({ id: '7', flag: 24, status: '0', isLock: null })
  item.status = '1'
  const copy = item.copy()
  copy.status = '3'
  expect(item.toJson()).toEqual({ ...sent, status: '1' })
  expect(copy.toJson()).toMatchObject({ status: '3', paperVersion: { a: 1 } })
})

test('lists leave out what is no record, and a reply without one is empty', () => {
  expect(TaskBadModel.fromJson({ bagList: [{ id: 'a' }, null, 'b'] }).bagList).toHaveLength(1)
  expect(TaskBadModel.fromJson(null)).toMatchObject({ isRemove: null, bagList: [] })
  expect(CourseTaskModel.fromJsonList({ id: '1' })).toEqual([])
})

test('the exercises of a course task know their course, however the page is wrapped', () => {
  const tasks = [{ id: 't', appCourseId: 'c', itemList: [{ id: 'i', appCourseId: 'x' }] }]
  for (const page of [tasks, { pageContents: tasks }, { data: tasks }, { data: { pageContents: tasks } }])
    expect(CourseTaskDetailsModel.listOfPage(page)?.[0]?.itemList[0]).toMatchObject({ appCourseId: 'c' })
  expect(CourseTaskDetailsModel.listOfPage({ data: {} })).toBeNull()
})

test('a submitted answer needs a document, and reads it once', async () => {
  expect(SubmittedAnswerBase.fromJson({ id: '1', infoUrl: 'null', info: '' })).toBeNull()
  const answer = SubmittedAnswerBase.fromJson({ info: '{"a":1}', score: '80.5' })
  expect(answer).toMatchObject({ infoUrl: '', score: 80.5 })
  const parse = vi.spyOn(JSON, 'parse')
  expect(await answer?.loadAnswerData()).toEqual({ a: 1 })
  expect(await answer?.loadAnswerData()).toEqual({ a: 1 })
  expect(parse).toHaveBeenCalledOnce()
  expect(await SubmittedAnswerBase.fromJson({ info: '[{}' })?.loadAnswerData()).toBeNull()
})

test('the latest message goes when the pupil has deleted it, not when the server gives no answer', () => {
  const home = new HomeData()
  const take = (state: number, data: unknown) =>
    home.takeLatestMessage(ResponseData.fromJson({ state, data }))
  take(11, { recentMsgNotice: { lastMessageContent: 'Hello' } })
  take(30, null)
  expect(home.recentMsgNotice?.lastMessageContent).toBe('Hello')
  take(11, {})
  expect(home.recentMsgNotice).toBeNull()
})
