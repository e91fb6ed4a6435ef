import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import type { NetworkType } from '@/common/config/VLMethodChannel.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import { CourseVodPlaySource } from '../model/CourseVodPlayInfoModel.ts'
import { CourseLessonSource, orderSources } from './CourseLessonSource.ts'

let host: FakeHost
let asked: unknown[]
beforeEach(() => {
  host = new FakeHost({ getNetworkType: () => ' WIFI ' })
  asked = []
  logIn('7')
})

const lesson = (id: string, more: object = {}) =>
  CourseCatalogModel.fromJson({ id, vodVideoId: `v${id}`, ...more })

const answerWith = (answer: unknown) => {
  host.backend = (_, body) => {
    asked.push(body)
    return answer
  }
}
const streams = (...playURLs: string[]) => ({
  state: 11,
  data: { success: true, playInfoList: playURLs.map(playURL => ({ playURL, status: 'Normal ' })) },
})

test.each<[NetworkType, string]>([
  ['wifi', '265/720 264/720 264/1080 264/480 264/360 264/240'],
  ['4g', '265/720 264/480 264/360 264/720 264/1080 264/240'],
  ['2g', '265/720 264/360 264/480 264/720 264/1080 264/240'],
])('the best stream for %s comes first', (network, expected) => {
  const decodes = vi.spyOn(HTMLVideoElement.prototype, 'canPlayType')
  const sources = ['264/1080', '264/240', '264/360', '265/720', '264/720', '264/480'].map(name => {
    const [codec, height] = name.split('/')
    return CourseVodPlaySource.fromJson({ specification: `H${codec}`, height, streamType: name })
  })
  const order = () =>
    orderSources(sources, network)
      .map(({ specification, height }) => `${specification.slice(1)}/${height}`)
      .join(' ')
  decodes.mockReturnValue('probably')
  expect(order()).toBe(expected)
  // A web view that would play such a film without its picture gets it last.
  decodes.mockReturnValue('')
  expect(order()).toBe(`${expected.replace('265/720 ', '')} 265/720`)
})

test('a course has each lesson once, in the order of the catalogue, and goes round', () => {
  const source = new CourseLessonSource(
    [lesson('b', { seq: 2 }), lesson(' a'), lesson('a'), lesson(' ')],
    '7',
  )
  expect(source.lessons.map(({ id }) => id.trim())).toEqual(['a', 'b'])
  expect(source.nextPlayableLesson('a')?.id).toBe('b')
  expect(source.nextPlayableLesson('b')?.id.trim()).toBe('a')
  expect(source.nextPlayableLesson(null)?.id.trim()).toBe('a')
})

test('addresses are asked for once, until the network changes or they do not work; bad ones are left out', async () => {
  const source = new CourseLessonSource([lesson('1')], '7')
  const [first] = source.lessons
  if (!first) throw new Error('No lesson')
  answerWith(
    streams('https://a.example/1.mp4', 'ftp://a.example/1.mp4', 'https:///1.mp4', 'https://a b', ' '),
  )
  const paths = async (forceRefresh = false) =>
    (await source.resourcesFor(first, { forceRefresh })).map(({ path }) => path)
  vi.useFakeTimers({ toFake: ['performance'] })
  onTestFinished(() => void vi.useRealTimers())
  const later = () => vi.advanceTimersByTime(61_000)
  expect(await Promise.all([paths(), paths()])).toEqual(Array(2).fill(['https://a.example/1.mp4']))
  later()
  await paths()
  expect(asked).toEqual([{ userId: '7', videoId: 'v1', networkType: 'wifi' }])
  host.replies.getNetworkType = () => 'satellite'
  later()
  await paths()
  await paths(true)
  expect(asked.slice(1)).toMatchObject([{ networkType: '4g' }, { networkType: '4g' }])
})

test.each([
  [{ state: 12, note: '课程已下架' }, '课程已下架'],
  [{ state: 12 }, '视频播放信息请求失败'],
  [{ state: 11, data: 'none' }, '视频播放信息格式错误'],
  [{ state: 11, data: { success: 'true', errorCode: 'E7' } }, '视频播放信息获取失败（E7）'],
  [
    { state: 11, data: { success: true, playInfoList: [{ playURL: 'https://a.example', status: 'off' }] } },
    '当前课时暂无可播放视频',
  ],
])('a lesson without a film says why: %j', async (answer, message) => {
  answerWith(answer)
  const source = new CourseLessonSource([], '7')
  await expect(source.resourcesFor(lesson('1'))).rejects.toThrow(message)
  await expect(source.resourcesFor(lesson('1', { vodVideoId: ' ' }))).rejects.toThrow('视频播放参数缺失')
})
