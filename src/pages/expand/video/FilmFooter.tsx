import type { ReactNode } from 'react'
import styles from './FilmFooter.module.css'

/** The bar below the page of a film: small buttons, and one or two large ones that fill the rest. */
export const FilmFooter = ({ children }: { children: ReactNode }) => (
  <footer className={styles.footer}>{children}</footer>
)

interface FooterIconProps {
  icon: string
  label: string
  onTap: () => void
}

export const FooterIcon = ({ icon, label, onTap }: FooterIconProps) => (
  <button type="button" className={styles.icon} onClick={onTap}>
    <img src={icon} alt="" />
    {label}
  </button>
)

interface FooterButtonProps {
  text: string
  /** "plain" has only a frame, as has "warning", which is red. */
  look?: 'filled' | 'plain' | 'warning'
  /** A lock says why nothing happens. */
  locked?: boolean
  onTap: () => void
}

export function FooterButton({ text, look = 'filled', locked = false, onTap }: FooterButtonProps) {
  return (
    <button
      type="button"
      className={`${styles.button} ${styles[locked ? 'locked' : look]}`}
      aria-disabled={locked}
      onClick={onTap}
    >
      {text}
      {locked && <img src="assets/images/public/icon_锁_black_01.png" alt="" />}
    </button>
  )
}
