import { useEffect } from 'react'
import { SystemSettings } from '@/platform/SystemSettings.ts'
import { useBuildContext } from './BuildContext.ts'

export type StatusBarIcons = 'dark' | 'light'

let current: StatusBarIcons | null = null

/** Has the phone draw its clock and signs in a colour that can be read, for as long as this page is on top. */
export function useStatusBarIcons(icons: StatusBarIcons): void {
  const { navigator, route } = useBuildContext()
  useEffect(() => {
    const apply = () => {
      if (navigator.currentPage !== route || current === icons) return
      current = icons
      SystemSettings.setStatusBarIcons(icons).catch(() => {})
    }
    apply()
    return navigator.subscribe(apply)
  }, [navigator, route, icons])
}
