import { beforeEach, expect, test } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { LockControlType } from '@/pages/shop/LockControlType.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { PageStatusData } from '@/publicModel/PageStatusData.ts'
import { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { ExamModuleModel } from '../model/ExamModuleModel.ts'
import { ListenAndReadTheText_ItemDetailPage } from './ListenAndReadTheText_ItemDetailPage.tsx'
import { ListenAndReadTheText_PickBookPage } from './ListenAndReadTheText_PickBookPage.tsx'
import { ListenAndReadTheText_PickBookUnitPage } from './ListenAndReadTheText_PickBookUnitPage.tsx'
import { ListenAndReadTheText_UnitPage } from './ListenAndReadTheText_UnitPage.tsx'
import { ListenAndReadTheText_BookModel } from './models/ListenAndReadTheText_BookModel.ts'
import { ListenAndReadTheText_BookUnitModel } from './models/ListenAndReadTheText_BookUnitModel.ts'
import { ListenAndReadTheText_PickBookUnitCache as Choice } from './models/ListenAndReadTheText_PickBookUnitCache.ts'

const book = ListenAndReadTheText_BookModel.fromJson({ id: 'b', name: '7A', materialName: 'Sun' })
const unit = ListenAndReadTheText_BookUnitModel.fromJson({
  id: 'u',
  name: 'Unit 1',
  children: [{ id: 'u1', children: [{ id: 'u11' }, { id: '' }] }, { id: 'u2' }],
})

let host: FakeHost
let replies: Record<string, unknown>

const success = (data: unknown) => ({ state: 11, data })

const logIn = (card: object) => {
  const pupil = UserData.fromJson({ id: 'amy', loginAccount: 'amy', sessionId: 's' })
  const lastVoucher = StudyVoucherModel.fromJson({ id: 'v', voucherCode: 'c', productType: 1, ...card })
  UserData.refreshLoggedUserData(pupil && Object.assign(pupil, { lastVoucher }))
}

beforeEach(() => {
  replies = {}
  host = new FakeHost()
  host.backend = (path, body) => {
    const name = path.split('/').at(-1) ?? ''
    return replies[`${name} ${Object(body).pidUnitId}`] ?? replies[name]
  }
  logIn({ expireStatus: false })
})

test('the choice of a unit is kept for its pupil, with the keys that other versions know', async () => {
  await Choice.UpdateCache(book, unit)
  const stored = Object(host.store.get('PickTextBookUnitCache2_amy'))
  expect(Object.keys(stored.book)).toEqual([
    'id',
    'name',
    'textbookVerId',
    'coverPicture',
    'seq',
    'materialName',
  ])
  expect(Object.keys(stored.unit)).toEqual([
    'id',
    'name',
    'shortName',
    'unitType',
    'parentId',
    'seq',
    'children',
  ])
  const kept = await Choice.ReadCache()
  expect([kept?.book.showName, kept?.unit.textbookUnitIds]).toEqual(['Sun-7A', ['u1', 'u11', 'u2']])
  host.store.set('PickTextBookUnitCache2_amy', { book: {}, unit: 7 })
  expect(await Choice.ReadCache()).toBeNull()
})

const text = (id: string, more: object = {}) => ({ id, name: id, originalText: `Text#${id}`, ...more })
const module = ExamModuleModel.fromJson({ id: 'm', name: 'Texts' })
const unitPage = () => new ListenAndReadTheText_UnitPage(module, new Choice(book, unit))
const synced = 'getTextbookSyncByModuleV2'

test('a unit lists what can be read of its texts, with how far the pupil is', async () => {
  replies[synced] = success([
    { id: 'none', textbookGroupModuleData: [] },
    {
      id: 'first',
      pcMainPhoto: 5,
      textbookGroupModuleData: [
        text('b', { seq: 2, finishNum: 3, totalNum: 3 }),
        text('bad', { seq: 'x' }),
        text('a', { finishNum: 0, totalNum: 0 }),
      ],
    },
    { id: 'second', textbookGroupModuleData: [text('d', { seq: 9 }), text('c', { seq: 1 })] },
  ])
  const { shows } = showScreen(unitPage())
  await shows('aTexta去练习(0/0)bTextb已完成dTextd去练习(0/3)cTextc去练习(0/3)')
  expect(host.bodiesOf(synced)).toEqual([
    { moduleId: 'm', pidUnitId: 'u', textbookUnitIds: ['u1', 'u11', 'u2'], userId: 'amy' },
  ])
})

test('progress that could not be loaded comes at the next look at the unit', async () => {
  replies[synced] = success([{ textbookGroupModuleData: [text('a')] }])
  const { tap, shows, navigator } = showScreen(unitPage())
  const lookAtText = async () => {
    await tap('aTexta去练习(0/3)')
    await expect.poll(() => navigator.current?.settings.name).toBe('ListenAndReadTheText_ItemDetailPage')
  }
  await lookAtText()
  EnentBusUtils.eventBus.fire(new FinishItem())
  await Promise.resolve()
  replies[synced] = new Error('no line')
  navigator.pop()
  await expect.poll(() => host.toasts).toContain('加载失败，请下拉刷新')
  await lookAtText()
  replies[synced] = success([{ textbookGroupModuleData: [text('a', { finishNum: 1 })] }])
  navigator.pop()
  await shows('去练习(1/3)')
})

test('a unit that was left no longer brings its texts under the next one', async () => {
  let answer = (_: unknown) => {}
  replies[`${synced} u`] = new Promise(resolve => {
    answer = resolve
  })
  replies.unitList = success([{ id: 'other', name: 'Unit 2' }, 5])
  replies[`${synced} other`] = success([{ textbookGroupModuleData: [text('new')] }])
  const { tap, shows, hides } = showScreen(unitPage())
  await tap('更换')
  await tap('Unit 2')
  await shows('Textnew')
  answer(success([{ textbookGroupModuleData: [text('old')] }]))
  await new Promise(resolve => setTimeout(resolve, 50))
  await hides('Textold')
})

const detail = (more: object, lock = LockControlType.notLocked) =>
  new ListenAndReadTheText_ItemDetailPage(ReadingData.fromJson(text('t', more)), lock, async () => null)
const scores = (...all: unknown[]) => success({ scoreByTypes: all })

test('scores are read as far as they can be, and told to the unit only when it does not know them', async () => {
  let events = 0
  const heard = EnentBusUtils.eventBus.on(FinishItem).subscribe(() => {
    events += 1
  })
  replies.getAnswerScore = scores(
    { type: '2', score: '0' },
    { type: 'x', score: 5 },
    7,
    { type: 5 },
    { type: 1, name: 'Aloud' },
  )
  const known = showScreen(detail({ finishNum: 1 }))
  await known.shows('逐句跟读逐句复述未练习Aloud未练习')
  expect(events).toBe(0)
  await showScreen(detail({})).shows('逐句跟读')
  expect(events).toBe(1)
  heard.unsubscribe()
})

test.each([
  [LockControlType.locked, { expireStatus: false }, '你没有查看该模块的权限'],
  [LockControlType.voucherExpired, { expireStatus: true }, '你的学习卡已过期'],
  // Renewed since the page was opened.
  [LockControlType.voucherExpired, { expireStatus: false }, '练习报告'],
  [LockControlType.notLocked, { expireStatus: false }, '练习报告'],
])('a text with the lock %o and the card %o leads to: %s', async (lock, card, expected) => {
  VLAppContext.shared.requestPublicHeaders = { udid: 'p 1', authToken: 'secret' }
  logIn(card)
  replies.getAnswerScore = scores({ type: 1, score: 90 })
  const { tap, shows, view } = showScreen(detail({}, lock))
  await shows('通篇朗读')
  expect(view.querySelectorAll('[alt=已锁定]')).toHaveLength(expected === '练习报告' ? 0 : 1)
  await tap('通篇朗读')
  await shows(expected)
  const report = expect.stringMatching(/userId=amy&.*&materialId=t&readingPracticeType=1&(?!.*authToken)/)
  await expect
    .poll(() => host.callsOf('open').map(({ url }) => url))
    .toEqual(expected === '练习报告' ? [report] : [])
})

test('a text opens, with its page in place, once another study card includes it', async () => {
  const texts = (lockStatus: number) => success([{ lockStatus, textbookGroupModuleData: [text('a')] }])
  replies[synced] = texts(1)
  replies.getAnswerScore = scores({ type: 1 })
  const { tap, shows, view } = showScreen(unitPage())
  await tap('aTexta去练习(0/3)')
  await tap('通篇朗读未练习')
  await shows('你没有查看该模块的权限')
  await tap('取消')
  const signs = () => view.querySelectorAll('[alt=已锁定]').length
  expect(signs()).toBe(1)
  // Another one that does not include it either, then one that does.
  logIn({ expireStatus: false, vipExpireDate: '2031-01-01' })
  await expect.poll(() => host.bodiesOf('getAnswerScore')).toHaveLength(2)
  expect(signs()).toBe(1)
  // The scores, which the unit does not know of yet, are there before the lock.
  replies.getAnswerScore = scores({ type: 1, score: 90 })
  replies[synced] = new Promise(resolve => setTimeout(resolve, 50, texts(0)))
  logIn({ expireStatus: false, vipExpireDate: '2032-01-01' })
  await expect.poll(signs).toBe(0)
  expect(host.toasts).toEqual([])
})

test.each([
  ['逐句跟读', 2, 'TextSentenceReadingPage'],
  ['逐句复述', 5, 'TextSentenceRecitePage'],
])('%s, just done, leads to its report, also before its score is there', async (way, type, page) => {
  VLAppContext.shared.requestPublicHeaders = { udid: 'p 1' }
  const { backend } = host
  host = Object.assign(new SpeechHost(), { backend })
  replies.getAnswerScore = scores({ type })
  const { tap, navigator } = showScreen(detail({ sentences: [{ id: 's', originalText: 'Hi!' }] }))
  await tap(`${way}未练习`)
  await expect.poll(() => navigator.current?.settings.name).toBe(page)
  replies.getAnswerScore = new Promise(() => {})
  navigator.pop(Object.assign(new PageStatusData(), { refreshData: true }))
  await tap(`${way}未练习`)
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
})

test('textbooks and units can be chosen also when the server takes numbers for texts, and the other way', async () => {
  const textbookList = [{ id: 31, name: '7A', textbookVerId: '2', seq: '1' }]
  replies.treeList = success([{ id: '4', name: 'Sun', chineseName: 7, seq: '1', textbookList }])
  replies.unitList = success([{ id: 8, name: 'Unit 1', unitType: 1, seq: '1' }])
  const options = { fromSelectBook: true, currentId: null }
  const unitsOf = (book: ListenAndReadTheText_BookModel) =>
    new ListenAndReadTheText_PickBookUnitPage(book, 'm', options)
  const { tap, shows } = showScreen(new ListenAndReadTheText_PickBookPage(unitsOf))
  await tap('7A')
  await shows('Unit 1')
})

test('a text without sentences is read as a whole only', async () => {
  replies.getAnswerScore = scores({ type: 2 }, { type: 7, name: 'Words' })
  const { tap, shows, navigator } = showScreen(detail({ translatedText: '你好！<br>#<b>再见</b>！' }))
  await shows('你好！\n再见！')
  await tap('逐句跟读未练习')
  await tap('Words未练习')
  await expect.poll(() => host.toasts).toEqual(Array(2).fill('该课文暂无此练习'))
  expect(navigator.routes).toHaveLength(2)
})
