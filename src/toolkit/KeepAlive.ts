import { createContext, useContext, useEffect } from 'react'

/** Asks the view that builds its children only while they are seen to keep this one, or to let it go. */
export const KeepAliveContext = createContext<(keep: boolean) => void>(() => {})

export function useKeepAlive(keep: boolean): void {
  const ask = useContext(KeepAliveContext)
  useEffect(() => {
    ask(keep)
    return () => ask(false)
  }, [ask, keep])
}
