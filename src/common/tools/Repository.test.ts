import { expect, test } from 'vitest'
import { settings } from '@/common/config/settings.ts'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import { Repository } from './Repository.ts'

test.each([
  ['accepted', { status: 200, body: '{"state":11}' }, true, null],
  ['refused', { status: 200, body: '{"state":30,"note":"收藏已满"}' }, false, '收藏已满'],
  ['a reply without a state', { status: 200, body: '{}' }, false, '操作失败，请重试'],
  ['no network', new Error('offline'), false, '网络开了小差~'],
])('putting a favourite on: %s', async (_name, reply, taken, told) => {
  NetConfig.shared.settings = settings.requests
  const host = new TestHost({ request: () => reply })
  expect(await Repository.collect('1', 'a', 2, 1)).toBe(taken)
  const [request] = host.sent('request').map(Object)
  expect(request.url).toContain('/apiv2/student/userCollection/operate')
  expect(request.body).toMatch(/"studentId":"1","contentId":"a","contentType":2,"operateFlag":1/)
  expect(host.sent('toast').map(toast => Object(toast).content)).toEqual(told === null ? [] : [told])
})
