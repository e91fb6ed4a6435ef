import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { asMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'

/** What can be dubbed or read for an event. Each knows the entry that the pupil has made with it. */
export async function requestMaterials(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  eventId: string | null,
  userId: string | null,
): Promise<{ dubs: ExpandDubVideoMaterialModel[]; readings: ReadingData[] }> {
  const data = { id: eventId, userId }
  const path = '/apiv2/student/activity/materialList'
  const reply = await screen.postTask(new VLDioRequestTask({ path, data, showLoading: false }), {
    returnSuccessOnly: true,
  })
  const lists = asMap(reply.data)
  if (!lists) throw new TypeError('The materials are no map')
  const dubs = readList(lists.videoData, json => ExpandDubVideoMaterialModel.fromJson(json))
  const readings = readList(lists.readingData, json => ReadingData.fromJson(json))
  return { dubs, readings: readings.filter(({ id }) => id !== null) }
}
