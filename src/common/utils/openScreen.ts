import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { loadCode } from './loadCode.ts'

/** Imports a screen and makes it. */
export type LoadScreen = () => Promise<BaseWidget>

/**
 * Opens a screen of another feature, over the present one or in its place, and gives what it closes with. The present
 * screen takes no taps until then.
 */
export async function openScreen(
  context: BuildContext,
  load: LoadScreen,
  { replaces = false } = {},
): Promise<unknown> {
  const { navigator, route } = context
  const pupil = UserContext.shared.userData?.id
  const screen = await loadCode(load)
  // The first screen stays when pupils change places, but what one has chosen there is not for the next.
  if (!screen || !route?.isActive || UserContext.shared.isAnotherThan(pupil)) return null
  if (replaces) return navigator.pushAndRemoveUntil(screen.vlPushedRoute, each => each !== route)
  return screen.beingPush(context)
}
