import { beforeEach, expect, test } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { StringCache } from '@/common/cache/StringCache.ts'
import { noteReceipt } from '@/common/run/receipts.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import word from '@/plugins/evaluate/fixtures/singsoundWord.json'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { PhoneticPracticePage } from './PhoneticPracticePage.ts'

const storage = {
  endPoint: 'e.com',
  ossRefreshUrl: 'x',
  bucketConfigs: { answerInfoBucketName: { bucketName: 'i' } },
}
const item = new TaskBadDetailsData({ id: 'i1', name: '练习', category: 1 })
const pupil = (id: string) => UserData.fromJson({ id, loginAccount: id, clazzId: '3', sessionId: 's' })

const text = (showText: string) => ({ processMaterialType: 2, showType: 2, textType: 1, showText })
const choice = (...options: string[]) => {
  const optionsTypeList = options.map((each, index) => ({ id: `o${index}`, text: each, answer: index === 0 }))
  return {
    processMaterialType: 2,
    showType: 3,
    showText: JSON.stringify([{ text: '', fileUrl: '', optionsTypeList }]),
  }
}
const step = (processTypeId: number, material: object, oralTypeVo?: object) => ({
  processTypeId,
  content: JSON.stringify({ processMaterialList: [material] }),
  oralTypeVo,
})
const select = step(9, choice('right', 'wrong'))
const pieces = step(11, {
  processMaterialType: 2,
  showType: 12,
  showText: '{"answerList":["b a"],"materialList":["a","b"]}',
})
const record = step(4, text('ship'), { id: 1, refText: 'ship' })

let host: FakeHost
let steps: object[]

beforeEach(async () => {
  // What a host has not stored is remembered.
  await new StringCache('7_Phonetic-Practice-i1').deleteCache()
  host = new FakeHost({
    Init: () => ({ data: storage }),
    uploadData: () => ({ data: 'https://i.e.com/7/1' }),
    authorityRecord: () => true,
    initSDK: () => true,
    start: () => true,
  })
  host.backend = path => {
    const questionsLibs = [{ processList: steps.map((each, index) => ({ id: `q${index}`, ...each })) }]
    return {
      state: 11,
      data: path.includes('getMaterial') ? { paperQuestionData: { id: 'p', questionsLibs } } : null,
    }
  }
  VLAppContext.shared.requestPublicHeaders = { device: 'android', authToken: 's' }
  UserData.refreshLoggedUserData(pupil('7'))
})

const open = (...all: object[]) => {
  steps = all
  return showScreen(new PhoneticPracticePage({ item }))
}
const keep = (...entries: object[]) => host.store.set('7_Phonetic-Practice-i1', JSON.stringify(entries))
const sentTo = (path: string): JsonMap[] =>
  host
    .callsOf('request')
    .flatMap(({ url, body }) => (String(url).includes(path) ? Object(JSON.parse(String(body))) : []))

test.each([
  ['a kind that the app does not know', step(77, text('look'))],
  ['a reading without a text', step(4, text('read'), { id: 1, refText: '' })],
  ['a reading without settings', step(4, text('read'))],
  ['a choice without options', step(9, choice())],
  ['pieces that are no JSON', step(11, { processMaterialType: 2, showType: 12, showText: '{' })],
  ['a question without a content', { processTypeId: 9 }],
])('%s keeps nobody from the end of the practice', async (_, odd) => {
  const { tap, shows } = open(odd, select, odd)
  await shows('2/3')
  await tap('下一题')
  await tap('wrong')
  await tap('下一题')
  await tap('完成')
  await expect
    .poll(() => sentTo('saveHomeworkAnswer')[0]?.t)
    .toMatchObject({ score: '0.0', questionsId: 'p' })
})

const right = { answer: true, selectedOptionId: 'o0', wasteTime: 5 }

test.each([
  [
    'a paper that has changed',
    [
      { ...right, questionId: 'old' },
      { ...right, questionId: 'q1' },
    ],
    '1/3',
  ],
  ['more answers than questions', [0, 1, 2, 3, 4].map(id => ({ ...right, questionId: `q${id}` })), '3/3'],
  ['an entry that cannot be read', [{ ...right, questionId: 'q0', answer: 'yes' }], '0/3'],
])('the progress of %s', async (_, entries, counter) => {
  keep(...entries)
  const { shows, button } = open(select, select, select)
  await shows(counter)
  expect(Boolean(button('完成'))).toBe(counter === '3/3')
})

test('pieces count in the order in which they are tapped; what is wrong can be taken back until it is handed in', async () => {
  const { tap, button, shows, view } = open(pieces, select)
  await tap('b')
  await tap('a')
  await expect.poll(() => view.querySelector('output')?.textContent).toBe('ba')
  await tap('b')
  await tap('b')
  await expect.poll(() => view.querySelector('output')?.textContent).toBe('ab')
  await tap('提交')
  await shows('1/2')
  expect(button('下一题')).toBeTruthy()
  const [entry] = JSON.parse(String(host.store.get('7_Phonetic-Practice-i1')))
  expect(entry).toMatchObject({ answer: false, answerData: 'ab', selectedIndexArray: [0, 1] })
})

