import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { loadCode } from './loadCode.ts'

/**
 * Opens a screen of another feature, over the present one or in its place, and gives what it closes with. The present
 * screen takes no taps until then.
 */
export async function openScreen(
  context: BuildContext,
  load: () => Promise<BaseWidget>,
  { replaces = false } = {},
): Promise<unknown> {
  const { navigator, route } = context
  const screen = await loadCode(load)
  if (!screen || !route?.isActive) return null
  if (replaces) return navigator.pushAndRemoveUntil(screen.vlPushedRoute, each => each !== route)
  return screen.beingPush(context)
}
