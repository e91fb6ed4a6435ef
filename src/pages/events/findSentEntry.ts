import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { asMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { EventsWorksModel } from './models/EventsWorksModel.ts'

/** The pupil's newest entry with the document, which a lost reply has not told of. Fails when the server does not say. */
export async function findSentEntry(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  worksActivityId: string | null,
  infoUrl: string,
): Promise<EventsWorksModel | null> {
  const { id: userId, clazzId } = UserData.loggedUserData ?? {}
  const data = {
    studentId: userId,
    realName: '',
    sortColumn: 'publish',
    worksActivityId,
    userId,
    clazzId,
    page: 1,
    pageSize: 10,
  }
  const path = '/apiv2/student/activityWorks/search'
  const reply = await screen.postTask(new VLDioRequestTask({ path, data, showLoading: false }), {
    returnSuccessOnly: true,
  })
  const works = readList(asMap(reply.data)?.pageContents, json => EventsWorksModel.fromJson(json))
  return works.find(work => work.infoUrl === infoUrl) ?? null
}
