import type { ReactNode } from 'react'
import styles from './CardColumn.module.css'

/** Cards one below the other, which scroll. */
export const CardColumn = ({ children }: { children: ReactNode }) => (
  <div className={styles.column}>{children}</div>
)
