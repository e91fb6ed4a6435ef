import { useSyncExternalStore } from 'react'
import type { ChangeNotifier } from './ChangeNotifier.ts'

/**
 * Draws the view again when what it reads of the notifier has changed. Read a plain value, or an object that stays the
 * same until it changes.
 */
export function useNotified<T>(notifier: ChangeNotifier, read: () => T): T {
  return useSyncExternalStore(notifier.subscribe, read)
}
