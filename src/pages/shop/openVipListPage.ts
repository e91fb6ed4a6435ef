import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** Opens the pupil's study cards, where every locked feature leads. */
export async function openVipListPage(context: BuildContext): Promise<void> {
  const { VipListPage } = await import('./VipListPage.tsx')
  await new VipListPage().beingPush(context)
}
