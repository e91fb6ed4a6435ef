import { expect, test } from 'vitest'
import { Sentences } from '@/pages/text/model/Sentences.ts'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { sentenceAt } from '../play/sentenceAt.ts'
import { AlbumDetailsModel } from './AlbumDetailsModel.ts'
import { WalkManCache } from './cache/WalkManCache.ts'
import { WalkManPlayCache } from './cache/WalkManPlayCache.ts'
import { PlayTypeEnum } from './PlayTypeEnum.ts'

/** A host with a store that works. */
function keep(entries: Record<string, unknown> = {}) {
  const store = new Map(Object.entries(entries))
  new TestHost({
    Cache: ({ cache, key, value }) => {
      if (cache === 'get') return store.get(String(key))
      store.set(String(key), value)
      return true
    },
  })
  return store
}

const album = (id: string, material = 'm1') =>
  AlbumDetailsModel.fromJson({ id, material: { id: material }, listenReadMaterialList: [{ id: 'm1' }] })

test('the history holds the last three albums, each once and with its last material', async () => {
  keep()
  for (const id of ['a', 'b', 'c', 'd']) await AlbumDetailsModel.saveListeningCache('7', album(id))
  await AlbumDetailsModel.saveListeningCache('7', album('c', 'm2'))
  expect(await AlbumDetailsModel.saveListeningCache('7', null)).toBe(false)
  const history = await AlbumDetailsModel.queryListeningCache('7')
  expect(history).toEqual([album('c', 'm2'), album('d'), album('b')])
  expect(await AlbumDetailsModel.queryListeningCache('8')).toBeNull()
})

test('what the player was left with comes back, and a damaged entry counts as absent', async () => {
  const item = { url: 'https://a.example/a.mp3', itemKey: 'm1' }
  const store = keep({
    WalkManCache_7_: JSON.stringify({ playingAudioItem: item, albumDetailsModel: { id: 'a' }, playType: 7 }),
    WalkManCache_8_: '{"playingAudioItem":{}}',
    WalkManCache_9_: 'null',
  })
  const cache = await WalkManCache.queryWalkManCache('7')
  expect(cache).toMatchObject({
    playingAudioItem: { ...item, category: 'Playback' },
    playType: null,
    playbackRate: 1,
    regularTimeType: '',
  })
  expect(await WalkManCache.queryWalkManCache('8')).toBeNull()
  expect(await WalkManCache.queryWalkManCache('9')).toBeNull()
  if (!cache) return
  cache.playType = PlayTypeEnum.random
  expect(await WalkManCache.saveWalkManCache('8', cache)).toBe(true)
  const stored = String(store.get('WalkManCache_8_'))
  expect(JSON.parse(stored)).toMatchObject({ playingAudioItem: item, playType: 1, regularTime: null })
  // Other versions of the app read no whole number there.
  expect(stored).toContain('"playbackRate":1.0,')
})

test('progress is kept for each album, and numbers that came as texts are read', async () => {
  const materials = { a: 40, b: '55', c: 'x' }
  keep({ WalkManPlayCache_7_A: JSON.stringify({ albumId: 'A', materials }) })
  const record = await WalkManPlayCache.queryPlayProgressCache('7', 'A')
  expect(record?.materials).toEqual({ a: 40, b: 55, c: 0 })
  expect(await WalkManPlayCache.savePlayProgressCache('7', new WalkManPlayCache('B', { a: 1 }))).toBe(true)
  expect((await WalkManPlayCache.queryPlayProgressCache('7', 'B'))?.materials).toEqual({ a: 1 })
  expect(await WalkManPlayCache.savePlayProgressCache('7', null)).toBe(false)
})

test.each([
  ['0-2 3-5 6-9', [0, 0, 1, 2, 2]],
  ['6-9 0-2 3-5', [1, 1, 2, 0, 0]],
  ['0-2 3- - 6-9', [0, 0, 1, 3, 3]],
  ['- - -', [0, 0, 0, 0, 0]],
])('which sentence is heard, or was heard last, by the times "%s"', (times, expected) => {
  const sentences = times.split(' ').map(each => {
    const [beginTime, endTime] = each.split('-')
    return Sentences.fromJson({ beginTime, endTime })
  })
  expect([1, 2.5, 4, 7, 10].map(second => sentenceAt(sentences, second * 1000))).toEqual(expected)
})
