import { expect, test } from 'vitest'
import { settings } from '@/common/config/settings.ts'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import { Repository } from './Repository.ts'

test.each([
  ['accepted', { status: 200, body: '{"state":11}' }, true, 0],
  ['refused', { status: 200, body: '{"state":30,"note":"no"}' }, false, 0],
  ['a reply without a state', { status: 200, body: '{}' }, false, 0],
  ['no network', new Error('offline'), false, 1],
])('putting a favourite on: %s', async (_name, reply, taken, toasts) => {
  NetConfig.shared.settings = settings.requests
  const host = new TestHost({ request: () => reply })
  expect(await Repository.collect('1', 'a', 2, 1)).toBe(taken)
  const [request] = host.sent('request').map(Object)
  expect(request.url).toContain('/apiv2/student/userCollection/operate')
  expect(request.body).toMatch(/"studentId":"1","contentId":"a","contentType":2,"operateFlag":1/)
  expect(host.sent('toast')).toHaveLength(toasts)
})
