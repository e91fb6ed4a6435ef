import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { SceneTypeEnum } from '@/pages/enum/SceneTypeEnum.ts'
import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { chooseWordUnit } from '@/pages/word/books/chooseWordUnit.ts'
import { WordBookCache } from '@/pages/word/model/WordBookCache.ts'
import { WordPracticePage } from '@/pages/word/WordPracticePage.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** Whether the pupil has chosen a book and a unit. */
async function getWordUnit(): Promise<boolean> {
  await WordBookCache.readCache()
  return WordBookCache.currentBook !== null && WordBookCache.currentUnit !== null
}

/** Leads to the practice of the words that the pupil has chosen, and first to the choice when there is none. */
export async function openWordModule(context: BuildContext, module: ExamModuleModel): Promise<void> {
  const { id, name, lockStatus } = module
  const isReady = (await getWordUnit()) || ((await chooseWordUnit(context, id)) && (await getWordUnit()))
  if (!isReady || !context.route?.isActive) return
  const page = new WordPracticePage(ModuleKey.wordPracticeNew, SceneTypeEnum.wordPractice, {
    title: name ?? '',
    moduleId: id,
    lockStatus: lockStatus ?? 0,
    showSelfCheck: true,
  })
  void page.beingPush(context)
}
