import type { ReactNode } from 'react'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { ModalRoute, type ModalRouteOptions } from '@/toolkit/Route.ts'
import { isSeen, whenSeen } from '@/toolkit/seen.ts'

/** Closes what was opened. Only the first call counts. */
export type CloseModal<T> = (result?: T | null) => void

interface ModalOptions extends ModalRouteOptions {
  /** A sheet slides up from the bottom, a dialog stands in the middle. */
  motion?: ModalRoute['motion']
  /** Whether the system's back button closes it. */
  onWillPop?: boolean
}

/**
 * Opens a sheet or a dialog over the screen. Gives the result with which its content closes it, null when it was
 * left. What concerns a screen that is covered waits for the way back, and goes with the screen or its pupil.
 */
export function showModal<T = void>(
  context: BuildContext,
  content: (close: CloseModal<T>) => ReactNode,
  { motion = 'sheet', onWillPop = true, ...options }: ModalOptions = {},
): Promise<T | null> {
  const { navigator } = context
  const close: CloseModal<T> = result => navigator.removeRoute(route, result)
  const route = new ModalRoute<T>(() => content(close), motion, options)
  if (!onWillPop) route.addGuard(() => false)
  if (isSeen(context)) return navigator.push(route)
  const pupil = UserContext.shared.userData?.id
  return whenSeen(context).then(isHere =>
    isHere && !UserContext.shared.isAnotherThan(pupil) ? navigator.push(route) : null,
  )
}
