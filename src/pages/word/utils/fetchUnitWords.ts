import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ExamModuleModelV2 } from '@/pages/exam/model/ExamModuleModelV2.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordUnitModel } from '../model/WordUnitModel.ts'

/** All words that the word module has for a unit, for a screen. Throws when they can't be had. */
export async function fetchUnitWords(
  screen: AppWidgetStateNetRequest,
  { id: pidUnitId, textbookUnitIds }: WordUnitModel,
  moduleId: string | null,
): Promise<WordDetailsModel[]> {
  const task = new VLDioRequestTask({
    path: '/apiv2/student/module/getTextbookSyncByModuleV2',
    data: { moduleId, pidUnitId, textbookUnitIds, userId: UserData.loggedUserData?.id ?? null },
  })
  const { data } = await screen.postTask(task, { returnSuccessOnly: true })
  const modules = Array.isArray(data) ? data.map(each => ExamModuleModelV2.fromJson(each)) : []
  return modules
    .filter(({ isWordModule }) => isWordModule)
    .flatMap(({ wordGroupModuleData }) => wordGroupModuleData ?? [])
    .flatMap(({ wordList }) => wordList ?? [])
}
