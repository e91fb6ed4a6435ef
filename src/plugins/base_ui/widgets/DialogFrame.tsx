import type { ReactNode } from 'react'
import styles from './DialogFrame.module.css'

interface DialogFrameProps {
  /** The picture above the white panel. */
  header?: string | undefined
  buttons: ReactNode
  children: ReactNode
}

/** The shape of the module's dialogs: a picture, the content and a row of buttons. */
export function DialogFrame(props: DialogFrameProps) {
  const { header = 'assets/images/icon_dialog_top.png', buttons, children } = props
  return (
    <div className={styles.dialog}>
      <img src={header} alt="" className={styles.header} />
      <div className={styles.panel}>
        {children}
        <div className={styles.buttons}>{buttons}</div>
      </div>
    </div>
  )
}
