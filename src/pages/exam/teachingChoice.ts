import { runInTurn } from '@/common/utils/runInTurn.ts'
import { toJsonText } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { TeachingModel } from './model/TeachingModel.ts'

const keyOfPupil = () => `${UserData.loggedUserData?.id ?? ''}_MyTeaching`

async function readAt(key: string): Promise<TeachingModel[]> {
  const stored = await FlutterVLBaseMCPlugin.cacheGet(key, 'list')
  return readList(stored, json => TeachingModel.fromJson(json))
}

/** The teaching aids that the pupil has put on the tab. Fails when the host does, so that nobody takes that for none. */
export const chosenTeachings = (): Promise<TeachingModel[]> => readAt(keyOfPupil())

/** Puts a teaching aid on the pupil's tab, or takes it off. Answers whether the host has kept that. */
export function chooseTeaching(teaching: TeachingModel, isAdded: boolean): Promise<boolean> {
  const key = keyOfPupil()
  return runInTurn(key, async () => {
    const others = (await readAt(key)).filter(({ id }) => id !== teaching.id)
    const value = toJsonText(isAdded ? [...others, teaching] : others)
    const { data } = await FlutterVLBaseMCPlugin.shared.request('Cache', { cache: 'set', key, value })
    return data === true
  })
}
