import type { ReactNode } from 'react'
import { CommonAppBar, type CommonAppBarState } from '@/common/widgets/CommonAppBar.tsx'
import type { GlobalKey } from '@/toolkit/Widget.tsx'
import { PicturePage } from './PicturePage.tsx'

interface CommonPageWidgetProps {
  /** Leads to the state of the app bar, whose white ground fades in by `onOpacity`. */
  appBarKey: GlobalKey<CommonAppBarState>
  background: number
  title: string
  titleColor: number
  actions: readonly ReactNode[]
  children: ReactNode
}

/** A page with a picture at its top, over which the app bar and the content lie. */
export function CommonPageWidget(props: CommonPageWidgetProps) {
  const { appBarKey, background, title, titleColor, actions, children } = props
  const appBar = new CommonAppBar(title, null, {
    key: appBarKey,
    titleColor,
    background: 0xffffffff,
    actions,
    opacity: 0,
  })
  return (
    <PicturePage
      picture="assets/images/phonetic/bg_phonetic.png"
      background={background}
      appBar={appBar.toElement()}
    >
      {children}
    </PicturePage>
  )
}
