import type { ModuleMethod } from '@/platform/hostContract.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

/** In ms. */
const pause = 2000

/** No event may get lost: a pupil who has logged in would go on in the name of the one before. */
async function loadActions() {
  for (;;) {
    try {
      return (await import('./hostEventActions.ts')).hostEventActions
    } catch {
      await new Promise(resolve => setTimeout(resolve, pause))
    }
  }
}

/** One for all events, which so keep their order. */
let actions: ReturnType<typeof loadActions> | undefined

/** Answers the host's calls: most are events for whoever listens. */
export const hostEvents =
  (
    canPop: () => boolean,
  ): ((method: ModuleMethod<'velmoStudent.Method'>, args: unknown) => Promise<number | null>) =>
  async (method, args) => {
    VLLog.d('VLMethodChannel', `收到消息:${method}`)
    if (method === 'check_route_stack') return canPop() ? 2 : 1
    // No event comes before the first screen, which so need not wait for all this.
    actions ??= loadActions()
    await (await actions)[method]?.(args)
    return null
  }
