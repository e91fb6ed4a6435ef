import { openScreen } from '@/common/utils/openScreen.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** Opens the pupil's study cards, where every locked feature leads. */
export async function openVipListPage(context: BuildContext): Promise<void> {
  await openScreen(context, async () => new (await import('./VipListPage.tsx')).VipListPage())
}
