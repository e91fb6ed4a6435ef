/*
 * Turns the navigator's snapshot into stacked layers and reports back when their motions end. A
 * change of the stack gives a layer a new phase; its effect runs the motion and then calls
 * `settled`, which marks the route as shown or drops it, and so leads to the next drawing. Overlay
 * entries are drawn above all routes from a store of their own.
 */
import { type ReactNode, useLayoutEffect, useMemo, useRef, useSyncExternalStore } from 'react'
import { type BuildContext, ScopeContext } from './BuildContext.ts'
import { argbToCss } from './color.ts'
import { ErrorBoundary, type ErrorViewBuilder } from './ErrorBoundary.tsx'
import { moveRoute } from './motion.ts'
import type { Navigator, RoutePhase } from './Navigator.ts'
import styles from './NavigatorView.module.css'
import { ModalRoute, type Route } from './Route.ts'
import { useSingleTaps } from './useSingleTaps.ts'
import { useSwipeBack } from './useSwipeBack.ts'

interface NavigatorViewProps {
  navigator: Navigator
  /** What a route shows in place of a view that failed to draw. */
  errorView: ErrorViewBuilder
  /** Told of each such failure. */
  onError?: (error: unknown) => void
}

/** Draws the routes of a navigator, one layer each. Covered screens stay mounted, hidden and out of reach. */
export function NavigatorView({ navigator, errorView, onError }: NavigatorViewProps) {
  const entries = useSyncExternalStore(navigator.subscribe, () => navigator.snapshot)
  // Only a screen that has come to rest covers others, so the one below stays visible during a
  // motion. With two shown screens and a sheet over them this is 1: just the first screen is
  // covered. Without such a screen it is -1 and nothing is.
  const covering = entries.findLastIndex(({ route, phase }) => route.opaque && phase === 'shown')
  // Leaves out a route that is moving out, so the one below can be reached as soon as the pop
  // begins.
  const current = navigator.current
  const view = useRef<HTMLDivElement>(null)
  const isMoving = entries.some(({ phase }) => phase === 'entering' || phase === 'leaving')
  useSingleTaps(view, { top: current, isMoving })
  return (
    <div ref={view} className={styles.navigator}>
      {entries.map(({ route, phase }, index) => (
        <RouteLayer
          key={route.id}
          navigator={navigator}
          route={route}
          phase={phase}
          covered={index < covering}
          reachable={route === current}
          errorView={errorView}
          onError={onError}
        />
      ))}
      <OverlayView navigator={navigator} />
    </div>
  )
}

interface RouteLayerProps extends Omit<NavigatorViewProps, 'onError'> {
  onError: ((error: unknown) => void) | undefined
  route: Route
  phase: RoutePhase
  covered: boolean
  reachable: boolean
}

function RouteLayer({ navigator, route, phase, covered, reachable, errorView, onError }: RouteLayerProps) {
  const element = useRef<HTMLDivElement>(null)
  const context = useMemo<BuildContext>(() => ({ navigator, route }), [navigator, route])
  // Built once: a route changes through the state of its widget, never because the stack changed.
  const content = useMemo(
    () => (
      <ScopeContext value={context}>
        <ErrorBoundary view={errorView} onError={onError}>
          {() => route.builder(context)}
        </ErrorBoundary>
      </ScopeContext>
    ),
    [context, route, errorView, onError],
  )

  // Must stand before the effect with the motion: effects of a component run in order, so
  // `route.element` is set when moveRoute is called.
  useLayoutEffect(() => {
    route.element = element.current
    return () => {
      route.element = null
    }
  }, [route])

  // The promise gives an action that ends the motion. It is kept until the cleanup, which runs
  // once `settled` has led to the new phase or taken the layer away. If the phase changed before
  // the promise came through, the action runs at once and `settled` is not called, as the news
  // would concern an outdated phase.
  useLayoutEffect(() => {
    if (phase !== 'entering' && phase !== 'leaving') return
    let rest = () => {}
    let over = false
    void moveRoute(route, navigator.pageBelow(route), phase === 'leaving').then(done => {
      if (over) return done()
      // Set before `settled`, whose change may bring on the cleanup that calls it.
      rest = done
      navigator.settled(route)
    })
    return () => {
      over = true
      rest()
    }
  }, [navigator, route, phase])

  useSwipeBack(element, navigator, route, phase === 'shown' && reachable)

  return (
    <div
      ref={element}
      className={`${styles.route} ${covered ? styles.covered : ''}`}
      inert={!reachable}
      data-route={route.settings.name ?? ''}
    >
      {route instanceof ModalRoute ? (
        <Modal route={route}>{content}</Modal>
      ) : (
        <div data-route-content className={`${styles.content} ${styles.page}`}>
          {content}
        </div>
      )}
    </div>
  )
}

function Modal({ route, children }: { route: ModalRoute; children: ReactNode }) {
  const dismiss = () => {
    // maybePop acts on whichever route is on top, so a tap on the barrier of a sheet that is
    // already leaving must not reach it. It also lets the guards of the route refuse.
    if (route.barrierDismissible && route.isCurrent) void route.navigator?.maybePop()
  }
  return (
    <>
      <button
        type="button"
        tabIndex={-1}
        aria-hidden
        data-route-barrier
        className={styles.barrier}
        style={{ background: argbToCss(route.barrierColor) }}
        onClick={dismiss}
      />
      <div
        data-route-content
        role="dialog"
        aria-modal
        className={`${styles.content} ${route.motion === 'sheet' ? styles.sheet : styles.dialog}`}
      >
        {children}
      </div>
    </>
  )
}

/**
 * These entries lie outside the ErrorBoundary of each route, so an error in one goes on to a
 * boundary around the whole view.
 */
function OverlayView({ navigator }: { navigator: Navigator }) {
  const { overlay } = navigator
  const entries = useSyncExternalStore(overlay.subscribe, () => overlay.snapshot)
  const context = useMemo<BuildContext>(() => ({ navigator, route: null }), [navigator])
  // Comes after the hooks, which have to run in the same order at every drawing.
  if (entries.length === 0) return null
  return (
    <ScopeContext value={context}>
      {entries.map(entry => (
        <div key={entry.id} className={styles.overlay}>
          {entry.builder()}
        </div>
      ))}
    </ScopeContext>
  )
}
