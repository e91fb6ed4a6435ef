import { beforeEach, expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { CourseVideoProgressCache } from './CourseVideoProgressCache.ts'

let host: FakeHost
beforeEach(() => {
  host = new FakeHost()
  logIn('1')
})

const keyOf = (pupil: string, course: string) => `CourseVideoProgress_v1_${pupil}_${course}`
const watched = (lessonId: string, positionMs: number, lastPlayedAtMs = 1, completed = false) => ({
  lessonId,
  positionMs,
  lastPlayedAtMs,
  completed,
})
const stored = (key: string) => JSON.parse(String(host.store.get(key) ?? 'null'))

test('entries of every form are read, and what is none is left out', async () => {
  const entries = [{ lessonId: ' 7 ', positionMs: '1500' }, { lessonId: ' ' }, 'none', { positionMs: 3 }]
  host.store.set(keyOf('1', 'bare'), JSON.stringify(entries))
  host.store.set(keyOf('1', 'damaged'), '{"lessons": [')
  const read = async (course: string) => [...(await new CourseVideoProgressCache(course).load()).values()]
  expect(await read('bare')).toEqual([watched('7', 1500, 0)])
  expect(await read('damaged')).toEqual([])
  expect(await read(' ')).toEqual([])
})

test('a host that fails at first loses no lesson, and what was seen to its end stays so', async () => {
  const key = keyOf('1', 'c')
  const before = [watched('a', 9000, 5, true), watched('b', 7000, 5)]
  host.store.set(key, JSON.stringify({ version: 1, lessons: before }))
  const answer = host.replies.Cache
  host.replies.Cache = () => new Error('busy')
  const cache = new CourseVideoProgressCache('c')
  expect((await cache.load()).size).toBe(0)
  cache.update(watched('a', 100, 9))
  await cache.flush()
  expect(stored(key).lessons).toEqual(before)

  host.replies.Cache = answer ?? (() => null)
  await cache.flush()
  expect(stored(key)).toEqual({ version: 1, lessons: [watched('a', 100, 9, true), watched('b', 7000, 5)] })
})

test('what one pupil has watched stays theirs, and who loads it then sees the last write', async () => {
  const cache = new CourseVideoProgressCache('d')
  await cache.load()
  cache.update(watched('a', 3000))
  logIn('2')
  void cache.flush()
  const other = await new CourseVideoProgressCache('d').load()
  expect(other.size).toBe(0)
  logIn('1')
  cache.update(watched('a', 4000))
  void cache.flush()
  expect((await new CourseVideoProgressCache('d').load()).get('a')?.positionMs).toBe(4000)
  expect(host.store.has(keyOf('2', 'd'))).toBe(false)
})
