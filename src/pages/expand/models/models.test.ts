import { beforeEach, expect, test } from 'vitest'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExpandDubAlbumModel } from './ExpandDubAlbumModel.ts'
import { ExpandDubHomeworkAnswerModel } from './ExpandDubHomeworkAnswerModel.ts'
import {
  ExpandDubVideoMaterialModel as Material,
  ExpandDubVideoMaterialSentenceModel as Sentence,
} from './ExpandDubVideoMaterialModel.ts'
import { ExpandDubWorksModel as Works } from './ExpandDubWorksModel.ts'

beforeEach(() => {
  new TestHost()
  UserContext.shared.userData = new UserData({ id: 'u1', loginAccount: 'a' })
})

const sentence = (id: string, begin = 0, end = 2) => ({
  id,
  originalText: 'Hello!',
  sectionBeginTime: begin,
  sectionEndTime: end,
})

test('one damaged sentence, tag or value leaves the rest of a material alone', () => {
  const material = Material.fromJson({
    materialId: 'm9',
    materialName: 'Kite',
    title: 'T',
    videoDuration: 'soon',
    sections: [sentence('s1'), 5, { id: 's2' }, sentence('s3')],
    tags: [{ id: 't' }, { id: 't', name: 'Fun', seq: [1] }],
  })
  expect(material?.title).toBe('Kite')
  expect(material?.videoDuration).toBeNull()
  expect(material?.sentences?.map(({ id }) => id)).toEqual(['s1', 's3'])
  expect(material?.tagList?.map(({ seq }) => seq)).toEqual([[1]])
})

test('numbers that come as texts count, and a text that looks like a number names a film', () => {
  const json = {
    id: 5,
    title: 1984,
    sentenceCount: '12',
    sentences: [{ ...sentence('s1'), originalText: 7 }],
  }
  const film = Material.fromJson(json)
  expect(film).toMatchObject({ materialId: '5', title: '1984', sentenceCount: 12 })
  expect(film?.sentences).toMatchObject([{ originalText: '7' }])
  const work = Works.fromJson({ id: 6, materialName: 1984, publish: '1', totalLikes: '3' })
  expect(work).toMatchObject({ id: '6', materialName: '1984', publish: 1, totalLikes: 3 })
})

test.each([null, [], { title: 'T' }, { id: 'm9' }])('%j is no material', json => {
  expect(Material.fromJson(json)).toBeNull()
})

test('a material reads back what it writes; no sentences are not the same as an empty list', () => {
  const bare = Material.fromJson({ id: 'm9', title: 'T' })
  expect(bare?.toJson()).toMatchObject({ materialId: 'm9', title: 'T', videoUrl: null })
  expect(bare?.toJson()).not.toHaveProperty('sentences')
  const empty = Material.fromJson({ id: 'm9', title: 'T', sentences: [] })
  expect(Material.fromJson(empty?.toJson())?.sentences).toEqual([])
})

test.each([
  [1.5, 4, 2500],
  [3.2, 3.2, 10_000],
])('a sentence from %d to %d is recorded for %d ms at most', (begin, end, duration) => {
  expect(Sentence.fromJson(sentence('s', begin, end))?.oralEvaluateTask?.duration).toBe(duration)
})

test('the dub is as long as its background track, or else as its sentences', () => {
  const json = { id: 'm', title: 'T', sentences: [sentence('a', 0, 2.5), sentence('b', 4, 4)] }
  expect(Material.fromJson(json)?.mergedAudioDuration).toBe(12.5)
  expect(Material.fromJson({ ...json, backgroundAudioDuration: 0 })?.mergedAudioDuration).toBe(0)
})

