import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { fetchUnitModules } from '@/pages/exam/fetchUnitModules.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordUnitModel } from '../model/WordUnitModel.ts'

/** All words that the word module has for a unit, for a screen. Throws when they can't be had. */
export async function fetchUnitWords(
  screen: AppWidgetStateNetRequest,
  unit: WordUnitModel,
  moduleId: string | null,
): Promise<WordDetailsModel[]> {
  const modules = await fetchUnitModules(screen, unit, moduleId)
  return modules
    .filter(({ isWordModule }) => isWordModule)
    .flatMap(({ wordGroupModuleData }) => wordGroupModuleData ?? [])
    .flatMap(({ wordList }) => wordList ?? [])
}
