import { expect, test, vi } from 'vitest'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import { Navigator } from '@/toolkit/Navigator.ts'
import { OrderShareDialog } from './OrderShareDialog.tsx'

vi.mock('@/plugins/base_ui/widgets/showModal.ts', () => ({ showModal: async () => 'send' }))

test('without a payment site nothing is shared, and the pupil hears why', async () => {
  const host = new FakeHost()
  const onWechatShareLaunched = vi.fn()
  NetConfig.shared.config = null
  const context = { navigator: new Navigator(), route: null }
  OrderShareDialog.showOrderShareDialog(context, 'o1', { onWechatShareLaunched })
  const toasts = () => host.callsOf('flutter_vlBaseMC_plugin toast').map(args => JSON.stringify(args))
  await expect.poll(toasts).toEqual([expect.stringContaining('获取支付链接失败，请稍后重试')])
  expect(host.callsOf('velmoStudent.Method nativePath')).toEqual([])
  expect(onWechatShareLaunched).not.toHaveBeenCalled()
})
