import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** A second tap must not open the host's page twice; a host that does not answer must not lock the screen. */
const patience = 3000

/** What the host says to a call that opens one of its pages. */
export async function whileHostOpens(call: Promise<VLMethodChannelResult>): Promise<VLMethodChannelResult> {
  const release = GlobalLoading.show()
  const timer = setTimeout(release, patience)
  const result = await call
  clearTimeout(timer)
  release()
  return result
}

/** The host runs what the module has no screen for. A host that can't is too old. */
export async function handOver(
  context: BuildContext,
  call: Promise<VLMethodChannelResult>,
  what: '作业' | '考试',
): Promise<void> {
  const { error } = await whileHostOpens(call)
  if (!error || !context.route?.isActive) return
  MessageDialog.showMessageDialog(context, `当前版本暂不支持该${what}，请更新后再试`, { dialogStyle: 'one' })
}
