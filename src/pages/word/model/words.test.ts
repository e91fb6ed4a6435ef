import { expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordsAnswerCacheModel } from './cache/WordsAnswerCacheModel.ts'
import { PageContents } from './PageContents.ts'
import { WordBookCache } from './WordBookCache.ts'
import { WordBookModelV2 } from './WordBookModelV2.ts'
import { WordDetailsModel } from './WordDetailsModel.ts'
import { WordMaterialModel } from './WordMaterialModel.ts'
import { WordUnitModel } from './WordUnitModel.ts'

test('a word keeps its JSON form, whichever keys and forms the server has used', () => {
  const word = WordDetailsModel.fromJson({
    name: 'kite',
    enSoundmark: 'kaɪt',
    type: '2',
    oralEvaluateTime: 3,
    titleType: { optionsTypeList: [{ answer: 'TRUE', isChoice: 'true' }, { answer: 1 }] },
    syllableJsonVo: { syllable: 'kite', ukList: [{ phonetic: null }, 5, { audioFile: 'u' }] },
  })
  const json = JSON.parse(JSON.stringify(word.toJson()))
  expect(json).toMatchObject({
    enSoundMark: 'kaɪt',
    type: 2,
    titleType: { optionsTypeList: [{ answer: true, isChoice: false }, { answer: null }] },
    syllableJsonVo: {
      ukList: [
        { phonetic: '', audioFile: '' },
        { phonetic: '', audioFile: 'u' },
      ],
    },
  })
  expect(json).not.toHaveProperty('oralEvaluateTime')
  expect(WordDetailsModel.fromJson(json).toJson()).toEqual(word.toJson())
  expect([WordDetailsModel.fromJson({}).type, new WordDetailsModel().type]).toEqual([0, 1])
  expect(WordDetailsModel.fromJsonList([{ id: 'a' }, { id: 7 }])).toBeNull()
})

test('options with the same text are right or wrong together', () => {
  const optionsTypeList = [
    { text: '大的' },
    { text: '小的', answer: false },
    { text: '大的', answer: true },
    { text: '' },
  ]
  const { titleType } = WordDetailsModel.fromJson({ name: 'large', titleType: { optionsTypeList } })
  expect(titleType?.optionsTypeList?.map(({ answer }) => answer)).toEqual([true, false, true, null])
})

test.each([
  ['kite', undefined, 10_000],
  ['kite', 0, 10_000],
  ['kite', 3, 3000],
  ['null', 3, undefined],
])('the word %s with the time limit %s is read aloud for at most %s ms', (name, oralEvaluateTime, limit) => {
  const word = WordDetailsModel.fromJson({ id: 'w', name, oralEvaluateTime })
  word.engineType = EngineType.zhiYan
  expect(word.oralEvaluateTask?.duration).toBe(limit)
  expect(word.oralEvaluateTask?.engineType).toBe(limit && EngineType.zhiYan)
})

test('a damaged part of kept answers leaves the others alone', () => {
  const answers = WordsAnswerCacheModel.fromJson({
    wordReading: [{ score: '0' }, { wordId: 'b', score: 'x' }],
    lookAndChooseMeaning: { a: { flag: 'True', score: '85.5' }, b: { flag: false } },
    lookAndChooseMeaningTime: 12,
    listenAndWriteWord: { a: { flag: 'yes' } },
  })
  expect(answers.wordReading?.map(({ wordId, score }) => [wordId, score])).toEqual([
    ['', 0],
    ['b', null],
  ])
  const json = answers.toJson()
  expect(json.lookAndChooseMeaning).toEqual({
    a: { score: 85.5, flag: true, answer: null, wrongNum: 0 },
    b: { score: 0, flag: false, answer: null, wrongNum: 1 },
  })
  expect([json.listenAndWriteWord, Object.keys(json).length]).toEqual([null, 20])
  expect([1, 2, 4, 7].map(type => answers.hasAnswers(type))).toEqual([true, true, false, false])
  answers.clearAnswers(2)
  expect([answers.lookAndChooseMeaning, answers.lookAndChooseMeaningTime]).toEqual([null, 0])
  expect(() => WordsAnswerCacheModel.fromJson({ wordReadingTime: '12' })).toThrow()
})

test('books know their series, units those below them, rows their word', () => {
  const series = { name: 'S', textbookList: [{ id: '1', name: 'B', materialName: 'X', gradeIds: [7, 8] }] }
  const [book] = WordMaterialModel.fromJson(series).textbookList ?? []
  expect([book?.showName, book?.toJson().gradeIds]).toEqual(['S-B', [7, 8]])
  const unit = { id: 'u', children: [{ id: 'null', children: [{ id: 'a1' }, { id: 'a2' }] }, { id: 'b' }] }
  expect(WordUnitModel.fromJson(unit).textbookUnitIds).toEqual(['a1', 'a2', 'b'])
  const row = PageContents.fromJson({ id: '7', enSoundMark: 'x', enSoundmark: 'y' })
  expect(row.toJson()).toMatchObject({ wordId: '7', enSoundMark: 'y' })
})

test.each([
  ['says that it has not', () => false],
  ['fails', () => Promise.reject(new Error('full'))],
])('a choice that the host should store, and %s, holds for now', async (_, set) => {
  const host = new FakeHost()
  const { Cache } = host.replies
  host.replies.Cache = args => (args.cache === 'set' ? set() : Cache?.(args))
  host.store.set('wordBookDownloadV2_5', { book: { id: 'old' }, unit: { id: 'old' } })
  UserContext.shared.userData = new UserData({ id: '5', loginAccount: '5' })
  await WordBookCache.updateCache(
    WordBookModelV2.fromJson({ id: 'book' }),
    WordUnitModel.fromJson({ id: 'unit' }),
  )
  await WordBookCache.readCache()
  expect([WordBookCache.currentBook?.id, WordBookCache.currentUnit?.id]).toEqual(['book', 'unit'])
})

test('the chosen book and unit are those of the pupil who is logged in', async () => {
  new FakeHost().store.set('wordBookDownloadV2_3', { book: null })
  const logIn = (id: string) => {
    UserContext.shared.userData = new UserData({ id, loginAccount: id })
  }
  const held = () => [WordBookCache.currentBook?.id, WordBookCache.currentUnit?.id]
  logIn('1')
  await WordBookCache.updateCache(
    WordBookModelV2.fromJson({ id: 'book' }),
    WordUnitModel.fromJson({ id: 'unit' }),
  )
  logIn('2')
  expect([await WordBookCache.readCache(), ...held()]).toEqual([null, undefined, undefined])
  logIn('1')
  expect(await WordBookCache.readCache()).toBeInstanceOf(WordBookCache)
  expect(held()).toEqual(['book', 'unit'])
  logIn('3')
  expect([await WordBookCache.readCache(), ...held()]).toEqual([null, undefined, undefined])
})
