import type { HostBridge } from './HostBridge.ts'
import type { Phone, PhoneModel, PhoneState } from './Phone.ts'
import styles from './StatusBar.module.css'

export type StatusBarIcons = 'dark' | 'light'

const notchHeight = 40

/** What bars and round corners take of the screen, however it is held. */
function safeAreaOf({ model, landscape, systemBars }: PhoneState): string {
  const [left, top, right, bottom] = model.safeArea
  if (top < notchHeight) return [left, systemBars ? top : 0, right, landscape ? 0 : bottom].join()
  return (landscape ? [top, 0, top, 21] : model.safeArea).join()
}

export function serveStatusBar(bridge: HostBridge, phone: Phone): void {
  let known = safeAreaOf(phone.state)
  phone.subscribe(() => {
    const safeArea = safeAreaOf(phone.state)
    if (safeArea === known) return
    known = safeArea
    bridge.call('velmoStudent.System', 'safeArea', safeArea).catch(() => {})
  })
  bridge.serve('velmoStudent.System', {
    showSystemBars: shown => phone.change({ systemBars: shown !== false }),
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
