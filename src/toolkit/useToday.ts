import { useSyncExternalStore } from 'react'
import { AppLifecycle } from './AppLifecycle.ts'

function subscribe(listener: () => void) {
  const changes = AppLifecycle.changes.subscribe(listener)
  return () => changes.unsubscribe()
}

/** For a view that tells of today or tomorrow: it is drawn again when the pupil comes back to the app on another day. */
export const useToday = (): string => useSyncExternalStore(subscribe, () => new Date().toDateString())
