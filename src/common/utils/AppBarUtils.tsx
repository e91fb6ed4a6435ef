import type { ReactNode } from 'react'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { type StatusBarIcons, useStatusBarIcons } from '@/toolkit/useStatusBarIcons.ts'
import styles from './AppBarUtils.module.css'

export interface AppBarOptions {
  /** Takes the place of `titleText`. */
  title?: ReactNode
  titleText?: string | null
  textColor?: number
  backIcon?: string
  /** Closes the screen with the result true when not given. */
  onPressed?: (() => void) | null
  /** Also lies under the status bar. */
  background?: number
  statusBarIconBrightness?: StatusBarIcons
  actions?: readonly ReactNode[]
}

function AppBar(props: AppBarOptions & { onPressed: () => void }) {
  const { textColor = 0xff333333, background = 0x00ffffff, statusBarIconBrightness = 'dark' } = props
  const { title, titleText, actions = [] } = props
  useStatusBarIcons(statusBarIconBrightness)
  return (
    <header className={styles.bar} style={{ background: argbToCss(background), color: argbToCss(textColor) }}>
      <button type="button" aria-label="返回" className={styles.back} onClick={props.onPressed}>
        <img src={props.backIcon ?? 'assets/images/public/icon_back_black.png'} alt="" />
      </button>
      <div className={styles.title}>{title ?? (titleText && <h1>{titleText}</h1>)}</div>
      <div className={styles.actions}>
        {actions.map((action, index) => (
          <div key={index}>{action}</div>
        ))}
      </div>
    </header>
  )
}

export class AppBarUtils {
  /** The title bar of the module's screens: a back button, a centred title and actions at the right. */
  static buildCommonAppBar(context: BuildContext, options: AppBarOptions = {}): ReactNode {
    return <AppBar {...options} onPressed={options.onPressed ?? (() => context.navigator.pop(true))} />
  }
}
