import { IDBFactory } from 'fake-indexeddb'
import { expect, test, vi } from 'vitest'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import { AppBasicInfoCacheUtils } from './AppBasicInfoCacheUtils.ts'
import { ExaminationCacheUtils } from './ExaminationCacheUtils.ts'
import { VideoPlayProgressCacheUtils } from './VideoPlayProgressCacheUtils.ts'

/** A host with a store that works. */
function keep(entries: Record<string, unknown>, deleteAllCache: () => unknown = () => true) {
  const store = new Map(Object.entries(entries))
  new TestHost({
    Cache: ({ cache, key, value }) => {
      if (cache === 'get') return store.get(String(key))
      if (value === undefined) store.delete(String(key))
      else store.set(String(key), value)
      return true
    },
    allKey: () => [...store.keys()],
    deleteAllCache,
  })
  return store
}

const readTexts = (json: unknown) => (Array.isArray(json) ? json.map(String) : null)

test('each way of practising has its own word list, and a damaged one counts as absent', async () => {
  const store = keep({ word_list_1_a_7: '["x"', word_answer_1_a: 'null' })
  const { queryWordListCache, saveWordListCache, queryWordHomeworkAnswerCache } = ExaminationCacheUtils
  const word = { toJson: () => 'cat' }
  expect(await saveWordListCache('1', 'a', [word])).toBe(true)
  expect(await queryWordListCache('1', 'a', readTexts)).toEqual(['cat'])
  expect(await queryWordListCache('1', 'a', readTexts, { practiceType: 7 })).toBeNull()
  expect(await queryWordHomeworkAnswerCache('1', 'a', readTexts)).toBeNull()
  await saveWordListCache('1', 'a', null)
  expect([...store.keys()]).toEqual(['word_list_1_a_7', 'word_answer_1_a'])
})

test.each([
  ['12345', 12345],
  ['abc', 0],
  ['1.5', 0],
  [undefined, 0],
])('a video position kept as %s is %i', async (entry, position) => {
  keep({ video_play_progress_1_a_b: entry })
  expect(await VideoPlayProgressCacheUtils.queryProgress('1', 'a', 'b')).toBe(position)
})

test('what the host refuses to store was not stored, but is there while the app is open', async () => {
  new TestHost({ Cache: () => new Error('full') })
  expect(await VideoPlayProgressCacheUtils.saveProgress('1', 'a', 'b', 5)).toBe(false)
  expect(await VideoPlayProgressCacheUtils.queryProgress('1', 'a', 'b')).toBe(5)
  expect(await VideoPlayProgressCacheUtils.deleteProgress('1', 'a', 'b')).toBe(false)
})

test('clearing the caches takes answers and files only, and tells when it failed', async () => {
  vi.stubGlobal('indexedDB', new IDBFactory())
  await FileStore.write('dub/film.mp4', new Blob(['film']))
  const answers = { x_word_answer_1: '1', '1_Phonetic-Practice-2': '1' }
  const store = keep({ ...answers, basicInfo: '{}' })
  expect(await ExaminationCacheUtils.deleteAllCache()).toBe(true)
  expect([...store.keys()]).toEqual(['basicInfo'])
  expect(await FileStore.exists('dub/film.mp4')).toBe(false)
  keep(answers, () => new Error('refused'))
  expect(await ExaminationCacheUtils.deleteAllCache()).toBe(false)
})

const word = (engineType?: string) => ({ oralType: 'word', engineType, moduleKeys: ['home'] })
const zhiYan = { globalConfigs: [word('zhiyan')] }

test.each([
  ['a match', zhiYan, 'zhiYan'],
  ['an empty list of the school', { ...zhiYan, mySchoolConfigs: [] }, 'zhiYan'],
  ['a list of the school without a match', { ...zhiYan, mySchoolConfigs: [{ oralType: 'word' }] }, 'sound'],
  ['an entry without an engine', { globalConfigs: [word()] }, 'sound'],
  ['the choice switched off', { ...zhiYan, grayEngineConfigEnable: false }, 'sound'],
  ['a damaged entry', { globalConfigs: 5 }, 'sound'],
])('%s decides for the engine', async (_name, config, engine) => {
  const appOralEngineGrayConfigV2 = { grayEngineConfigEnable: true, ...config }
  keep({ basicInfo: JSON.stringify({ basicConfig: { appOralEngineGrayConfigV2 } }) })
  const found = await AppBasicInfoCacheUtils.getEngineType(OralType.word, ModuleKey.home)
  expect(found.name).toBe(engine)
})
