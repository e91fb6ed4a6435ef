import { beforeEach, expect, test, vi } from 'vitest'
import { settings } from '@/common/config/settings.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { integer, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { PageRoute } from '@/toolkit/Route.ts'
import { LockStatusAndFreeControl } from './LockStatusAndFreeControl.ts'
import { VipUtils } from './VipUtils.tsx'

class Module extends LockStatusAndFreeControl(jsonRecord({ lockStatus: integer })) {}

const card = (expireStatus?: boolean) =>
  StudyVoucherModel.fromJson({ id: 'c', voucherCode: 'v', productType: 1, expireStatus })

const pupil = (lastVoucher: StudyVoucherModel | null, id = '1001') =>
  new UserData({ id, loginAccount: 'anna', lastVoucher, hasNoCard: !lastVoucher })

const people = {
  nobody: null,
  visitor: pupil(null, settings.visitorAccount.id),
  reviewer: pupil(null, settings.reviewAccountIds[0]),
  'no card': pupil(null),
  'card not known yet': new UserData({ id: '1001', loginAccount: 'anna' }),
  expired: pupil(card(true)),
  'card without a status': pupil(card()),
  valid: pupil(card(false)),
}

/** What each dialog says, without and with a teaching assistant. */
const dialogs = {
  'log in': ['您现在是游客身份，请登录后再使用此功能。', '您现在是游客身份，请登录后再使用此功能。'],
  'no card': [
    '你还没有开通学习卡，暂时无法使用此功能（内容）哦~',
    '你还没有开通学习卡，暂时无法使用此功能（内容）哦~请及时联系助教老师为你开通。',
  ],
  expired: [
    '你的学习卡已过期，暂时无法使用此功能（内容）哦~请及时续期。',
    '你的学习卡已过期，暂时无法使用此功能（内容）哦~请及时联系助教老师进行续期。',
  ],
  'not included': [
    '你没有查看该模块的权限，暂时无法使用此功能（内容）哦~',
    '同学你好，你没有查看该模块的权限，暂时无法完成练习，可选择以下方式进行添加哦~',
  ],
}

const assistants = { none: null, known: { assistantName: '李老师', assistantPhone: '138' } }
const confirmTexts: Record<string, string> = { 'no card': '自己去开通', expired: '自己去续期' }

const shown = vi.spyOn(MessageDialog, 'showMessageDialog').mockImplementation(() => {})
let host: FakeHost
let context: BuildContext

beforeEach(() => {
  host = new FakeHost()
  const navigator = new Navigator()
  const route = new PageRoute(() => null)
  void navigator.push(route)
  context = { navigator, route }
})

/** Which dialog the gate has shown; "-" for none. */
async function told(gate: () => boolean): Promise<string> {
  shown.mockClear()
  const stopped = gate()
  // The host answers in turn, so whoever asked it before has their answer.
  await FlutterVLBaseMCPlugin.cacheGet('anything')
  await Promise.resolve()
  expect(shown).toHaveBeenCalledTimes(stopped ? 1 : 0)
  const message = shown.mock.calls[0]?.[1]
  return Object.entries(dialogs).find(([, texts]) => texts.includes(message ?? ''))?.[0] ?? '-'
}

test.each<
  [who: keyof typeof people, lockStatus: number | null, V1: string, V2: string, V1: string, V2: string]
