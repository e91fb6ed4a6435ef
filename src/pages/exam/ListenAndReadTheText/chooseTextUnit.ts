import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { ListenAndReadTheText_PickBookPage } from './ListenAndReadTheText_PickBookPage.tsx'
import { ListenAndReadTheText_PickBookUnitPage } from './ListenAndReadTheText_PickBookUnitPage.tsx'
import type { ListenAndReadTheText_BookModel } from './models/ListenAndReadTheText_BookModel.ts'
import { ListenAndReadTheText_PickBookUnitCache } from './models/ListenAndReadTheText_PickBookUnitCache.ts'

/**
 * Lets the pupil choose the unit whose texts are practised: another one than before, or, without an earlier choice, a
 * book first. Null when the pupil has left without one.
 */
export async function chooseTextUnit(
  context: BuildContext,
  moduleId: string | null,
  before: ListenAndReadTheText_PickBookUnitCache | null = null,
): Promise<ListenAndReadTheText_PickBookUnitCache | null> {
  const options = { fromSelectBook: !before, currentId: before?.unit.id ?? null }
  const unitsOf = (book: ListenAndReadTheText_BookModel) =>
    new ListenAndReadTheText_PickBookUnitPage(book, moduleId, options)
  const page = before ? unitsOf(before.book) : new ListenAndReadTheText_PickBookPage(unitsOf)
  const choice = await page.beingPush(context)
  return choice instanceof ListenAndReadTheText_PickBookUnitCache ? choice : null
}
