import { afterEach, expect, test, vi } from 'vitest'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { ZadarezEZIdodirIzozoRavedo } from '@/plugins/answer_paper/ZadarezEZIdodirIzozoRavedo.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppAliOSSTools } from './AppAliOSSTools.ts'
import { AppAnswerTools } from './AppAnswerTools.ts'
import { DioDownloadManager } from './DioDownloadManager.ts'
import { VLAliYunOssURLsItemMixin } from './VLAliYunOssURLsItemMixin.ts'

const channel = 'flutter_vlBaseMC_plugin'

const configuration = {
  endPoint: 'oss.example',
  ossRefreshUrl: 'https://refresh.example',
  bucketConfigs: {
    mainBucketName: { bucketName: 'main', ossDomain: 5, paths: { dubWorksMedia: 'works', headPhoto: '' } },
    answerInfoBucketName: { bucketName: 'info', ossDomain: 'answers.example' },
    damaged: {},
    answerMediaBucketName: { bucketName: 'media' },
  },
}

const logIn = (id: string | null) => {
  UserContext.shared.userData = id === null ? null : new UserData({ id, loginAccount: 'a' })
}

afterEach(async () => {
  vi.restoreAllMocks()
  logIn(null)
  // The plugin lives as long as the module.
  await new TestHost().call(channel, 'clearAuthConfiguration')
})

test('the configuration is fetched once, up to the first damaged bucket, until the host clears it', async () => {
  const host = new TestHost({ Init: () => ({ data: configuration }) })
  const storage = RevirovIDAviVUDUvizad.shared
  expect(await storage.isInitedAndRefresh).toBeNull()
  expect(await storage.isInitedAndRefresh).toBeNull()
  expect(host.sent('Init')).toHaveLength(1)
  expect(AppAliOSSTools.bucketOfAnswerMedia).toBeNull()
  expect(AppAliOSSTools.bucketPathOfHeadPhoto?.toJson()).toEqual({ bucketName: 'main' })
  await host.call(channel, 'refreshBucketConfigs')
  expect(storage.endPoint).toBe('oss.example')
  await host.call(channel, 'clearAuthConfiguration')
  expect(await storage.isInitedAndRefresh).toBeNull()
  expect(host.sent('Init')).toHaveLength(2)
})

test.each([
  [{ ...configuration, ossRefreshUrl: '' }, '配置参数缺失(70001)'],
  [{ ...configuration, bucketConfigs: { a: {} } }, '配置参数缺失(70001)'],
  [null, '配置参数缺失(70001)'],
  [new Error('busy'), 'busy(7)'],
])('without a usable configuration an upload says why', async (reply, message) => {
  const host = new TestHost({ Init: () => reply })
  const { error } = await AppAliOSSTools.uploadFileToOSS('/a.png', 2)
  expect(error?.detailMessage).toBe(message)
  expect(host.sent('uploadFile')).toEqual([])
})

test.each([
  ['photo.png', 2, 'png'],
  ['photo', 2, 'photo'],
  ['photos/', 2, 'jpg'],
  ['photos/', 7, undefined],
  ['clip.mov', 5, 'mp4'],
])('the file %s of type %i gets the suffix %s', async (path, type, fileSuffix) => {
  const host = new TestHost({ Init: () => configuration })
  await AppAliOSSTools.uploadFileToOSS(path, type)
  const [upload] = host.sent('uploadFile').map(Object)
  expect([upload.bucket.bucketName, upload.fileSuffix]).toEqual(['main', fileSuffix])
})

test('two recordings of one millisecond get two names, under the start of the id', async () => {
  vi.spyOn(Date, 'now').mockReturnValue(1700000000000)
  const host = new TestHost({ Init: () => configuration })
  for (const id of ['12345', '123', '123']) {
    logIn(id)
    await AppAliOSSTools.uploadFileToOSS('/a.wav', 0)
  }
  const [first, second, third] = host.sent('uploadFile').map(args => Object(args).fileName)
  expect(first).toMatch(/^1234\/1700000000000\d{4}$/)
  expect(second).toMatch(/^1700000000000\d{4}$/)
  expect(third).not.toBe(second)
})

test('a copy gets the same place in the other folder', async () => {
  const host = new TestHost({ Init: () => configuration })
  await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
  const [source, target] = [AppAliOSSTools.bucketPathOfDubWorksMedia, AppAliOSSTools.bucketPathOfHeadPhoto]
  if (!source || !target) throw new Error('no bucket')
  await AppAliOSSTools.copyFile('https://other.oss.example/works/1234/a.wav', source, target)
  expect(host.sent('copyObject')).toMatchObject([
    {
      sourceBucket: { bucketName: 'other', path: 'works' },
      sourceObject: '/1234/a.wav',
      targetObject: '/1234/a.wav',
    },
  ])
  const { error } = await AppAliOSSTools.copyFile('https://elsewhere/a.wav', source, target)
  expect(error?.code).toBe(70002)
})

