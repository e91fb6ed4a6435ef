import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import { SpeechHost } from './fixtures/SpeechHost.ts'
import { readyEngine } from './readyEngine.ts'

test('an engine knows the pupil who reads', async () => {
  const host = new SpeechHost()
  const screen = { mounted: true, printLog() {} }
  for (const id of ['1', '1', '2']) {
    logIn(id)
    expect(await readyEngine(screen, OralType.word, ModuleKey.home)).toBe(true)
  }
  expect(host.callsOf('initSDK')).toMatchObject([{ param: { userId: '1' } }, { param: { userId: '2' } }])
})
