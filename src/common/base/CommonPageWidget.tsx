import type { ReactNode } from 'react'
import { CommonAppBar, type CommonAppBarState } from '@/common/widgets/CommonAppBar.tsx'
import { argbToCss } from '@/toolkit/color.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import type { GlobalKey } from '@/toolkit/Widget.tsx'
import styles from './CommonPageWidget.module.css'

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
    <div className={styles.page} style={{ background: argbToCss(background) }}>
      <img src="assets/images/phonetic/bg_phonetic.png" alt="" className={styles.picture} />
      <Scaffold background={0} appBar={appBar.toElement()}>
        {children}
      </Scaffold>
    </div>
  )
}
