import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** How the server is asked about an entry: the answer also tells what the pupil has to do with it. */
export function questionAbout(activityWorksId: string): JsonMap {
  const userId = UserData.loggedUserData?.id
  return { activityWorksId, ...(VLString.isNotEmpty(userId) ? { userId } : {}) }
}

/** The likes and the place of an entry, and which entry with its material is the pupil's own. */
export async function requestWorksStat(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  activityWorksId: string,
): Promise<JsonMap | null> {
  const path = '/apiv2/student/activityWorks/getWorksStatById'
  const task = new VLDioRequestTask({ path, data: questionAbout(activityWorksId) })
  return asMap((await screen.postTask(task, { returnSuccessOnly: true })).data)
}