>([
  ['nobody', 0, 'logOut', 'logOut', 'log in', 'log in'],
  ['nobody', 1, 'logOut', 'logOut', 'log in', 'log in'],
  ['visitor', 0, 'voucherEmpty', 'notLocked', '-', '-'],
  ['visitor', 1, 'voucherEmpty', 'voucherEmpty', '-', '-'],
  ['reviewer', 1, 'voucherEmpty', 'voucherEmpty', '-', '-'],
  ['no card', 0, 'voucherEmpty', 'notLocked', 'no card', '-'],
  ['no card', 1, 'voucherEmpty', 'voucherEmpty', 'no card', 'no card'],
  ['no card', null, 'voucherEmpty', 'voucherEmpty', 'no card', '-'],
  ['card not known yet', 0, 'notLocked', 'notLocked', '-', '-'],
  ['card not known yet', 1, 'locked', 'locked', 'not included', 'not included'],
  ['expired', 0, 'voucherExpired', 'notLocked', 'expired', '-'],
  ['expired', 1, 'voucherExpired', 'voucherExpired', 'expired', 'expired'],
  ['card without a status', 1, 'voucherExpired', 'voucherExpired', 'expired', 'expired'],
  ['valid', 0, 'notLocked', 'notLocked', '-', '-'],
  ['valid', 1, 'locked', 'locked', 'not included', 'not included'],
  ['valid', null, 'notLocked', 'locked', '-', '-'],
])('%s at a module with the lock %s', async (who, lockStatus, type, typeV2, gate, gateV2) => {
  UserContext.shared.userData = people[who]
  const module = Module.fromJson({ lockStatus })
  expect([module.lockControlType().name, module.lockControlTypeV2().name]).toEqual([type, typeV2])
  expect(await told(() => module.limitedByLockControlType(context))).toBe(gate)
  expect(await told(() => module.limitedByLockControlTypeV2(context))).toBe(gateV2)
})

test.each<[who: keyof typeof people, dialog: keyof typeof dialogs | '-']>([
  ['nobody', 'no card'],
  ['visitor', '-'],
  ['reviewer', '-'],
  ['no card', 'no card'],
  ['card not known yet', '-'],
  ['expired', 'expired'],
  ['card without a status', 'expired'],
  ['valid', '-'],
])('%s at a feature for members', async (who, dialog) => {
  const user = people[who]
  UserContext.shared.userData = user
  for (const [index, assistant] of Object.values(assistants).entries()) {
    host.store.set('assistantInfo', assistant)
    const confirm = vi.fn()
    expect(await told(() => VipUtils.vipExpire(context, user?.lastVoucher ?? null, confirm))).toBe(dialog)
    if (dialog === '-') continue
    const [, message, options] = shown.mock.calls[0] ?? []
    expect(message).toBe(dialogs[dialog][index])
    expect(options?.confirmText).toBe(assistant ? confirmTexts[dialog] : undefined)
    options?.confirmCallback?.()
    expect(confirm).toHaveBeenCalledOnce()
  }
})

test.each([
  [{ assistantName: '', assistantPhone: '138' }, 0],
  [{ assistantName: '李老师' }, 0],
  [{ assistantName: 5 }, 0],
  [{ ...assistants.known, studentId: 'another pupil' }, 0],
  [assistants.known, 1],
])('an assistant like %j', async (assistant, text) => {
  UserContext.shared.userData = people.visitor
  host.store.set('assistantInfo', assistant)
  const gate = () => {
    VipUtils.noPermission(context)
    return true
  }
  expect(await told(gate)).toBe('not included')
  expect(shown.mock.calls[0]?.[1]).toBe(dialogs['not included'][text])
})

test('a second tap on what is locked opens no second dialog', async () => {
  const tapTwice = () => {
    VipUtils.noPermission(context)
    VipUtils.noPermission(context)
    return true
  }
  expect(await told(tapTwice)).toBe('not included')
  expect(await told(tapTwice)).toBe('not included')
})

test('a dialog does not follow a pupil who has left the screen', async () => {
  UserContext.shared.userData = people['no card']
  shown.mockClear()
  expect(VipUtils.vipExpire(context, null, () => {})).toBe(true)
  context.navigator.pop()
  await FlutterVLBaseMCPlugin.cacheGet('anything')
  expect(shown).not.toHaveBeenCalled()
})

test('a pupil with a renewed card whose record does not know of it yet sees the card', async () => {
  UserContext.shared.userData = people.valid
  VipUtils.explainLock(context)
  await expect.poll(() => context.navigator.currentPage?.settings.name).toBe('VipListPage')
})
