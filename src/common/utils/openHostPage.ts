import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import type { NativePage } from '@/platform/hostContract.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** Opens a page of the host, or says why it does not open. */
export async function openHostPage(context: BuildContext, page: NativePage): Promise<void> {
  const { error } = await VLMethodChannel.shared.nativePage(page)
  if (error && context.route?.isActive) MessageDialog.showMessageDialog(context, error.detailMessage)
}
