import { useState } from 'react'

/** A value that the view changes by itself, until its owner gives another one. */
export function useShownValue<T>(given: T): [shown: T, show: (value: T) => void] {
  const [state, setState] = useState({ given, shown: given })
  if (!Object.is(state.given, given)) setState({ given, shown: given })
  const show = (shown: T) => setState({ given, shown })
  return [Object.is(state.given, given) ? state.shown : given, show]
}
