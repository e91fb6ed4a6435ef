import type { ReactNode } from 'react'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'

interface RunFrameProps {
  title: string
  /** Lies across the top. */
  picture: string
  backIcon?: string
  /** At the right of the title. */
  action?: ReactNode
  /** Decides how the practice is left, by its button or by the phone's own way back. */
  onLeave: () => void
  children: ReactNode
}

/** The page around a practice. */
export function RunFrame({ title, picture, backIcon, action, onLeave, children }: RunFrameProps) {
  const appBar = AppBarUtils.buildCommonAppBar(useBuildContext(), {
    titleText: title,
    ...(backIcon && { backIcon }),
    onPressed: onLeave,
    actions: [action],
  })
  const ask = () => {
    onLeave()
    return false
  }
  return (
    <VLWillPopScope onWillPop={ask}>
      <PicturePage picture={picture} appBar={appBar}>
        {children}
      </PicturePage>
    </VLWillPopScope>
  )
}
