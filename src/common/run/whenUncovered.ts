import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** Resolves as soon as no sheet, dialog or other screen lies over this one, or when it has been left. */
export function whenUncovered({ navigator, route }: BuildContext): Promise<void> {
  return new Promise(resolve => {
    if (!route || route.isCurrent) {
      resolve()
      return
    }
    const stop = navigator.subscribe(() => {
      if (route.isActive && !route.isCurrent) return
      stop()
      resolve()
    })
  })
}
