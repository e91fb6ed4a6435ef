import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { ExpandDubWorksModel } from './models/ExpandDubWorksModel.ts'

/** Publishes or deletes dubs of the pupil, all at once, also of one who leaves. Fails unless the server has done it. */
export async function changeWorks(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  action: 'batchPublish' | 'batchRemove',
  works: readonly ExpandDubWorksModel[],
): Promise<void> {
  const data = { studentId: UserData.loggedUserData?.id, worksIds: works.map(({ id }) => id) }
  const task = new VLDioRequestTask({ path: `/apiv2/student/dubWorks/${action}`, data, outlivesScreen: true })
  await screen.postTask(task, { returnSuccessOnly: true })
}
