import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { type WordRun, wordModes } from './wordModes.ts'

/**
 * Opens a practice, over the present screen or in its place, and gives what it closes with. The present screen takes
 * no taps until then.
 */
export async function openWordRun(
  context: BuildContext,
  run: WordRun,
  { replaces = false } = {},
): Promise<unknown> {
  const { navigator, route } = context
  const release = GlobalLoading.show()
  try {
    const screen = await wordModes.get(run.type)?.(run)
    if (!route?.isActive) return null
    if (screen && replaces) return navigator.pushAndRemoveUntil(screen.vlPushedRoute, each => each !== route)
    if (replaces) navigator.removeRoute(route)
    return screen?.beingPush(context) ?? null
  } catch (error) {
    VLLog.e('openWordRun', String(error))
    FlutterVLBaseMCPlugin.shared.toast('加载失败，请稍后重试').catch(() => {})
    return null
  } finally {
    release()
  }
}
