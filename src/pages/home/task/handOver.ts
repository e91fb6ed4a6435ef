import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** The host runs what the module has no screen for. A host that can't is too old. */
export async function handOver(
  context: BuildContext,
  call: Promise<VLMethodChannelResult>,
  what: '作业' | '考试',
): Promise<void> {
  const { error } = await call
  if (!error || !context.route?.isActive) return
  MessageDialog.showMessageDialog(context, `当前版本暂不支持该${what}，请更新后再试`, { dialogStyle: 'one' })
}
