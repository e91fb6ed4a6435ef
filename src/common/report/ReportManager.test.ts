import { beforeEach, expect, test } from 'vitest'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { ResponseException } from '@/plugins/net/error/ResponseException.ts'
import { TransportError, type TransportErrorKind } from '@/plugins/net/error/TransportError.ts'
import { ReportManager } from './ReportManager.ts'

let host: FakeHost
let reports: ReportManager

beforeEach(() => {
  host = new FakeHost()
  reports = new ReportManager()
})

const failure = (kind: TransportErrorKind) =>
  new TransportError({ kind, requestOptions: Object({}), message: 'm' })

const codes = () => host.callsOf('velmoStudent.Method reportError').map(({ errorCode }) => errorCode)

test.each<[TransportErrorKind[], string[]]>([
  [['connectTimeout', 'connectTimeout', 'connectTimeout'], ['20000']],
  [['cancel', 'receiveTimeout', 'receiveTimeout'], ['20000']],
  [['other', 'response', 'response', 'cancel', 'other'], ['20900']],
])('of the failed requests %j it reports %j', (kinds, expected) => {
  for (const kind of kinds) reports.handleRequestError('home', failure(kind))
  expect(codes()).toEqual(expected)
})

test('what is no failed request is reported at once, a refusal never', () => {
  reports.handleRequestError('home', new ApiError('30', 'x'))
  reports.handleRequestError('home', new SyntaxError('bad'))
  reports.handleGeneralError('home', '97000', new TypeError('fault'))
  reports.handleGeneralError('home', '97000', null)
  const contents = host.callsOf('velmoStudent.Method reportError').map(({ content }) => content)
  expect(contents).toEqual([
    'Exception:  SyntaxError: bad',
    expect.stringMatching(/^Error: {2}TypeError: fault\n.*ReportManager\.test/s),
    '',
  ])
})

test('an event leaves out empty texts, and no report tells the session', async () => {
  const pagePath = 'https://h5.velmo.example/home?authToken=s1&userId=7'
  reports.reportEvent('home', 'view-report', '', { pagePath, state: '1' })
  expect(host.callsOf('velmoStudent.Method reportEvent')).toEqual([
    {
      moduleKey: 'home',
      eventKey: 'view-report',
      pagePath: 'https://h5.velmo.example/home?authToken=***&userId=7',
      state: '1',
    },
  ])

  const halfReply = new ResponseException(200, '{"state":11,"data":{"sessionId":"s1')
  reports.handleGeneralError('login', '20900', halfReply)
  await VLMethodChannel.shared.reportCrashError(halfReply, String(halfReply))
  const sent = ['reportError', 'reportCrashError'].flatMap(name =>
    host.callsOf(`velmoStudent.Method ${name}`),
  )
  expect(sent).toHaveLength(2)
  expect(JSON.stringify(sent)).not.toContain('s1')
})

test('a page is reported when another one was there before', () => {
  for (const page of [PageName.home, PageName.home, PageName.exercise, PageName.home]) {
    reports.addPagePath(page)
  }
  const paths = host.callsOf('velmoStudent.Method addPagePath').map(({ path }) => path)
  expect(paths).toEqual(['home', 'exercise', 'home'])
})
