import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { openVipListPage } from '@/pages/shop/openVipListPage.ts'
import { readAssistant } from '@/pages/shop/readAssistant.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

async function callService() {
  if (await VLMethodChannel.shared.callCustomerService()) return
  void FlutterVLBaseMCPlugin.shared.toast('手机号码为空')
}

/** Names whom a pupil can ask about homework that their study card does not open. */
export async function showLockedItem(context: BuildContext): Promise<void> {
  if (await readAssistant()) {
    VipUtils.noPermission(context)
    return
  }
  if (!context.route?.isActive) return
  MessageDialog.showMessageDialog(context, '你没有查看该模块的权限，暂时无法使用此功能（内容）哦~', {
    cancelText: '联系客服',
    cancelCallback: () => void callService(),
    confirmCallback: () => void openVipListPage(context),
  })
}
