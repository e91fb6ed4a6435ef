import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { asMap } from '@/platform/json.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'

type Screen = Pick<AppWidgetStateNetRequest, 'postTask'>

async function request(screen: Screen, path: string, materialTypeId: string, materialId: string) {
  const studentId = UserData.loggedUserData?.id
  const data = { materialTypeId, t: materialId, ...(studentId ? { studentId } : {}) }
  const reply = await screen.postTask(new VLDioRequestTask({ path: `/apiv2/common/material/${path}`, data }))
  return reply.isSuccess ? asMap(reply.data) : null
}

/** A film with all that is needed to dub it for an event. Null when the server refuses it. */
export const requestEntryFilm = async (screen: Screen, materialId: string) =>
  ExpandDubVideoMaterialModel.fromJson(
    await request(screen, 'detailDeep', 'content.material.video', materialId),
  )

/** A text with its sentences. Null when the server refuses it. */
export async function requestEntryText(screen: Screen, materialId: string): Promise<ReadingData | null> {
  const text = await request(screen, 'detail', 'content.material.reading', materialId)
  return text && ReadingData.fromJson(text)
}
