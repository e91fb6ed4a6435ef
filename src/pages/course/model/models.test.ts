import { expect, test } from 'vitest'
import { CourseCatalogModel } from './CourseCatalogModel.ts'
import { CourseDetailModel } from './CourseDetailModel.ts'
import { CourseOverviewModel } from './CourseOverviewModel.ts'
import { sortLessons } from './sortLessons.ts'

test('a course reads whatever types the server sends', () => {
  const course = CourseDetailModel.fromJson({
    id: 12,
    sellPrice: '100',
    originalPrice: 99.5,
    wechatEnabled: '1',
    registered: ' Yes ',
    registerCount: null,
    catalogs: [
      'no lesson',
      { id: 'a', playCount: 5, videoDuration: '3600', videoCoverUrl: ' http://cover ' },
      { id: 7, playNum: '7', videoDuration: -5, videoCoverUrl: '  ' },
      { id: 'c', playCount: 'many', playNum: 3, videoDuration: 59 },
      { id: 'd', playCount: 5 },
      { playCount: 4 },
    ],
    catalogStats: {
      x: { catalogId: 'a', totalPlayCount: '12' },
      y: { catalogId: null, totalPlayCount: 99 },
      z: { catalogId: 'd', totalPlayCount: 0 },
      w: 'nothing',
    },
  })
  expect(course).toMatchObject({
    id: '12',
    name: '',
    priceText: '¥100',
    originalPriceText: '¥99.5',
    shouldShowAssistant: true,
    isLiveCourse: false,
    registerCount: 0,
  })
  expect(
    course.catalogs.map(({ id, playCount, duration, videoCoverUrl }) => [
      id,
      playCount,
      duration,
      videoCoverUrl,
    ]),
  ).toEqual([
    ['a', 12, '01:00:00', 'http://cover'],
    ['7', 7, '00:00', null],
    ['c', 0, '00:59', null],
    ['d', 0, '00:00', null],
    ['', 4, '00:00', null],
  ])
  expect(CourseDetailModel.fromJson({ catalogs: {}, registered: 'no', sellPrice: 'soon' })).toMatchObject({
    catalogs: [],
    registered: false,
    priceText: '',
  })
})

test('the card of a course tells its end, its progress and its tags', () => {
  const read = (json: object) => CourseOverviewModel.fromJson(json)
  expect(
    read({ endTime: '2024-03-05 10:00:00', finishedItemCount: 12, itemCount: '10', priceTag: ' ' }),
  ).toMatchObject({ displayEndDate: '2024.3.5结束', completionProgress: 1, hasPriceTag: false })
  expect(
    read({ endTime: 'soon', finishedItemCount: 3, itemCount: 'x', appCourseType: 'training_camp' }),
  ).toMatchObject({ displayEndDate: '', completionProgress: 0, isTrainingCamp: false, displayPrice: '' })
})

test('first comes what was begun last, and last what was seen to its end', () => {
  const lessons = ['a', ' b ', 'c', 'd', 'e'].map((id, index) =>
    CourseCatalogModel.fromJson({ id, seq: index === 4 ? 3 : index }),
  )
  const progresses = new Map([
    ['a', { completed: false, lastPlayedAtMs: 1 }],
    ['b', { completed: false, lastPlayedAtMs: 2 }],
    ['c', { completed: true, lastPlayedAtMs: 3 }],
  ])
  expect(sortLessons(lessons, progresses).map(({ id }) => id)).toEqual([' b ', 'a', 'd', 'e', 'c'])
})
