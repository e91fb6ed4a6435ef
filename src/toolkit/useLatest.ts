import { useCallback, useSyncExternalStore } from 'react'
import type { BehaviorSubject } from 'rxjs'

/** The last value of the stream. Only the view that asks is drawn again when it changes. */
export function useLatest<T>(stream: BehaviorSubject<T>): T {
  return useLatestOf(stream, value => value)
}

/** What a view shows of the last value of a stream that changes more often than that. */
export function useLatestOf<T, Shown>(stream: BehaviorSubject<T>, shownOf: (value: T) => Shown): Shown {
  const subscribe = useCallback(
    (listener: () => void) => {
      const subscription = stream.subscribe(listener)
      return () => subscription.unsubscribe()
    },
    [stream],
  )
  return useSyncExternalStore(subscribe, () => shownOf(stream.value))
}
