import type { ReactNode } from 'react'
import type { AppLoadDataStatus } from '@/common/base/AppLoadDataStatus.ts'
import { LoadErrorView } from '@/common/base/LoadErrorView.tsx'
import { Spinner } from '@/toolkit/Spinner.tsx'
import styles from './CourseSection.module.css'

interface CourseSectionProps {
  title: string
  status: AppLoadDataStatus
  emptyText: string
  onTapTry: () => void
  children: ReactNode
}

/** Some of the courses of a page, or a word on why there are none. */
export function CourseSection({ title, status, emptyText, onTapTry, children }: CourseSectionProps) {
  const views: Record<AppLoadDataStatus, () => ReactNode> = {
    loading: () => (
      <p className={`${styles.place} ${styles.loading}`} role="progressbar" aria-label="加载中">
        <Spinner />
      </p>
    ),
    failure: () => (
      <div className={styles.place}>
        <LoadErrorView onTapTry={onTapTry} />
      </div>
    ),
    empty: () => <p className={styles.place}>{emptyText}</p>,
    success: () => children,
  }
  return (
    <section className={styles.section}>
      <h2 className={styles.title}>{title}</h2>
      {views[status]()}
    </section>
  )
}
