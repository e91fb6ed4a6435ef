import type { ReactNode } from 'react'
import type { LoadScreen } from '@/common/utils/openScreen.ts'
import styles from './HomeSection.module.css'
import { MoreButton } from './MoreButton.tsx'

interface HomeSectionProps {
  title: string
  /** Brings the page with the whole list. */
  loadMore?: LoadScreen
  children: ReactNode
}

export function HomeSection({ title, loadMore, children }: HomeSectionProps) {
  return (
    <section>
      <div className={styles.head}>
        <h2 className={styles.title}>{title}</h2>
        {loadMore && <MoreButton load={loadMore} />}
      </div>
      {children}
    </section>
  )
}
