import { expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { BaseWidgetState } from '@/plugins/base_kit/base/widgets/BaseWidgetState.tsx'
import { LoadedPart } from './LoadedPart.ts'

class Screen extends BaseWidgetState {
  override build() {
    return null
  }
}

test('a load that fails shows no error while a newer one is under way', async () => {
  new FakeHost()
  const failures: (() => void)[] = []
  const fail = () => new Promise<never>((_, reject) => failures.push(() => reject(new Error('no line'))))
  const part = new LoadedPart(new Screen(), fail)
  const [older, newer] = [part.load(), part.load()]
  failures[0]?.()
  expect(await older).toBeNull()
  expect(part.state).toBe('init')
  failures[1]?.()
  expect(await newer).toBeInstanceOf(Error)
  expect(part.state).toBe('error')
})
