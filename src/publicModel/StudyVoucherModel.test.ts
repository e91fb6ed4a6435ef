import { expect, test } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { StudyVoucherModel } from './StudyVoucherModel.ts'

const json = { id: 'c1', voucherCode: 'v1', productType: 1 }

test.each([
  [{}, true],
  [{ id: '' }, false],
  [{ voucherCode: 'null' }, false],
  [{ productType: '1' }, false],
  [{ expireStatus: 'false' }, true],
])('a card with %j', (change, isCard) => {
  expect(StudyVoucherModel.fromJson({ ...json, ...change }) !== null).toBe(isCard)
})

test('a card ends on a day, whichever way its time is written', () => {
  const dayOf = (vipExpireDate?: string) =>
    StudyVoucherModel.fromJson({ ...json, vipExpireDate })?.vipExpireDateOnlyDate
  expect(dayOf('2026-01-31T10:00:00')).toBe('2026-01-31')
  expect(dayOf('2026-01-31 10:00:00')).toBe('2026-01-31')
  expect(dayOf()).toBe('')
})

test('the host keeps a card with its notice until there is none', async () => {
  const host = new FakeHost()
  const notice = { title: '通知', content: '请勿重复购买', level: 2 }
  const voucher = StudyVoucherModel.fromJson({ ...json, voucherStatus: [3], schoolNotice: notice })
  await StudyVoucherModel.updateCache({ voucher })
  expect((await StudyVoucherModel.readCache())?.toJson()).toEqual(voucher?.toJson())
  expect(host.store.get('LastStudyVoucher')).toMatchObject({ voucherStatus: [3], schoolNotice: notice })
  await StudyVoucherModel.updateCache()
  expect(await StudyVoucherModel.readCache()).toBeNull()
})
