import type { ReactNode } from 'react'
import { Spinner } from '@/toolkit/Spinner.tsx'
import type { LoadState } from './VLRefreshController.ts'
import styles from './vlRefresherDefaultFooter.module.css'

const texts: Record<Exclude<LoadState, 'loading'>, string> = {
  idle: '上拉加载',
  failed: '加载失败！点击重试！',
  ready: '松手,加载更多!',
  noMore: '没有更多数据了!',
}

/** What stands below the last row of a list that loads page by page. */
export function vlRefresherDefaultFooter(state: LoadState, onRetry: () => void): ReactNode {
  if (state === 'loading') {
    return (
      <div className={`${styles.footer} ${styles.loading}`} role="progressbar" aria-label="加载中">
        <Spinner />
      </div>
    )
  }
  if (state !== 'failed') return <div className={styles.footer}>{texts[state]}</div>
  return (
    <button type="button" className={styles.footer} onClick={onRetry}>
      {texts.failed}
    </button>
  )
}
