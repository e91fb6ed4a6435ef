import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { ExpandDubWorksModel } from './models/ExpandDubWorksModel.ts'

/** Publishes or deletes dubs of the pupil, all at once. Answers whether the server has done it. */
export async function changeWorks(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  action: 'batchPublish' | 'batchRemove',
  works: readonly ExpandDubWorksModel[],
): Promise<boolean> {
  const data = { studentId: UserData.loggedUserData?.id, worksIds: works.map(({ id }) => id) }
  const reply = await screen.postTask(
    new VLDioRequestTask({ path: `/apiv2/student/dubWorks/${action}`, data }),
  )
  return reply.isSuccess
}
