import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { asMap } from '@/platform/json.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'

type Screen = Pick<AppWidgetStateNetRequest, 'postTask'>

/** 1: the API host, for an entry with the material. 2: the common host, for the material alone. */
type Host = 1 | 2

async function request(
  screen: Screen,
  path: string,
  { hostMode, ...material }: { materialTypeId: string; t: string; hostMode: Host },
) {
  const studentId = UserData.loggedUserData?.id
  const data = { ...material, ...(studentId ? { studentId } : {}) }
  const task = new VLDioRequestTask({ path: `/apiv2/common/material/${path}`, data, hostMode })
  const reply = await screen.postTask(task)
  return reply.isSuccess ? asMap(reply.data) : null
}

/** A film with all that is needed to dub it for an event. Null when the server refuses it. */
export const requestEntryFilm = async (screen: Screen, t: string, hostMode: Host) =>
  ExpandDubVideoMaterialModel.fromJson(
    await request(screen, 'detailDeep', { materialTypeId: 'content.material.video', t, hostMode }),
  )

/** A text with its sentences. Null when the server refuses it. */
export async function requestEntryText(
  screen: Screen,
  t: string,
  hostMode: Host,
): Promise<ReadingData | null> {
  const text = await request(screen, 'detail', { materialTypeId: 'content.material.reading', t, hostMode })
  return text && ReadingData.fromJson(text)
}