test('practice, homework and contest each have their own keys, and so has each pupil', () => {
  const material = new Material('m9', 'T')
  const key = 'ExpandDubVideoMaterialModel_answerCache-m9'
  expect([
    material.cacheKey(),
    material.cacheKey('e7', 'h3'),
    material.ossURLsItemItemId('h3'),
    material.ossURLsItemItemId(''),
  ]).toEqual([`u1_${key}`, `u1_${key}-h3-e7`, 'Dub_m9-u1-h3', 'Dub_m9-u1'])
  UserContext.shared.userData = null
  expect([material.cacheKey(), material.ossURLsItemItemId('h3')]).toEqual([`_${key}`, 'Dub_m9-h3'])
})

test('a shared link names the album and the pupil only when there are any', () => {
  const material = new Material('m9', 'T')
  expect(material.shareURL('null', 'u1')).toMatch(/\/student\/material\?materialId=m9&userId=u1$/)
  expect(material.shareURL('a1')).toMatch(/materialId=m9&albumId=a1$/)
})

test('the document of a dub gives the sentences that it names their results; a copy has none', async () => {
  const material = Material.fromJson({ id: 'm', title: 'T', sentences: [sentence('a'), sentence('b')] })
  const result = { result: { overall: 80, wavetime: 1500 }, audioUrl: 'http://x/b.wav' }
  const document = { sentenceLibs: [7, { sentenceId: 'b', evaluatingInfo: result }, { sentenceId: 'a' }] }
  const items = await material?.loadAnswerData(document)
  expect(items?.items.map(each => each.answerDataMap)).toMatchObject([
    null,
    { sentenceId: 'b', audioURL: 'http://x/b.wav', duration: 1.5, evaluatingInfo: result },
  ])
  expect(material?.copyWith().sentences?.map(each => each.answerDataMap)).toEqual([null, null])
  expect((await material?.loadAnswerData({ sentenceLibs: 'none' }))?.items).toHaveLength(2)
  expect(await material?.loadAnswerData(null)).toBeNull()
  expect(await new Material('m', 'T').loadAnswerData(document)).toBeNull()
})

test('an album without a video that can be dubbed has no list', () => {
  const json = { albumId: 'a1', albumName: 'Animals', videoMaterialList: [{}, { id: 'm', title: 'T' }] }
  const album = ExpandDubAlbumModel.fromJson(json)
  expect(album?.materials?.map(({ title }) => title)).toEqual(['T'])
  expect(ExpandDubAlbumModel.fromJson({ ...json, videoMaterialList: [{}] })?.toJson()).toEqual({
    id: 'a1',
    name: 'Animals',
  })
})

test.each([{ id: 'null' }, { worksId: '' }, ['w1'], {}])('%j is no work', json => {
  expect(Works.fromJson(json)).toBeNull()
})

test('a work writes what it has read, and shows when it was made', () => {
  const works = Works.fromJson({ worksId: 'w1', createAt: '2023-05-06T12:34:56', likesFlag: false })
  expect(works?.createAt).toBe('2023/05/06 12:34')
  expect(works?.toJson()).toMatchObject({ id: 'w1', createAt: '2023-05-06T12:34:56', likesUserList: [] })
  expect(works?.toJson()).toHaveProperty('likesFlag', false)
  expect(works?.toJson()).not.toHaveProperty('collectFlag')
  expect(works?.shareURL('null')).toMatch(/worksId=w1&materialId=$/)
})

test.each([
  ['{"audioURL":"a"}', { audioURL: 'a' }, 0],
  ['[1]', { audioURL: 'kept' }, 1],
  ['broken', { audioURL: 'kept' }, 1],
])('the document of a work comes inline, or else from its address: %s', async (info, document, asked) => {
  const host = new TestHost({ getDataByInfoURL: () => ({ data: '{"audioURL":"kept"}' }) })
  const works = Works.fromJson({ id: 'w1', info, infoUrl: 'http://x/y', studentId: 's1' })
  expect(await works?.loadAnswerData()).toEqual(document)
  expect(host.sent('getDataByInfoURL')).toHaveLength(asked)
})

test.each([{}, { infoUrl: 'null' }, { infoUrl: 5 }, null])('%j is no answer to homework', json => {
  expect(ExpandDubHomeworkAnswerModel.fromJson(json)).toBeNull()
})
