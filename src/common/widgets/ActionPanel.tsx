import { EchoGuard } from '@/toolkit/EchoGuard.tsx'
import styles from './ActionPanel.module.css'

interface ActionPanelProps {
  text: string
  /** Pale while there is nothing to do it with. */
  isReady?: boolean
  onTap: () => void
}

/** What the pupil can do next, at the end of the screen. */
export function ActionPanel({ text, isReady = true, onTap }: ActionPanelProps) {
  return (
    <EchoGuard key={text}>
      <footer className={styles.panel}>
        <button type="button" className={isReady ? undefined : styles.pale} onClick={onTap}>
          {text}
        </button>
      </footer>
    </EchoGuard>
  )
}