test('blanks in the key make no answer wrong that has the right pieces', async () => {
  const { tap } = open(pieces, select)
  for (const name of ['b', 'a', '提交']) await tap(name)
  const kept = () => JSON.parse(String(host.store.get('7_Phonetic-Practice-i1') ?? '[]'))
  await expect.poll(kept).toMatchObject([{ answer: true, answerData: 'ba' }, {}])
})

test('a lost line keeps the answers, and the report follows once they have arrived', async () => {
  const { tap, shows, navigator } = open(select)
  await tap('wrong')
  const { backend } = host
  const { uploadData } = host.replies
  host.replies.uploadData = () => ({ error: { code: 1, message: 'no line' } })
  await tap('完成')
  await shows('上传答案失败，请重试')
  host.backend = path => (path.includes('save') ? new Error('no line') : backend(path, null))
  Object.assign(host.replies, { uploadData })
  await tap('确定')
  await expect.poll(() => sentTo('saveHomeworkAnswer')).toHaveLength(1)
  await shows('上传答案失败，请重试')
  expect(host.store.has('7_Phonetic-Practice-i1')).toBe(true)
  host.backend = backend
  await tap('确定')
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
  expect(host.store.has('7_Phonetic-Practice-i1')).toBe(false)
})

test('a report that the teacher holds back stays closed after handing in', async () => {
  steps = [select]
  const heldBack = new TaskBadDetailsData({ id: 'i1', toPublic: 2, publicTime: '2999-01-01 08:00:00' })
  const { tap, closed, navigator } = showScreen(new PhoneticPracticePage({ item: heldBack }))
  await tap('wrong')
  await tap('完成')
  expect(await closed).toMatchObject({ refreshData: true })
  expect(navigator.current?.settings.name).not.toBe('ReportWebViewPage')
  expect(host.toasts).toContain('要老师公布答案才能查看报告噢')
})

test('what was done is not replaced without a question where its report is held back', async () => {
  steps = [select]
  const times = { toPublic: 2, publicTime: '2999-01-01 08:00:00' }
  const done = new TaskBadDetailsData({ id: 'i1', status: '1', ...times })
  const { tap, shows, closed } = showScreen(new PhoneticPracticePage({ item: done }))
  await shows('将清除你原先的学习记录')
  await tap('取消')
  expect(await closed).toMatchObject({ refreshData: false })
})

test('a single attempt that is sent back while its report is open is done again from there', async () => {
  steps = [select]
  const single = new TaskBadDetailsData({ id: 'i1', status: '0', answerTimes: 2 })
  const { tap, shows, navigator } = showScreen(new PhoneticPracticePage({ item: single }))
  const { backend } = host
  let status = '1'
  host.backend = (path, body) =>
    path.endsWith('getSimpleHomeworkItem') ? { state: 11, data: { id: 'i1', status } } : backend(path, body)
  await tap('wrong')
  await tap('完成')
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
  await tap('重新作答')
  await expect.poll(() => host.toasts).toContain('当前作业不允许重复作答哦~')
  // The teacher has looked at it in the meantime.
  noteReceipt('i1', { isUnsure: true })
  status = '0'
  await tap('重新作答')
  await shows('0/1')
  await tap('wrong')
  await tap('完成')
  await expect.poll(() => sentTo('saveHomeworkAnswer')).toHaveLength(2)
})

test.each([
  ['are not sent again at once', 1],
  ['are not sent again at the next visit', 1],
  ['are given and sent anew once the teacher has sent them back', 2],
])('answers whose receipt was lost %s', async (when, count) => {
  const first = open(select)
  await first.tap('wrong')
  const { backend } = host
  host.replies.getDataByInfoURL = () => ({ data: host.callsOf('uploadData')[0]?.data })
  let isLineGood = false
  host.backend = (path, body) => {
    if (path.includes('getHomeworkAnswer')) return { state: 11, data: { infoUrl: 'https://i.e.com/7/1' } }
    return path.includes('save') && !isLineGood ? new Error('no line') : backend(path, body)
  }
  await first.tap('完成')
  await first.shows('上传答案失败，请重试')
  await first.tap(when.endsWith('at once') ? '确定' : '取消')
  let run = first
  if (when.endsWith('visit')) run = open(select)
  if (count === 2) {
    isLineGood = true
    const sentBack = new TaskBadDetailsData({ id: 'i1', updateAt: '2024-03-05 07:08:09' })
    run = showScreen(new PhoneticPracticePage({ item: sentBack }))
    await run.shows('0/1')
    await run.tap('wrong')
  }
  if (run !== first) await run.tap('完成')
  await expect.poll(() => run.navigator.current?.settings.name).toBe('ReportWebViewPage')
  expect(sentTo('saveHomeworkAnswer')).toHaveLength(count)
  expect(host.store.has('7_Phonetic-Practice-i1')).toBe(false)
})

