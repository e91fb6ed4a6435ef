import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { TouchArea } from '@/toolkit/TouchArea.tsx'
import { BuildConfig } from '../utils/BuildConfig.ts'
import { BackSwipe } from './BackSwipe.ts'
import styles from './VLWillPopScope.module.css'

interface VLWillPopScopeProps {
  /** Answers whether the screen may be left. */
  onWillPop: () => boolean | Promise<boolean>
  children: ReactNode
}

/** Asks before the screen is left by the system's back button or gesture. On iOS it has a back swipe of its own. */
export function VLWillPopScope({ onWillPop, children }: VLWillPopScopeProps) {
  const { navigator, route } = useBuildContext()
  const [swipe] = useState(() => new BackSwipe())
  const ask = useRef(onWillPop)
  ask.current = onWillPop
  useLayoutEffect(() => route?.addGuard(() => !BuildConfig.isIOS && ask.current()), [route])
  if (!BuildConfig.isIOS) return children

  const place = ({ changedTouches }: TouchEvent) =>
    (changedTouches[0]?.clientX ?? 0) - (route?.element?.getBoundingClientRect().left ?? 0)
  const lift = async (event: TouchEvent) => {
    if (swipe.lift(place(event)) && (await ask.current()) && route?.isCurrent) navigator.pop()
  }
  return (
    <TouchArea
      className={styles.scope}
      // The end of another finger beside a thumb at the edge is no way that one finger has gone.
      onTouchStart={event => swipe.down(event.touches.length > 1 ? Number.POSITIVE_INFINITY : place(event))}
      onTouchEnd={event => void lift(event)}
    >
      {children}
    </TouchArea>
  )
}
