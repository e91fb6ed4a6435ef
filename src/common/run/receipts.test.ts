import { expect, test, vi } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'

/** The module as it begins, with what the phone keeps. */
async function begin() {
  vi.resetModules()
  window.velmoModule = undefined
  const { logIn } = await import('@/common/base/fixtures/logIn.ts')
  logIn('7')
  const receipts = await import('./receipts.ts')
  await receipts.recallReceipts()
  return receipts
}

test('an app that ends right after a receipt knows it when it begins again, until the lists of the server do', async () => {
  new FakeHost()
  const { noteReceipt, receiptDelay } = await begin()
  noteReceipt('done')
  noteReceipt('open')
  noteReceipt('open', { isUnsure: true })
  const { isJustHandedIn } = await begin()
  expect([isJustHandedIn('done'), isJustHandedIn('open')]).toEqual([true, false])
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + receiptDelay)
  expect(isJustHandedIn('done')).toBe(false)
})
