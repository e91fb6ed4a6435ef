import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { ExpandDubAlbumModel } from './models/ExpandDubAlbumModel.ts'

/** Shows an album of videos. With `locked` the pupil may not dub them. */
export const openAlbum = (
  context: BuildContext,
  album: ExpandDubAlbumModel,
  locked = false,
): Promise<unknown> =>
  openScreen(context, async () => {
    const { ExpandDubAlbumDetailPage } = await import('./ExpandDubAlbumDetailPage.tsx')
    return new ExpandDubAlbumDetailPage(ModuleKey.dubPracticeNew, album, locked)
  })
