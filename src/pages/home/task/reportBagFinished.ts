import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { homeworkContract } from './homeworkContract.ts'

/**
 * Tells the server that the pupil has done the whole bag, and answers whether it knows now. The request outlives
 * the screen, which the pupil may leave at once.
 */
export async function reportBagFinished(bagId: string | null): Promise<boolean> {
  const data = { bagId: bagId ?? '', userId: UserData.loggedUserData?.id ?? '' }
  const path = homeworkContract.finishBag
  const reply = await DioClient.requestTask(
    new VLDioRequestTask({ path, data, showLoading: false, catchError: true }),
  )
  return ResponseData.fromJson(reply.data ?? {}).isSuccess
}
