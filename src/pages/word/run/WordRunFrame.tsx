import type { ReactNode } from 'react'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'

interface WordRunFrameProps {
  title: string
  /** At the right of the title: how far the pupil is. */
  progress: ReactNode
  /** Decides how the practice is left, by its button or by the phone's own way back. */
  onLeave: () => void
  children: ReactNode
}

/** The page around a practice of words. */
export function WordRunFrame({ title, progress, onLeave, children }: WordRunFrameProps) {
  const appBar = AppBarUtils.buildCommonAppBar(useBuildContext(), {
    titleText: title,
    backIcon: 'assets/images/public/icon_back_close.png',
    onPressed: onLeave,
    actions: [progress],
  })
  const ask = () => {
    onLeave()
    return false
  }
  return (
    <VLWillPopScope onWillPop={ask}>
      <PicturePage picture="assets/images/bg_word.png" appBar={appBar}>
        {children}
      </PicturePage>
    </VLWillPopScope>
  )
}
