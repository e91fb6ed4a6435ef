import type { ReactNode } from 'react'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'

interface EventFrameProps {
  title: string
  onBack: () => void
  children: ReactNode
}

/** The frame of the lists of an event. */
export function EventFrame({ title, onBack, children }: EventFrameProps) {
  const appBar = AppBarUtils.buildCommonAppBar(useBuildContext(), {
    titleText: title,
    backIcon: 'assets/images/public/icon_back_transparent2_96.png',
    onPressed: onBack,
  })
  return (
    <PicturePage
      picture="assets/images/events/img_headerBackground.png"
      appBar={appBar}
      background={0xfff6f6f9}
    >
      {children}
    </PicturePage>
  )
}
