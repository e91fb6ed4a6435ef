import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** For a pupil who has tried again in vain. */
export function showReloadDialog(context: BuildContext, onReload: () => void): void {
  const text = '抱歉！重新加载失败，请检查网络连接情况后重试。若重试失败，请联系客服进行处理。'
  MessageDialog.showMessageDialog(context, text, {
    cancelText: '联系客服',
    cancelCallback: () => void VLMethodChannel.shared.callCustomerService(),
    confirmText: '重新加载',
    confirmButtonStyle: 'warning',
    confirmCallback: onReload,
  })
}
