import type { ModuleMethod } from '@/platform/hostContract.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

/** Answers the host's calls: most are events for whoever listens. */
export const hostEvents =
  (
    canPop: () => boolean,
  ): ((method: ModuleMethod<'velmoStudent.Method'>, args: unknown) => Promise<number | null>) =>
  async (method, args) => {
    VLLog.d('VLMethodChannel', `收到消息:${method}`)
    if (method === 'check_route_stack') return canPop() ? 2 : 1
    // No event comes before the first screen, which so need not wait for all this.
    const { hostEventActions } = await import('./hostEventActions.ts')
    await hostEventActions[method]?.(args)
    return null
  }
