import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { UserData } from '@/publicModel/UserData.ts'

interface Collectable {
  collectFlag: boolean | null
  collect(userId: string, wanted: boolean): Promise<boolean>
}

export interface CollectableOfPage {
  page: AppWidgetStateNetRequest
  /** What the page was opened with. Its opener shows the same. */
  given: Collectable
  /** What the page shows now. A refresh may bring another one at any time. */
  shown: () => Collectable
}

/**
 * Puts what a page shows among the pupil's favourites, or takes it away. Answers whether it is there now, and null when
 * nothing has changed.
 */
export async function switchCollected({ page, given, shown }: CollectableOfPage): Promise<boolean | null> {
  const pupil = UserData.loggedUserData
  if (page.isNotLoggedInAndShowMessage(page.context) || !pupil) return null
  const before = shown()
  const wanted = !before.collectFlag
  if (!(await before.collect(pupil.id, wanted))) return null
  page.setState(() => {
    given.collectFlag = wanted
    shown().collectFlag = wanted
  })
  return wanted
}
