import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { ExpandDubAlbumModel } from './models/ExpandDubAlbumModel.ts'
import type { ExpandDubVideoMaterialModel } from './models/ExpandDubVideoMaterialModel.ts'

interface Options {
  moduleKey?: ModuleKey
  /** The pupil may not dub it. */
  locked: boolean
  /** In which the pupil has found it. */
  dubAlbum?: ExpandDubAlbumModel | null
}

/** Shows a video to dub. */
export const openMaterial = (
  context: BuildContext,
  material: ExpandDubVideoMaterialModel,
  { moduleKey = ModuleKey.dubPracticeNew, ...options }: Options,
): Promise<unknown> =>
  openScreen(context, async () => {
    const { ExpandDubVideoDetailPage } = await import('./ExpandDubVideoDetail/ExpandDubVideoDetailPage.tsx')
    return new ExpandDubVideoDetailPage(moduleKey, material.copyWith(), options)
  })
