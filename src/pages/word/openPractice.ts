import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/**
 * Opens the screen of a practice, over the present one or in its place, and gives what it closes with. The present
 * screen takes no taps until then.
 */
export async function openPractice(
  context: BuildContext,
  load: () => Promise<BaseWidget>,
  { replaces = false } = {},
): Promise<unknown> {
  const { navigator, route } = context
  const release = GlobalLoading.show()
  try {
    const screen = await load()
    if (!route?.isActive) return null
    if (replaces) return navigator.pushAndRemoveUntil(screen.vlPushedRoute, each => each !== route)
    return screen.beingPush(context)
  } catch (error) {
    VLLog.e('openPractice', String(error))
    FlutterVLBaseMCPlugin.shared.toast('加载失败，请稍后重试').catch(() => {})
    return null
  } finally {
    release()
  }
}
