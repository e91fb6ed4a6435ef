import { memo, type ReactNode, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { type BuildContext, useBuildContext } from '@/toolkit/BuildContext.ts'
import { KeepAliveContext } from '@/toolkit/KeepAlive.ts'
import styles from './BasePageView.module.css'
import type { PageController } from './PageController.ts'
import { type PageCallbacks, type PagerSettings, PagerState } from './PagerState.ts'
import type { ScrollPhysics } from './ScrollPhysics.ts'
import { usePageDrag } from './usePageDrag.ts'

type ItemBuilder = (context: BuildContext, index: number) => ReactNode

interface PagerProps extends PagerSettings {
  controller: PageController
  itemBuilder: ItemBuilder
}

/** One page a screen, swiped sideways. */
export class BasePageView {
  /** Without an item count there is no last page. */
  static builder(
    controller: PageController,
    itemBuilder: ItemBuilder,
    itemCount: number | null = null,
    physics: ScrollPhysics | null = null,
    callbacks: PageCallbacks = {},
  ): ReactNode {
    return <Pager {...{ controller, itemBuilder, itemCount, physics, callbacks }} />
  }
}

function Pager(props: PagerProps) {
  const { controller, itemCount, physics, callbacks } = props
  const context = useBuildContext()
  const area = useRef<HTMLDivElement>(null)
  const track = useRef<HTMLDivElement>(null)
  const [kept, setKept] = useState<ReadonlySet<number>>(new Set())
  const [, redraw] = useState(0)
  const pager = useMemo(() => new PagerState(controller, () => redraw(count => count + 1)), [controller])
  usePageDrag(area, context, pager)

  useLayoutEffect(() => {
    pager.update({ itemCount, physics, callbacks })
  })
  useLayoutEffect(() => {
    if (area.current && track.current) return pager.attach(area.current, track.current)
  }, [pager])

  const keep = useCallback((index: number, wanted: boolean) => {
    setKept(pages => {
      if (pages.has(index) === wanted) return pages
      return new Set(wanted ? [...pages, index] : [...pages].filter(page => page !== index))
    })
  }, [])

  const { first, last } = pager.seen
  const isSeen = (index: number) => index >= first && index <= last
  const built = [...new Set([...kept, first, last])]
    .filter(index => index >= 0 && index < (itemCount ?? Number.POSITIVE_INFINITY))
    .sort((one, other) => one - other)
  return (
    <div ref={area} className={styles.pager}>
      <div ref={track} className={styles.track}>
        {built.map(index => (
          <div
            key={index}
            className={`${styles.page} ${isSeen(index) ? '' : styles.hidden}`}
            style={{ left: `${index * 100}%` }}
            inert={!isSeen(index)}
          >
            <Page index={index} context={context} pager={props} keep={keep} />
          </div>
        ))}
      </div>
    </div>
  )
}

interface PageProps {
  index: number
  context: BuildContext
  /** Another object at each build of the screen, the same one while the pager only moves. */
  pager: PagerProps
  keep(index: number, wanted: boolean): void
}

const Page = memo(function Page({ index, context, pager, keep }: PageProps) {
  const keepThis = useCallback((wanted: boolean) => keep(index, wanted), [keep, index])
  return <KeepAliveContext value={keepThis}>{pager.itemBuilder(context, index)}</KeepAliveContext>
})
