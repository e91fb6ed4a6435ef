import type { BuildContext } from '@/toolkit/BuildContext.ts'

/**
 * Resolves once no sheet, dialog or other screen lies over this one or still moves out, or when it has been left. What
 * the pupil has chosen there comes first: it may open the next dialog, or be the way out.
 */
export async function whenUncovered({ navigator, route }: BuildContext): Promise<void> {
  while (route?.isActive && navigator.snapshot.at(-1)?.route !== route) {
    await new Promise<void>(resolve => {
      const stop = navigator.subscribe(() => {
        stop()
        setTimeout(resolve)
      })
    })
  }
}
