import { memo, type ReactNode, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { KeepAliveContext } from './KeepAlive.ts'
import { NearWatch } from './NearWatch.ts'

interface ListViewProps {
  itemCount: number
  itemBuilder: (index: number) => ReactNode
  columns?: number
  /** Between rows, and between columns, in logical pixels. */
  gap?: number
}

/** Rows are built and dropped by so many at once: whole rows of up to four columns. */
const blockSize = 12
/** Rows that come do not have the browser measure and paint those of the other blocks again. */
const apart = { isolation: 'isolate', contain: 'layout style' } as const

/** A long list in a box that scrolls. Only the rows near the view are built. */
export function ListView(props: ListViewProps) {
  const [watch] = useState(() => new NearWatch())
  const list = useRef<HTMLDivElement>(null)
  /** The height of a block that has not been seen is taken from the first one. */
  const guess = useCallback((height: number) => {
    list.current?.style.setProperty('--block', `${height}px`)
  }, [])
  const blocks = Array.from({ length: Math.ceil(props.itemCount / blockSize) }, (_, index) => index)
  return (
    <div ref={list}>
      {blocks.map(index => (
        <Block key={index} index={index} list={props} watch={watch} guess={guess} />
      ))}
    </div>
  )
}

interface BlockProps {
  index: number
  /** Another object at each build of the screen, the same one while the list only scrolls. */
  list: ListViewProps
  watch: NearWatch
  guess(height: number): void
}

const Block = memo(function Block({ index, list, watch, guess }: BlockProps) {
  const place = useRef<HTMLDivElement>(null)
  const [kept] = useState(() => new Set<number>())
  /** The height is that of the whole block, 0 until it has been seen. */
  const [{ near, built, height }, change] = useState({
    near: index === 0,
    built: index === 0 ? blockSize : 0,
    height: 0,
  })
  useEffect(() => {
    if (!place.current) return
    return watch.watch(place.current, (isNear, measured) => {
      if (index === 0) guess(measured)
      change(before => {
        if (isNear || kept.size > 0) return { ...before, near: true }
        return { near: false, built: 0, height: before.built < blockSize ? before.height : measured }
      })
    })
  }, [index, watch, guess, kept])

  const { itemCount, columns = 1, gap = 0 } = list
  // One row after another, so that none holds up a frame, and several in one frame where there is time.
  useLayoutEffect(() => {
    if (!near || built >= blockSize) return
    const next = setTimeout(() => change(before => ({ ...before, built: built + columns })))
    return () => clearTimeout(next)
  }, [near, built, columns])

  const keep = useCallback(
    (item: number, wanted: boolean) => {
      if (wanted) kept.add(item)
      else kept.delete(item)
    },
    [kept],
  )
  const first = index * blockSize
  const count = Math.min(blockSize, itemCount - first)
  const marginBottom = first + count < itemCount ? gap : 0
  const shown = Math.min(built, count)
  const room = shown < count ? { minHeight: height || 'var(--block, 1000px)', alignContent: 'start' } : {}
  const gridTemplateColumns = `repeat(${columns}, minmax(0, 1fr))`
  return (
    <div ref={place} style={{ ...apart, display: 'grid', gridTemplateColumns, gap, marginBottom, ...room }}>
      {Array.from({ length: shown }, (_, item) => (
        <Item key={item} index={first + item} list={list} keep={keep} />
      ))}
    </div>
  )
})

interface ItemProps {
  index: number
  list: ListViewProps
  keep(index: number, wanted: boolean): void
}

const Item = memo(function Item({ index, list, keep }: ItemProps) {
  const keepThis = useCallback((wanted: boolean) => keep(index, wanted), [keep, index])
  return <KeepAliveContext value={keepThis}>{list.itemBuilder(index)}</KeepAliveContext>
})
