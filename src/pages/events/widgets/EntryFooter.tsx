import styles from './EntryFooter.module.css'
import { EventButton } from './EventButton.tsx'

/** The one thing to do on a page, always at hand. */
export const EntryFooter = ({ text, onTap }: { text: string; onTap: () => void }) => (
  <footer className={styles.footer}>
    <EventButton text={text} onTap={onTap} />
  </footer>
)
