import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
import { useLatest } from '@/toolkit/useLatest.ts'
import { watchEdgePull } from '@/toolkit/watchEdgePull.ts'
import { ListPull } from './ListPull.ts'
import styles from './PullToRefresh.module.css'
import type { VLRefreshController } from './VLRefreshController.ts'
import { vlRefresherDefaultFooter } from './vlRefresherDefaultFooter.tsx'

interface PullToRefreshProps {
  controller: VLRefreshController
  enablePullUp: boolean
  onRefresh: (controller: VLRefreshController) => unknown
  onLoad: (controller: VLRefreshController) => unknown
  children: ReactNode
}

/** Scrolls its content. A pull beyond the top refreshes it, a pull beyond its end loads more. */
export function PullToRefresh(props: PullToRefreshProps) {
  const { controller, enablePullUp, children } = props
  const box = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)
  const header = useRef<HTMLDivElement>(null)
  const latest = useRef(props)
  latest.current = props

  useLayoutEffect(
    () =>
      controller.attach({
        onRefresh: () => latest.current.onRefresh(controller),
        onLoad: () => latest.current.onLoad(controller),
        showTop: () => box.current?.scrollTo(0, 0),
      }),
    [controller],
  )
  useEffect(() => {
    if (!box.current || !content.current || !header.current) return
    const pull = new ListPull(controller, box.current, content.current, header.current, latest)
    return watchEdgePull(box.current, pull)
  }, [controller])

  const refreshing = useLatest(controller.refreshing)
  return (
    <div className={styles.frame}>
      <div ref={box} className={styles.box}>
        <div ref={content} className={styles.content}>
          <div className={styles.body}>{children}</div>
          <Footer controller={controller} enabled={enablePullUp} />
        </div>
      </div>
      <div
        ref={header}
        className={`${styles.header} ${refreshing ? styles.refreshing : ''}`}
        {...(refreshing && { role: 'progressbar', 'aria-label': '刷新中' })}
      >
        <svg viewBox="0 0 24 24" aria-hidden="true">
          <path d="M21 12a9 9 0 1 1-9-9c2.52 0 4.93 1 6.74 2.74L21 8" />
          <path d="M21 3v5h-5" className={styles.arrow} />
        </svg>
      </div>
    </div>
  )
}

/** Without a pull-up only what it has to say shows, such as that nothing more follows. */
function Footer({ controller, enabled }: { controller: VLRefreshController; enabled: boolean }) {
  const state = useLatest(controller.loadState)
  if (!enabled && state === 'idle') return null
  return vlRefresherDefaultFooter(state, () => void controller.load())
}
