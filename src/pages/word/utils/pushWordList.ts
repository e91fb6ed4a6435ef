import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { WordExamType } from '@/pages/enum/WordExamType.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { isKnownFailure } from '@/plugins/net/error/isKnownFailure.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordUnitModel } from '../model/WordUnitModel.ts'

export interface WordSource {
  /** Without one, the words come from the pupil's own book of strange words. */
  wordUnit?: WordUnitModel | null | undefined
  moduleId?: string | null | undefined
}

/** The request for the words of one free practice. */
export function wordListRequest(
  type: string | number,
  { wordUnit, moduleId = null }: WordSource,
): VLDioRequestTask {
  const wanted = { studentId: UserData.loggedUserData?.id ?? '', type }
  if (!wordUnit) {
    return new VLDioRequestTask({ path: '/apiv2/student/strangeWord/pushWordListByType', data: wanted })
  }
  const { id: pidUnitId, textbookUnitIds } = wordUnit
  return new VLDioRequestTask({
    path: '/apiv2/student/word/pushWordList',
    data: { ...wanted, pidUnitId, textbookUnitIds, moduleId },
  })
}

/** The words of a free practice. One that cannot be read is left out; null for what is no list. */
export const wordsOfPractice = (data: unknown): WordDetailsModel[] | null =>
  Array.isArray(data) ? readList(data, json => WordDetailsModel.fromJson(json)) : null

/** Fetches the words of another practice for a screen. Null when there are none, which the pupil is told. */
export async function pushWordList(
  screen: AppWidgetStateNetRequest,
  type: WordExamType,
  source: WordSource,
): Promise<readonly WordDetailsModel[] | null> {
  try {
    const request = wordListRequest(type.stringValue, source)
    const { data } = await screen.postTask(request, { returnSuccessOnly: true })
    if (!screen.mounted) return null
    const words = wordsOfPractice(data)
    if (words?.length) return words
    screen.toast('获取单词失败，请重试')
  } catch (error) {
    if (screen.mounted && !isKnownFailure(error)) screen.toast('网络开了小差~')
  }
  return null
}
