import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExpandDubVideoMaterialModel } from './models/ExpandDubVideoMaterialModel.ts'

/** Asks for all that is needed to dub a material. Null when the server refuses it, and a failure of the network fails. */
export async function requestMaterial(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  materialId: string,
  { showLoading = true } = {},
): Promise<ExpandDubVideoMaterialModel | null> {
  const studentId = UserData.loggedUserData?.id
  const data = { materialId, ...(studentId ? { studentId } : {}) }
  const path = '/apiv2/student/dub/getBaseExerciseDetailForApp'
  const reply = await screen.postTask(new VLDioRequestTask({ path, data, showLoading }))
  return reply.isSuccess ? ExpandDubVideoMaterialModel.fromJson(reply.data) : null
}
