import type { JsonMap } from '@/platform/json.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { post } from './httpClient.ts'
import { NetConfig } from './NetConfig.ts'
import { VLDioRequestTask } from './VLDioRequestTask.ts'
import type { VLDioResponse } from './VLDioResponse.ts'

function textsOf(headers: JsonMap): Record<string, string> {
  const given = Object.entries(headers).filter(([, value]) => value !== null && value !== undefined)
  return Object.fromEntries(given.map(([name, value]) => [name, String(value)]))
}

/** The one client for the product's back end. Every request is a signed POST; none is sent twice. */
export class DioClient {
  private static headers: Record<string, string> | null = null

  /** Replaces the headers that every later request carries. */
  static changeOptionsHeaders(headers: JsonMap): void {
    DioClient.headers = textsOf(headers)
  }

  static async requestTask(task: VLDioRequestTask): Promise<VLDioResponse> {
    // Only the request that brought the loading layer up takes it away.
    if (task.showLoading && !GlobalLoading.isShowing) task.dismissLoading = GlobalLoading.show()
    try {
      return await post(task, DioClient.headers ?? textsOf({ authToken: NetConfig.shared.config?.sessionId }))
    } finally {
      task.dismissLoading()
    }
  }

  /** Puts a favourite of the pupil on or off. */
  static doPost(data: JsonMap): Promise<VLDioResponse> {
    return DioClient.requestTask(
      new VLDioRequestTask({ path: '/apiv2/student/userCollection/operate', data }),
    )
  }
}