test.each([
  ['a refusal', { error: { code: 5, message: 'full' } }, 1],
  ['an address with an error', { data: 'https://x', error: { code: 5, message: 'full' } }, 0],
  ['an address', { data: 'https://x' }, 0],
])('uploading an answer document: %s', async (_name, reply, reports) => {
  vi.spyOn(Date, 'now').mockReturnValue(17)
  logIn('12345')
  const host = new TestHost({ Init: () => configuration, uploadData: () => reply })
  await AppAnswerTools.uploadInfo('[]', 'home')
  expect(host.sent('uploadData')).toMatchObject([
    { bucket: { bucketName: 'info' }, data: '[]', fileName: '12345/17', fileSuffix: 'info' },
  ])
  expect(host.sent('reportError')).toHaveLength(reports)
})

const asText = (document: unknown) => JSON.stringify(document)

test.each<
  [name: string, keep: (document: unknown) => unknown, load: (text: string) => unknown, none: unknown]
>([
  ['as its text, both times in an envelope', asText, text => ({ data: text }), ''],
  ['as it came, and as bare text', document => document, text => text, null],
  ['as maps', document => document, text => ({ data: JSON.parse(text) }), undefined],
])(
  'a document is loaded from the phone, else from the storage, and then kept: %s',
  async (_, keep, load, none) => {
    const kept = new Map<unknown, unknown>()
    const host = new TestHost({
      Init: () => configuration,
      getDataByInfoURL: ({ infoUrl }) => ({ data: kept.get(infoUrl) ?? none }),
      setDataByInfoURL: ({ infoUrl, data }) => void kept.set(infoUrl, keep(data)),
      loadDataText: ({ objectKey }) => (objectKey === '1/a.info' ? load('{"a":1}') : { data: '' }),
    })
    const url = 'https://info.oss.example/1/a.info'
    expect(await AppAnswerTools.loadInfo(url, '1')).toBe('{"a":1}')
    await vi.waitFor(() => expect(kept.size).toBe(1))
    expect(await AppAnswerTools.loadInfo(url, '1')).toBe('{"a":1}')
    expect(host.sent('loadDataText')).toHaveLength(1)
    expect(await AppAnswerTools.loadInfo('https://info.answers.example/1/a.info', '2')).toBe('{"a":1}')
    expect(await AppAnswerTools.loadInfo('https://info.oss.example/none', null)).toBeNull()
    expect(await AppAnswerTools.loadInfo('https://elsewhere/a', null)).toBeNull()
    expect(await AppAnswerTools.loadInfo('https://elsewhere/?x=.oss.example/1/a.info', null)).toBeNull()
  },
)

class Practice extends VLAliYunOssURLsItemMixin(Object) {
  ossURLsItemItemId = (extra?: string | null) => extra ?? 'item'
}

test.each([
  ['unused files are reported and forgotten', 'b', {}, 'a,c', null],
  ['nothing is reported when all are in use', 'abc', {}, null, null],
  ['a failed report keeps only unused files', 'b', { error: { code: 1, message: 'm' } }, 'a,c', ['a', 'c']],
])('%s', async (_name, used, reply, reported, kept) => {
  const host = new TestHost({
    ossFileClear: () => ({ data: { itemId: 'item', ossURLs: ['a', '', 5, 'b', 'c'] } }),
    reportEvent: () => reply,
  })
  await new Practice().ossURLsItemReport(url => used.includes(url))
  expect(host.sent('reportEvent').map(args => Object(args).logContent)).toEqual(reported ? [reported] : [])
  const [, ...changes] = host.sent('ossFileClear')
  const remove = { action: 'remove', itemId: 'item' }
  expect(changes).toEqual(kept ? [remove, { action: 'add', itemId: 'item', ossURLs: kept }] : [remove])
})

test('an item without a key, or without files, sends nothing', async () => {
  const host = new TestHost({ ossFileClear: () => ({ data: { itemId: 'null' } }) })
  new Practice().ossURLsItemAdd([])
  new Practice().ossURLsItemAdd(['a'], '')
  expect(await new Practice().ossURLsItemReport(() => false, '')).toBeNull()
  expect(host.calls).toEqual([])
})

test('looking for a file asks for its folder only once, and ends no sound', async () => {
  const host = new TestHost({ nativePath: () => ({ data: '/records' }) })
  const endSound = vi.spyOn(VLMethodChannel.shared, 'beforeNativePage')
  const { share } = DioDownloadManager
  expect(await share.getDestPath('/a')).toBe('/records/a')
  expect(await share.getDestPath('/b')).toBe('/records/b')
  expect([host.sent('nativePath').length, endSound.mock.calls.length]).toEqual([1, 0])
})

test.each([
  [{ data: null, error: null }, null],
  [{ data: { score: 98 } }, { score: 98 }],
  [{ score: 98 }, { score: 98 }],
])('the stored answer in the reply %j is %j', async (reply, answer) => {
  new TestHost({ AnswerData: () => reply })
  const answers = ZadarezEZIdodirIzozoRavedo.shared
  expect(await answers.selectAnswerDataOnDataBse('map', 'a')).toEqual(answer)
})
