import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ExamModuleModelV2 } from './model/ExamModuleModelV2.ts'

interface UnitOfBook {
  id: string | null
  textbookUnitIds: readonly string[]
}

/** What a module has for a unit of a textbook, for a screen. Throws when that can't be had. */
export async function fetchUnitModules(
  screen: AppWidgetStateNetRequest,
  { id: pidUnitId, textbookUnitIds }: UnitOfBook,
  moduleId: string | null,
  { showLoading = true } = {},
): Promise<ExamModuleModelV2[]> {
  const task = new VLDioRequestTask({
    path: '/apiv2/student/module/getTextbookSyncByModuleV2',
    data: { moduleId, pidUnitId, textbookUnitIds, userId: UserData.loggedUserData?.id ?? null },
    showLoading,
  })
  const { data } = await screen.postTask(task, { returnSuccessOnly: true })
  return readList(data, json => ExamModuleModelV2.fromJson(json))
}
