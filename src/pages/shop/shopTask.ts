import type { JsonMap } from '@/platform/json.ts'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'

/** A request to the shop service. */
export function shopTask(
  path: string,
  data: JsonMap,
  { showLoading = false, ...options }: { showLoading?: boolean; outlivesScreen?: boolean } = {},
): VLDioRequestTask {
  const shopHost = NetConfig.shared.config?.appHost.otherHosts.shopHost ?? null
  return new VLDioRequestTask({ path, data, shopHost, showLoading, ...options })
}