test('a course gets the words that were read badly first', async () => {
  const result = { refText: 'ship', result: { overall: 40, details: [{ char: 'ship', score: 40 }] } }
  const courseTask = new CourseTaskDetailsItem({ id: 'i1', appCourseId: 'c', flag: 26 })
  keep({ questionId: 'q0', evaluatedResult: result, answer: true, wasteTime: 5 })
  steps = [record]
  const { backend } = host
  host.backend = path => (path.includes('statistics') ? { state: 30 } : backend(path, null))
  const { tap, shows } = showScreen(new PhoneticPracticePage({ courseTask }))
  await tap('完成')
  await shows('数据上传失败，请重试')
  expect(sentTo('saveAnswer')).toEqual([])
  // Else the next try could take them for answers that have arrived.
  expect([...host.store.keys()].filter(key => key.startsWith('sent_answers'))).toEqual([])
  host.backend = backend
  await tap('确定')
  await expect.poll(() => sentTo('appCourseAnswer/saveAnswer')).toHaveLength(1)
})

test('on a phone without room what was read counts all the same', async () => {
  const { Cache } = host.replies
  host.replies.Cache = args => args.cache !== 'set' && Cache?.(args)
  const { tap } = open(record)
  await tap('点击录音')
  await expect.poll(() => host.callsOf('start')).toHaveLength(1)
  const { taskId } = asMap(host.callsOf('start')[0]?.task) ?? {}
  const result = { result: { overall: 86 } }
  await host.call('flutter_evaluate_plugin', 'statusChanged', { taskId, status: 'success', result })
  await tap('继续作答')
  await tap('完成')
  await expect.poll(() => sentTo('saveHomeworkAnswer')[0]?.t).toMatchObject({ score: '86.0' })
})

test('the microphone closes with the screen, and a score that comes later changes nothing', async () => {
  const { tap, navigator } = open(record, select)
  await tap('点击录音')
  await expect.poll(() => host.callsOf('start')).toHaveLength(1)
  const { taskId } = asMap(host.callsOf('start')[0]?.task) ?? {}
  const tell = (status: string) =>
    host.call('flutter_evaluate_plugin', 'statusChanged', { taskId, status, result: word })
  await tell('recording')
  UserData.refreshLoggedUserData(pupil('8'))
  await expect.poll(() => navigator.routes).toHaveLength(1)
  await expect.poll(() => host.callsOf('cancel')).toHaveLength(1)
  await tell('success')
  expect(host.store.has('7_Phonetic-Practice-i1')).toBe(false)
})

const wrong = { ...right, answer: false, selectedOptionId: 'o1' }
const blank = { questionId: 'q1', answer: null }

/** Opens the finished item as the lists do. The pupil had chosen wrong and right. */
function openReport(...kept: object[]) {
  const answers = ['o1', 'o0'].map(choiceId => ({ ext: { choiceList: [{ choiceId }] } }))
  const { backend } = host
  host.backend = (path, body) =>
    path.includes('getHomeworkAnswer') ? { state: 11, data: { infoUrl: 'https://i/1' } } : backend(path, body)
  host.replies.getDataByInfoURL = () => ({ data: JSON.stringify(answers) })
  keep(...kept)
  steps = [select, select]
  const finished = new TaskBadDetailsData({ id: 'i1', status: '1' })
  return showScreen(new PhoneticPracticePage({ item: finished, isReport: true }))
}

test('who had begun once more and left goes on from the report', async () => {
  const { tap, shows, hides, navigator } = openReport({ ...right, questionId: 'q0' }, blank)
  await shows('上次重新作答还没有完成')
  await tap('继续作答')
  await hides('上次重新作答还没有完成')
  await shows('1/2')
  await tap('wrong')
  await tap('完成')
  await expect.poll(() => navigator.current?.settings.name).toBe('ReportWebViewPage')
  expect(sentTo('saveHomeworkAnswer')[0]?.t).toMatchObject({ score: '50.0' })
})

test('answers that had arrived although the phone never heard so are not offered again', async () => {
  const { view } = openReport({ ...wrong, questionId: 'q0' }, { ...right, questionId: 'q1' })
  await expect.poll(() => host.store.has('7_Phonetic-Practice-i1')).toBe(false)
  expect(view.textContent).not.toContain('继续作答')
})

test.each([
  ['do not come', { infoUrl: null }],
  ['are refused', { state: 30, note: '维护中' }],
])('a report whose answers %s says so, and has them after another try', async (_, reply) => {
  const { tap, shows, hides, view } = openReport()
  const { backend } = host
  host.backend = (path, body) =>
    path.includes('getHomeworkAnswer') ? { state: 11, ...reply } : backend(path, body)
  await shows('获取答案失败，请重试')
  host.backend = backend
  await tap('重试')
  await hides('获取答案失败，请重试')
  await expect.poll(() => view.querySelector('[class*=wrong]')).toBeTruthy()
})
