import type { ReactNode } from 'react'
import { useStatusBarIcons } from '@/toolkit/useStatusBarIcons.ts'
import styles from './FilmPage.module.css'

interface FilmPageProps {
  /** The player, once there is one. */
  film: ReactNode
  /** The film could not be loaded. */
  onRetry?: (() => void) | null
  /** Null while the film plays, and no button lies over it. */
  onBack: (() => void) | null
  /** Stays below the content. */
  footer?: ReactNode
  /** Fills the rest of the page and scrolls by itself. */
  children: ReactNode
}

/** The frame of a page with a film at its top. */
export function FilmPage({ film, onRetry, onBack, footer, children }: FilmPageProps) {
  useStatusBarIcons('light')
  return (
    <div className={styles.page}>
      <div className={styles.film}>
        {film || (
          <div className={styles.screen}>
            {onRetry && (
              <button type="button" onClick={onRetry}>
                加载失败，点击重试
              </button>
            )}
          </div>
        )}
        {onBack && (
          <button type="button" className={styles.back} aria-label="返回" onClick={onBack}>
            <img src="assets/images/public/icon_back_white.png" alt="" />
          </button>
        )}
      </div>
      <div className={styles.content}>{children}</div>
      {footer}
    </div>
  )
}
