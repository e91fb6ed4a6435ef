import { openScreen } from '@/common/utils/openScreen.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { LoadScreen } from './task/exercises.ts'

/** Opens a screen of another feature, and gives what it closes with. */
export function openDestination(context: BuildContext, load: LoadScreen | undefined): Promise<unknown> {
  if (load) return openScreen(context, load)
  MessageDialog.showMessageDialog(context, '当前版本暂不支持该功能，请更新后再试', { dialogStyle: 'one' })
  return Promise.resolve(null)
}
