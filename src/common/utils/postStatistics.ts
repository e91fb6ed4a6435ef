import type { JsonMap } from '@/platform/json.ts'
import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ResponseData } from '@/plugins/net/response/ResponseData.ts'

/** Answers whether the back end has taken the figures. The pupil sees nothing of it. */
export async function postStatistics(
  data: JsonMap,
  path = '/apiv2/common/statistics/dataCollect',
): Promise<boolean> {
  try {
    const reply = await DioClient.requestTask(
      new VLDioRequestTask({ path, data, hostMode: 2, showLoading: false }),
    )
    return ResponseData.fromJson(reply.data ?? {}).isSuccess
  } catch {
    return false
  }
}
