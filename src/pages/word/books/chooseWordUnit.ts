import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { WordBookCache } from '../model/WordBookCache.ts'
import type { WordBookModelV2 } from '../model/WordBookModelV2.ts'
import { WordUnitModel } from '../model/WordUnitModel.ts'
import { WordSelectBookPage } from '../WordSelectBookPage.tsx'
import { WordUnitPage } from '../WordUnitPage.tsx'

/**
 * Lets the pupil choose the unit whose words are practised, out of the given book or after a book. The choice is then
 * in `WordBookCache`. Null when the pupil has left without one.
 */
export async function chooseWordUnit(
  context: BuildContext,
  moduleId: string | null,
  book: WordBookModelV2 | null = null,
): Promise<WordUnitModel | null> {
  const options = { fromSelectBook: !book, currentId: WordBookCache.currentUnit?.id ?? null }
  const unitsOf = (chosen: WordBookModelV2) => new WordUnitPage(chosen, moduleId, options)
  const unit = await (book ? unitsOf(book) : new WordSelectBookPage(unitsOf)).beingPush(context)
  return unit instanceof WordUnitModel ? unit : null
}
