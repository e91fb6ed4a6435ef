import { openScreen } from '@/common/utils/openScreen.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { AlbumChoice } from './player/AlbumPlayer.ts'

/** Opens the page of an album. What plays of it goes on there. */
export function openPlayPage(context: BuildContext, choice: AlbumChoice): Promise<unknown> {
  return openScreen(context, async () => new (await import('./WalkManPlayPag.ts')).WalkManPlayPag(choice))
}
