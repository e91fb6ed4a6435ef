import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { SearchWordModel } from './SearchWordModel.ts'
import { WordDialog } from './WordDialog.tsx'

test('a report that nobody can read, and an engine that is not ready for a moment, leave the word to be read again', async () => {
  const host = new SpeechHost()
  logIn('7')
  const word = SearchWordModel.fromJson({ id: 'a', name: 'kite' })
  const { tap, shows, hides } = showScreen(new WordDialog(ModuleKey.dubDialog, word))
  await tap('点击录音')
  await expect.poll(() => host.callsOf('start')).toHaveLength(1)
  const { engineType } = host.callsOf('initSDK')[0] ?? {}
  const params = { engineReady: false }
  await host.call('flutter_evaluate_plugin', 'updateEngineParams', { engineType, params })
  await host.score({ overall: 'good' })
  await shows('评测失败，请重试')
  await shows('单词详情')
  await tap('我知道了')
  // The controls take one tap a second.
  await new Promise(resolve => setTimeout(resolve, 1000))
  await tap('点击录音')
  await host.score({ overall: 86, details: [{ charType: 0, phone: [{ char: 'k', score: 86 }] }] })
  await shows('86')
  await hides('开始录音失败')
})

test('the microphone closes before the details of the word can be heard', async () => {
  const host = new SpeechHost()
  logIn('7')
  const word = SearchWordModel.fromJson({ id: 'a', name: 'kite' })
  const { tap } = showScreen(new WordDialog(ModuleKey.dubDialog, word))
  await tap('点击录音')
  await expect.poll(() => host.callsOf('start')).toHaveLength(1)
  await tap('单词详情')
  await expect.poll(() => host.callsOf('cancel')).toHaveLength(1)
})
