import { expect, test } from 'vitest'
import { TestHost } from '@/platform/fixtures/TestHost.ts'
import { AppContext } from './AppContext.ts'
import { maskSecrets } from './maskSecrets.ts'
import { UserContext } from './UserContext.ts'

const later = () => new Promise(resolve => setTimeout(resolve))

test.each([
  ['{"a":[{"authToken":"t","passWord":null}]}', '{"a":[{"authToken":"***","passWord":null}]}'],
  ['https://h/x?a=1&authToken=t%20t&b=2#c', 'https://h/x?a=1&authToken=***&b=2#c'],
  ['https://h/x?url=https%3A%2F%2Fh%3FauthToken%3Dt', 'https://h/x?url=https%3A%2F%2Fh%3FauthToken%3D***'],
  ['{"user":"{\\"sessionId\\":\\"s\\"}"}', '{"user":"{\\"sessionId\\":\\"***\\"}"}'],
  ['half a reply: {"data":{"sessionId":"s', 'half a reply: {"data":{"sessionId":"***"'],
  ['reply: {"password": "a\\"b", "id": 1}', 'reply: {"password": "***", "id": 1}'],
  ['{"passWord":"a\\\\","sessionId":"s"}', '{"passWord":"***","sessionId":"***"}'],
  ['a text, no secret', 'a text, no secret'],
])('%j is logged as %j', (value, masked) => {
  expect(maskSecrets(value)).toEqual(masked)
})

test('a page that logs a long row of backslashes does not hold the module up', () => {
  const line = '\\'.repeat(1_000_000)
  expect(maskSecrets(line)).toBe(line)
})

test('takes the host data as far as it has the right types, and logs it without the token', async () => {
  const host = new TestHost()
  const context = new AppContext()
  context.refreshContextByData('{"host":"h1","requestPublicHeaders":{"authToken":"secret"}}')
  context.refreshContextByData({ host: 5, requestPublicHeaders: null })
  context.refreshContextByData({ host: 'h2', requestPublicHeaders: [] })
  context.refreshContextByData('null')
  context.refreshContextByData(null)
  expect(context.host).toBe('h2')
  expect(context.requestPublicHeaders).toEqual({ authToken: 'secret' })
  await later()
  const logs = host.sent('SendLog').map(record => String(Object(record).log))
  expect(logs.filter(log => log.includes('error: '))).toHaveLength(2)
  expect(logs.at(-1)).toBe('AppContext.getUserDate.return: null')
  expect(logs.join()).not.toContain('secret')
  expect(String(new AppContext())).toBe('{\n"host": "null",\n"requestPublicHeaders": null\n}')
})

test('tells of another user after the change, and not of the same one', async () => {
  const users = new UserContext()
  const user = (id: string) => ({ id, sessionId: null, toString: () => id })
  const seen: unknown[] = []
  users.onUserDataChanged.subscribe(each => seen.push(each?.id ?? null))
  users.userData = user('1')
  expect(seen).toEqual([])
  users.userData = user('1')
  users.userData = null
  users.userData = null
  users.sendUserDataChange(user('2'))
  await later()
  expect(seen).toEqual(['1', null, '2'])
  expect(users.userData).toBeNull()
})
