import type { HostBridge } from './HostBridge.ts'
import type { Phone, PhoneModel } from './Phone.ts'
import styles from './StatusBar.module.css'

export type StatusBarIcons = 'dark' | 'light'

export function serveStatusBar(bridge: HostBridge, phone: Phone): void {
  bridge.serve('velmoStudent.System', {
    setStatusBarIcons: icons => phone.change({ statusBarIcons: icons === 'light' ? 'light' : 'dark' }),
  })
}

/** The clock and the signs that the phone draws over the top of the module. */
export function StatusBar({ model, icons }: { model: PhoneModel; icons: StatusBarIcons }) {
  return (
    <div
      aria-hidden
      className={styles.bar}
      style={{ height: model.safeArea[1], color: icons === 'dark' ? '#000' : '#fff' }}
    >
      <span>9:41</span>
      <span className={styles.battery} />
    </div>
  )
}
