import type { ReactNode } from 'react'
import styles from './ExpandPageFlexibleSpaceBar.module.css'
import { type BarExtents, type CollapseMode, flexibleSpace, type StretchMode } from './flexibleSpace.ts'

interface FlexibleSpaceBarProps {
  extents: BarExtents
  /** Lies under the bar. */
  background: ReactNode
  collapseMode?: CollapseMode
  stretchModes?: readonly StretchMode[]
}

/** The room of a bar that collapses: what lies in it moves with the bar, and a picture closes it at the end. */
export function ExpandPageFlexibleSpaceBar(props: FlexibleSpaceBarProps) {
  const { extents, background, collapseMode = 'parallax', stretchModes = ['zoomBackground'] } = props
  const { top, height, blur, backdropOpacity } = flexibleSpace(extents, collapseMode, stretchModes)
  return (
    <div className={styles.bar}>
      <div className={styles.background} style={{ top, height }}>
        {background}
      </div>
      {blur > 0 && <div className={styles.blur} style={{ backdropFilter: `blur(${blur}px)` }} />}
      {extents.least > 0 && (
        <img
          src="assets/images/expand/拓展_标题背景图.png"
          alt=""
          className={styles.backdrop}
          style={{ height: extents.least, opacity: backdropOpacity }}
        />
      )}
    </div>
  )
}
